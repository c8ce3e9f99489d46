namespace Vexmoor.Simulation;

/// <summary>What teammates may do for each other.</summary>
public sealed class TeamBattleModelFunction
{
    public bool IsGivpChess;
    public bool IsShareChess = true;
    public bool IsGiveEquip = true;
    public uint AiTeammateMMR = 800;

    /// <summary>A bot shares a card when fewer milliseconds than this are left of the phase.</summary>
    public uint AiForeceShareTime = 3000;
}

/// <summary>A buff that new units of a kind get.</summary>
public sealed class BattleModelBuffInfo
{
    public TriggerCampType CampTrigger;
    public UnitTypeFlag EntityFlag;
    [ResId(typeof(BuffRes))] public uint BuffId;
}

public enum TriggerCampType
{
    AllChessman,
    EnemyChessman,
    OwnChessman,
}

/// <summary>Adds a share of the price so far and a fixed amount to the sell price of some stars.</summary>
public sealed class SellChessmanPriceInfo
{
    [FixedNumber] public long PriceRatio;
    public int PriceAddBase;
    public ChessmanStar AdjustStar;
}

[Flags]
public enum ChessmanStar
{
    OneStar = 1,
    TwoStar = 2,
    ThreeStar = 4,
}

/// <summary>The units whose killing earns gold.</summary>
public sealed class KillChessmanRewardInfo
{
    public UnitTypeFlag EntityFlag;
}

/// <summary>The preparation time from a round on; below 1 it has no limit.</summary>
public sealed class RoundPrepareTimeConfig
{
    public int Round;
    public int PrepareTimeSec;
}

/// <summary>A round against monsters.</summary>
public sealed class RoundWildChessmanConfig
{
    public int Round;
    public string RoundNameKey;
    [ResourcePath] public string SoundPath;
    public float SoundDelayTime = 0.8f;
    public RoundWildChessmanConfigItem[] Chessmans = [];
}

/// <summary>A monster and its cell, written as if it stood in an own half.</summary>
public sealed class RoundWildChessmanConfigItem
{
    [ResId(typeof(EntityRes))] public uint EntResId;
    public int X;
    public int Y;
}

/// <summary>A piece that the shop deals from no stock: in one slot of <see cref="ProbCnt"/>.</summary>
public sealed class SpecialChessmanInfo
{
    [ResId(typeof(EntityRes))] public uint EntityResId = 1;
    public long ProbCnt = 1_000_000;
}

/// <summary>The size of the pool for one number of players.</summary>
public sealed class PlayerCntToCardSetCnt
{
    public uint CardSetCnt = 1;
    public uint[] CardCntByQuality = [9, 6, 5, 3, 2];
}

/// <summary>The total experience at which a level is reached, and its shop's chance of each quality.</summary>
public sealed class BattlePlayerLvlInfo
{
    public uint Exp;
    [FixedNumber(true)] public long[] CardProbByQuality = [200_000, 200_000, 200_000, 200_000, 200_000];
}
