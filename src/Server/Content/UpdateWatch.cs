namespace Vexmoor.Server;

/// <summary>
/// Notices that the operator has published an update, or taken one back. The server takes that up by starting anew, once no match runs: a
/// game that comes back into its match still finds the match's own records.
/// </summary>
public sealed class UpdateWatch(PublishedUpdates updates, Matches matches, Payouts payouts, ServerOptions options)
{
    private const int LookMs = 2000;

    private string? _seen;
    private string? _judged;
    private string? _told;
    private Task<UpdateFolder?>? _judging;
    private long _nextLookMs;

    /// <summary>Something newer can be taken up now.</summary>
    public bool IsDue { get; internal set; }

    [Hears]
    private void Look(Tick tick)
    {
        if (tick.NowMs < _nextLookMs)
        {
            return;
        }

        _nextLookMs = tick.NowMs + LookMs;
        try
        {
            IsDue = IsReady(updates.DescribeState());
        }
        catch (IOException)
        {
            // It was deleted under this look.
            _seen = null;
        }
    }

    private bool IsReady(string state)
    {
        if (state != _seen)
        {
            // Somebody may still be copying it.
            _seen = state;
            return false;
        }

        if (state != _judged)
        {
            _judged = state;
            _judging = Task.Run(updates.FindNewest);
        }

        return _judging is { IsCompletedSuccessfully: true, Result: var newest } && !updates.IsInUse(newest) && !payouts.HasUnsaved && IsCalm(newest);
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
