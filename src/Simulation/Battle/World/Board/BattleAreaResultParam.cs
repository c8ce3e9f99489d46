namespace Vexmoor.Simulation;

/// <summary>A fight's outcome for the board's owner. The rules read this, never the board, which has run on by then.</summary>
public sealed class BattleAreaResultParam
{
    /// <summary>Entity kinds of the survivors.</summary>
    public readonly List<uint> SelfLeftChess = [];

    public readonly List<uint> EnemyLeftChess = [];

    /// <summary>Damage by card kind of the surviving enemy pieces that are neither summoned nor wild.</summary>
    public readonly OrderedDictionary<ChessmanCardRes, int> LeftEnemyDecHpDict = [];

    public WINTYPE Result;

    /// <summary>What the owner loses, after the identities' reductions.</summary>
    public int DecHp;

    public int ReduceHp;
    public int SummonDecHp;
    public int WildMonsterDecHp;
    public int RunTimeMs;

    /// <summary>Kills by the owner's units that the mode pays for.</summary>
    public int KillRewardNum;

    public int SelfLeftCnt => SelfLeftChess.Count;

    public int EnemyLeftCnt => EnemyLeftChess.Count;
}
