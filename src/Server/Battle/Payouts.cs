namespace Vexmoor.Server;

/// <summary>
/// Raises the results of matches, each in a transaction of its own. One that fails, say on a full disk, is stored and tried again
/// at growing intervals, also after a restart.
/// </summary>
public sealed class Payouts(World world, Calendar calendar)
{
    private const int FirstPauseMs = 2000;
    private const int LongestPauseMs = 300_000;

    // Failed results that could not be stored yet either.
    private readonly List<MatchSettled> _unsaved = [];

    // Ends that could not be told yet. Without them the history keeps what it knew, so a restart may lose them.
    private readonly List<MatchOver> _untold = [];
    private int _pauseMs = FirstPauseMs;

    // Due at the start, for what an earlier run has left.
    private long? _retryAtMs = 0;

    /// <summary>Some results are in this server's memory alone, which must not end yet.</summary>
    internal bool HasUnsaved => _unsaved.Count > 0;

    internal void Pay(MatchSettled result)
    {
        if (world.Transact(() => Raise(result)) != null)
        {
            _unsaved.Add(result);
            TrySave(out _);
            _retryAtMs = calendar.UptimeMs + FirstPauseMs;
        }
    }

    internal void Close(MatchOver over)
    {
        if (!TryTell(over))
        {
            _untold.Add(over);
            _retryAtMs = calendar.UptimeMs + FirstPauseMs;
        }
    }

    internal void Update(long nowMs)
    {
        if (_retryAtMs == null || nowMs < _retryAtMs)
        {
            return;
        }

        if (TryPayAll())
        {
            _retryAtMs = null;
            _pauseMs = FirstPauseMs;
            return;
        }

        _pauseMs = Math.Min(2 * _pauseMs, LongestPauseMs);
        _retryAtMs = nowMs + _pauseMs;
    }

    private bool TryPayAll()
    {
        if (!TrySave(out int stored))
        {
            return false;
        }

        // A result that is paid leaves the list, so the next to try stands behind those that failed.
        int failed = 0;
        for (int tried = 0; tried < stored; tried++)
        {
            if (world.Transact(() => PayStored(failed)) != null)
            {
                failed++;
            }
        }

        _untold.RemoveAll(TryTell);
        return failed == 0 && _untold.Count == 0;
    }

    private bool TryTell(MatchOver over) => world.Transact(() => world.Raise(over)) == null;

    private bool TrySave(out int stored)
    {
        int count = 0;
        Refusal? failure = world.Transact(() =>
        {
            List<MatchSettled> results = world.Get<Unpaid>().Results;
            results.AddRange(_unsaved);
            count = results.Count;
            world.AfterCommit(_unsaved.Clear);
        });
        stored = count;
        return failure == null;
    }

    private void PayStored(int index)
    {
        List<MatchSettled> results = world.Get<Unpaid>().Results;
        MatchSettled result = results[index];
        results.RemoveAt(index);
        Raise(result);
    }

    // Who has left may have missed a midnight. Their next login would turn the day, and so take back what the match counts for.
    private void Raise(MatchSettled result)
    {
        Player player = world.Open(result.Seat.Id);
        calendar.CatchUp(player);
        player.Raise(result);
    }

    [Stored("unpaid-results")]
    private sealed class Unpaid
    {
        /// <summary>Oldest first.</summary>
        public List<MatchSettled> Results { get; } = [];
    }
}
