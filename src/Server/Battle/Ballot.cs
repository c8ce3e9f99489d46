namespace Vexmoor.Server;

/// <summary>The clients' reports of one event. They all simulate the same match, so any disagreement is a fault worth a log line.</summary>
internal sealed class Ballot<TReport>(string subject, Func<TReport, string> gistOf) where TReport : class
{
    private readonly OrderedDictionary<Seat, TReport> _reports = [];

    public TReport? Verdict { get; private set; }

    /// <summary>Only a seat's first report counts.</summary>
    public void Cast(Seat seat, TReport report)
    {
        if (!_reports.TryAdd(seat, report))
        {
            return;
        }

        (Seat first, TReport firstReport) = _reports.GetAt(0);
        if (gistOf(report) != gistOf(firstReport))
        {
            Log.Error($"{subject}: the clients are out of step. Player {first.Player.Index} reports {gistOf(firstReport)}; "
                + $"player {seat.Player.Index} reports {gistOf(report)}.");
        }
    }

    /// <summary>
    /// True once: when most agree, or when all who are awaited have spoken. A tie goes to the later report: forging one
    /// early gains nothing.
    /// </summary>
    public bool TryDecide(IEnumerable<Seat> seats, long nowMs)
    {
        if (Verdict != null || _reports.Count == 0)
        {
            return false;
        }

        int voters = seats.Count(seat => seat.IsAwaited(nowMs) || _reports.ContainsKey(seat));
        IGrouping<string, TReport> strongest = _reports.Values.Reverse().GroupBy(gistOf).MaxBy(group => group.Count())!;
        if (2 * strongest.Count() > voters || _reports.Count == voters)
        {
            Verdict = strongest.Last();
        }

        return Verdict != null;
    }
}
