namespace Vexmoor.Server;

/// <summary>The clients' reports of one event. They all simulate the same match, so any disagreement is a fault worth a log line.</summary>
internal sealed class Ballot<TReport>(string subject, Func<TReport, string> gistOf) where TReport : class
{
    private const int PatienceMs = 15_000;

    private readonly OrderedDictionary<Seat, Word> _words = [];

    /// <summary>Decides a tie: the reports of the seat with the highest value win, among equals those that came first.</summary>
    public required Func<Seat, TReport, (int, long, int)> TrustIn { get; init; }

    /// <summary>The player whom the event eliminates. A later round of theirs proves the reports wrong.</summary>
    public Seat? Fallen { get; init; }

    public TReport? Verdict { get; private set; }

    public IEnumerable<TReport> Reports => _words.Values.Select(word => word.Report);

    /// <summary>The report that most support so far; null when all have been proved wrong.</summary>
    public TReport? Leading => Strongest().FirstOrDefault()?.Report;

    public bool HasSpoken(Seat seat) => _words.ContainsKey(seat);

    public bool IsBackedBy(Seat seat) => _words.TryGetValue(seat, out Word? word) && !IsRefuted(word);

    /// <summary>When another player first reported the elimination; the largest value if nobody has.</summary>
    public long AccusedAtMs => _words.Values.Where(word => word.Seat != Fallen && !IsRefuted(word))
        .Select(word => word.AtMs).DefaultIfEmpty(long.MaxValue).Min();

    /// <summary>Only a seat's first report counts.</summary>
    public void Cast(Seat seat, TReport report, long nowMs)
    {
        if (!_words.TryAdd(seat, new Word(seat, report, nowMs, seat.LastRoundMs)))
        {
            return;
        }

        Word first = _words.GetAt(0).Value;
        if (gistOf(report) != gistOf(first.Report))
        {
            Log.Error($"{subject}: the clients are out of step. Player {first.Seat.Player.Index} reports {gistOf(first.Report)}; "
                + $"player {seat.Player.Index} reports {gistOf(report)}.");
        }
    }

    /// <summary>Sets the verdict, and returns true once: when a majority agrees, or when every awaited seat has reported.</summary>
    public bool TryDecide(IEnumerable<Seat> seats, long nowMs)
    {
        if (Verdict != null || _words.Count == 0 || Strongest() is not [var leading, ..] strongest)
        {
            return false;
        }

        int voters = seats.Count(seat => seat.IsAwaited(nowMs) || HasSpoken(seat));
        if (2 * strongest.Count > voters || _words.Count == voters)
        {
            Verdict = leading.Report;
        }

        return Verdict != null;
    }

    /// <summary>Whether a player who has reported has waited long enough for the others' reports.</summary>
    public bool IsOverdueFor(Seat seat, IEnumerable<Seat> seats, long nowMs) => _words.TryGetValue(seat, out Word? word)
        && (nowMs - word.AtMs >= PatienceMs || seats.All(other => other.Link == null || HasSpoken(other)));

    private List<Word> Strongest() =>
    [
        .. _words.Values.Where(word => !IsRefuted(word)).GroupBy(word => gistOf(word.Report))
            .OrderByDescending(group => group.Count())
            .ThenByDescending(group => group.Max(word => TrustIn(word.Seat, word.Report)))
            .FirstOrDefault() ?? Enumerable.Empty<Word>(),
    ];

    // Somebody who would have seen the event then finished a later round without it.
    private bool IsRefuted(Word word) =>
        Math.Max(Fallen?.LastRoundMs ?? long.MinValue, _words.Values.Max(other => other.LastRoundMs)) > word.AtMs + MatchPace.LongestFightMs;

    private sealed record Word(Seat Seat, TReport Report, long AtMs, long LastRoundMs);
}
