namespace Vexmoor.Server;

/// <summary>
/// Notices that the operator has published an update, or taken one back. The server takes that up by starting anew, once no match runs: a
/// game that comes back into its match still finds the match's own records.
/// </summary>
public sealed class UpdateWatch(PublishedUpdates updates, Matches matches, Payouts payouts, ServerOptions options)
{
    private const int LookMs = 2000;
    private const int TryAgainMs = 60_000;

    private IEnumerator<string>? _look;
    private string _state = "";
    private string? _seen;
    private string? _judged;
    private string? _told;
    private Task? _search;
    private bool _isReady;
    private long _nextLookMs;
    private long _tryAgainMs;

    /// <summary>There is another one than that in use, and it can be taken up in this moment.</summary>
    public bool IsDue => _isReady && IsCalm(updates.Newest?.Update) && !payouts.HasUnsaved;

    /// <summary>Leaves what was found alone until something changes: if the server could not start with it, it would fail for ever.</summary>
    internal void Forget()
    {
        _search = null;
        _isReady = false;
    }

    /// <summary>Waits for a copy that is being made.</summary>
    internal void Finish() => _search?.Wait();

    [Hears]
    private void Look(Tick tick)
    {
        if (_look == null)
        {
            if (tick.NowMs < _nextLookMs)
            {
                return;
            }

            _nextLookMs = tick.NowMs + LookMs;
            _look = updates.DescribeState().GetEnumerator();
            _state = "";
        }

        // One update in each tick, as the commands of the matches wait meanwhile.
        if (_look.MoveNext())
        {
            _state += $"{_look.Current}\n";
            return;
        }

        _look = null;
        _isReady = false;
        if (_state != _seen)
        {
            // Somebody may still be copying it.
            _seen = _state;
        }
        else if (_search is not { IsCompleted: false })
        {
            Judge(_state, tick.NowMs);
        }
    }

    private void Judge(string state, long nowMs)
    {
        if (state != _judged || (updates.IsHeldUp && nowMs >= _tryAgainMs))
        {
            _judged = state;
            _tryAgainMs = nowMs + TryAgainMs;
            _search = Task.Run(() => Guarded.Call(FindNewest));
        }
        else
        {
            _isReady = _search != null && updates.Newest != updates.InUse && updates.CanFollowRelease();
        }
    }

    private void FindNewest()
    {
        if (updates.CanFollowRelease())
        {
            updates.FindNewest();
        }
    }

    private bool IsCalm(UpdateFolder? newest)
    {
        int inUse = matches.InUse;
        if (inUse > 0 && _told != _judged)
        {
            _told = _judged;
            options.Say($"{(newest == null ? "The way back to the release" : $"Update {newest.Version}")} waits until "
                + (inUse == 1 ? "a match is over and everybody has left it." : $"{inUse} matches are over and everybody has left them."));
        }

        return inUse == 0;
    }
}
