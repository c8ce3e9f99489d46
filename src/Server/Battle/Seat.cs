namespace Vexmoor.Server;

/// <summary>A human player's place in a relayed match.</summary>
internal sealed class Seat(PvpPlayerData player)
{
    // All players together get one command a frame, so nobody may flood; a quick hand must still get through.
    private const int MsPerOperation = 125;
    private const int OperationBurst = 24;

    private long _paidUntilMs;

    public PvpPlayerData Player { get; } = player;

    public IRelayLink? Link { get; set; }

    public bool HasLoaded { get; set; }

    /// <summary>The stream has told the match that the player is there.</summary>
    public bool IsAnnounced { get; set; }

    public bool MissedOwnFinish { get; set; }

    public bool MissedEnd { get; set; }

    public bool TrySpendOperation(long nowMs)
    {
        long paidUntil = Math.Max(_paidUntilMs, nowMs) + MsPerOperation;
        if (paidUntil - nowMs > MsPerOperation * OperationBurst)
            return false;
        _paidUntilMs = paidUntil;
        return true;
    }
}
