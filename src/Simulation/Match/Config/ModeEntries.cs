namespace Vexmoor.Simulation;

/// <summary>What teammates may do for each other.</summary>
public sealed class TeamBattleModelFunction
{
    /// <summary>Whether they can give each other pieces.</summary>
    public bool IsGivpChess;

    /// <summary>Whether a copy of one's piece can fight for the other.</summary>
    public bool IsShareChess = true;

    /// <summary>Whether they can give each other equipment.</summary>
    public bool IsGiveEquip = true;

    /// <summary>The rating of a bot beside a person, which decides how well it plays.</summary>
    public uint AiTeammateMMR = 800;

    /// <summary>A bot shares a card when fewer milliseconds than this are left of the phase.</summary>
    public uint AiForeceShareTime = 3000;
}

/// <summary>A buff that new units of a kind get.</summary>
public sealed class BattleModelBuffInfo
{
    /// <summary>On which side they stand.</summary>
    public TriggerCampType CampTrigger;

    /// <summary>Which kinds of units get it.</summary>
    public UnitTypeFlag EntityFlag;

    /// <summary>The buff.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;
}

/// <summary>Sides of a board.</summary>
public enum TriggerCampType
{
    /// <summary>On both.</summary>
    AllChessman,

    /// <summary>On the guests' side of a board, where also the beasts stand.</summary>
    EnemyChessman,

    /// <summary>On the side of the board's owner.</summary>
    OwnChessman,
}

/// <summary>Adds a share of the price so far and a fixed amount to the sell price of some stars.</summary>
public sealed class SellChessmanPriceInfo
{
    /// <summary>The share that is added; below 0 it is taken off.</summary>
    [FixedNumber] public long PriceRatio;

    /// <summary>The gold that is added.</summary>
    public int PriceAddBase;

    /// <summary>The stars of the pieces that it is about.</summary>
    public ChessmanStar AdjustStar;
}

/// <summary>Pieces by their stars.</summary>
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
    /// <summary>The kinds of units whose killing pays.</summary>
    public UnitTypeFlag EntityFlag;
}

/// <summary>The preparation time from a round on; below 1 it has no limit.</summary>
public sealed class RoundPrepareTimeConfig
{
    /// <summary>From which round on.</summary>
    public int Round;

    /// <summary>How many seconds.</summary>
    public int PrepareTimeSec;
}

/// <summary>A round against beasts.</summary>
public sealed class RoundWildChessmanConfig
{
    /// <summary>Which round it is.</summary>
    public int Round;

    /// <summary>The text that names it.</summary>
    public string RoundNameKey;

    /// <summary>The sound that announces it.</summary>
    [ResourcePath] public string SoundPath;

    /// <summary>How many seconds into the round it sounds.</summary>
    public float SoundDelayTime = 0.8f;

    /// <summary>The beasts.</summary>
    public RoundWildChessmanConfigItem[] Chessmans = [];
}

/// <summary>A beast and its cell, written as if it stood in an own half.</summary>
public sealed class RoundWildChessmanConfigItem
{
    /// <summary>The beast.</summary>
    [ResId(typeof(EntityRes))] public uint EntResId;

    /// <summary>The column, from 0 on.</summary>
    public int X;

    /// <summary>The row, from 0 on; a higher one is nearer to the middle of the board.</summary>
    public int Y;
}

/// <summary>A piece that the shop deals from no stock: in one slot of <see cref="ProbCnt"/>.</summary>
public sealed class SpecialChessmanInfo
{
    /// <summary>The piece, at one star.</summary>
    [ResId(typeof(EntityRes))] public uint EntityResId = 1;

    /// <summary>One place at the stall in so many offers it, on average. Write it as in 40 raw.</summary>
    public long ProbCnt = 1_000_000;
}

/// <summary>The size of the pool for one number of players.</summary>
public sealed class PlayerCntToCardSetCnt
{
    /// <summary>Multiplies all the numbers.</summary>
    public uint CardSetCnt = 1;

    /// <summary>How many copies there are of each piece, by quality.</summary>
    public uint[] CardCntByQuality = [9, 6, 5, 3, 2];
}

/// <summary>The total experience at which a level is reached, and its shop's chance of each quality.</summary>
public sealed class BattlePlayerLvlInfo
{
    /// <summary>All the experience that the level takes.</summary>
    public uint Exp;

    /// <summary>The chance of each quality at the stall.</summary>
    [FixedNumber(true)] public long[] CardProbByQuality = [200_000, 200_000, 200_000, 200_000, 200_000];
}
