namespace Vexmoor.Simulation;

/// <summary>One fight: the opponent and the time allowed.</summary>
public sealed class BattleAreaRunParam
{
    public int StartDelayMs;

    /// <summary>Below 1: no limit.</summary>
    public int MaxRunTimeMs;

    public uint CampId;
    public uint PlayerId;
    public List<ChessmanCardData> EnemyCards = [];
}

public sealed class BattleAreaInitParam
{
    public int AreaWidth;
    public int AreaHeight;
    public BattlePlayer? Player;
}
