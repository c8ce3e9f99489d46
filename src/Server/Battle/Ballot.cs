namespace Vexmoor.Server;

/// <summary>The clients' reports of one event. They all simulate the same match, so any disagreement is a fault worth a log line.</summary>
internal sealed class Ballot<TReport>(string subject, Func<TReport, string> gistOf) where TReport : class
{
    private const int PatienceMs = 10_000;

    private readonly OrderedDictionary<Seat, TReport> _reports = [];
    private long _firstReportMs;

    public TReport? Verdict { get; private set; }

    /// <summary>Only a seat's first report counts.</summary>
    public void Cast(Seat seat, TReport report, long nowMs)
    {
        if (!_reports.TryAdd(seat, report))
            return;
        if (_reports.Count == 1)
            _firstReportMs = nowMs;
        (Seat first, TReport firstReport) = _reports.GetAt(0);
        if (gistOf(report) != gistOf(firstReport))
        {
            Log.Error($"{subject}: the clients are out of step. Player {first.Player.Index} reports {gistOf(firstReport)}; "
                + $"player {seat.Player.Index} reports {gistOf(report)}.");
        }
    }

    /// <summary>True once: when most agree, when all who are there have spoken, or when half have and the others keep silent.</summary>
    public bool TryDecide(IEnumerable<Seat> seats, long nowMs)
    {
        if (Verdict != null || _reports.Count == 0)
            return false;
        int voters = seats.Count(seat => seat.Link != null || _reports.ContainsKey(seat));
        IGrouping<string, TReport> strongest = _reports.Values.GroupBy(gistOf).MaxBy(group => group.Count())!;
        bool waitedEnough = nowMs - _firstReportMs >= PatienceMs && 2 * _reports.Count >= voters;
        if (2 * strongest.Count() > voters || _reports.Count == voters || waitedEnough)
            Verdict = strongest.First();
        return Verdict != null;
    }
}
