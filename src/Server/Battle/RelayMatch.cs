namespace Vexmoor.Server;

/// <summary>A match as the hall hands it to the battle server.</summary>
public sealed record RelayMatch(ulong PvpId, PVPMODE Mode, IReadOnlyList<PvpPlayerData> Players)
{
    public uint MeleeRule { get; init; }

    public long CreateTime { get; init; }

    public int SeqUpdateMs { get; init; } = 100;

    /// <summary>The match begins after this time even when somebody is still loading.</summary>
    public int LoadingLimitMs { get; init; } = 60_000;

    public int MaxGameSecs { get; init; } = 7200;
}
