namespace Vexmoor.Server;

/// <summary>A human player's place in a relayed match.</summary>
internal sealed class Seat(PvpPlayerData player)
{
    // All players together get one command a frame, so nobody may flood; a quick hand must still get through.
    private const int MsPerOperation = 125;
    private const int OperationBurst = 24;

    // A playing client reports every round, and one that lost its line is back within seconds.
    private const int LongestSilenceMs = 180_000;
    private const int ReturnTimeMs = 15_000;

    private long _paidUntilMs;
    private long _awaitedUntilMs;

    public PvpPlayerData Player { get; } = player;

    public IRelayLink? Link { get; set; }

    public bool HasLoaded { get; set; }

    /// <summary>The stream has told the match that the player is there.</summary>
    public bool IsAnnounced { get; set; }

    /// <summary>The stream holds something that came over the present line, so the match may take the player to be there.</summary>
    public bool HasActed { get; set; }

    public bool MissedOwnFinish { get; set; }

    public bool MissedEnd { get; set; }

    /// <summary>Whether a verdict needs this player's report, so that nobody can end a match over the heads of the others.</summary>
    public bool IsAwaited(long nowMs) => nowMs < _awaitedUntilMs;

    public void NoteRequest(long nowMs) => _awaitedUntilMs = nowMs + LongestSilenceMs;

    public void LoseLink(long nowMs)
    {
        Link = null;
        IsAnnounced = HasActed = false;
        _awaitedUntilMs = nowMs + ReturnTimeMs;
    }

    public bool TrySpendOperation(long nowMs)
    {
        long paidUntil = Math.Max(_paidUntilMs, nowMs) + MsPerOperation;
        if (paidUntil - nowMs > MsPerOperation * OperationBurst)
        {
            return false;
        }

        _paidUntilMs = paidUntil;
        return true;
    }
}
