namespace Vexmoor.Simulation;

/// <summary>The rules of a mode as data. Arrays by round or by streak are clamped to their last entry.</summary>
public class BattleModeConfigBase
{
    [NoEffect] public string BattleTitle;

    /// <summary>The number of the weekly game that is played by these rules; 0 for any other match.</summary>
    public uint Id;

    /// <summary>The kinds of match that are played by these rules.</summary>
    public PVPMODE[] Modes = [];

    /// <summary>Special rules.</summary>
    public BattleModuleRes[] ModuleRes = [];

    /// <summary>Everybody alone, or teams of two.</summary>
    public BattleMode BattleModelType = BattleMode.Vexmoor;

    /// <summary>What teammates can do for each other.</summary>
    public TeamBattleModelFunction TeamModelFuntion = new();

    /// <summary>Buffs that units have from the start.</summary>
    public BattleModelBuffInfo[] ChessmanInitBuffs = [];

    /// <summary>How many copies of a piece make one with a star more.</summary>
    public int SameChessmanAssembleCount = 3;

    /// <summary>Whether there is equipment.</summary>
    public bool IsDropEquipment = true;

    /// <summary>Whether equipment drops at the latest after the number of empty draws that <see cref="FnDropEquipment"/> names.</summary>
    public bool IsMustDropEquipNeedEmptyCnt = true;

    /// <summary>The chance that a part of a beaten player's equipment passes to another player.</summary>
    [FixedNumber(true)] public long InheritEquipProb = FixedMath.Half;

    /// <summary>What changes the sell prices; each rule goes on from the last one's price.</summary>
    public SellChessmanPriceInfo[] SellPriceInfos = [];

    /// <summary>Races and professions whose pieces keep their own sell price.</summary>
    [ResId(typeof(IdentityRes))] public uint[] SellPriceMaskIdentitys = [];

    /// <summary>Whose killing earns gold. May be left out.</summary>
    public KillChessmanRewardInfo KillRewardInfo;

    /// <summary>The board's columns.</summary>
    public int BattleAreaWidth = 8;

    /// <summary>The board's rows, both halves together.</summary>
    public int BattleAreaHeight = 8;

    /// <summary>The pause before the first round, in which it is announced.</summary>
    public int FirstRoundStartDelayTimeMs = 3000;

    /// <summary>The pause before each later round.</summary>
    public int RoundStartDelayTimeMs = 3000;

    /// <summary>After this many seconds a fight is a draw.</summary>
    public int MaxBattleTimeSec = 5;

    /// <summary>How long both sides stand before they fight.</summary>
    public int BattleStartDelayTimeMs = 3000;

    /// <summary>How long one side must stand alone before its fight is decided.</summary>
    public int BattleEndCheckTimeMs = 2000;

    /// <summary>How long the end of the fights is shown.</summary>
    public int BattleEndWaitTimeMs = 3000;

    /// <summary>The first round in which a player can give up.</summary>
    public int SurrenderRound = 5;

    /// <summary>The first round of dusk: from then on each round begins by halving everybody's health.</summary>
    public int LoseHpRound = 51;

    [NoEffect] public int LoseHpInitVal = 1;
    [NoEffect] public int LoseHpIncVal = 1;

    /// <summary>How long a teammate can think about giving up; then it counts as a no.</summary>
    public int GiveUpWaitTimeMs = 45000;

    /// <summary>How long a teammate must be away until the other one decides alone.</summary>
    public int OfflineWaitTimeMs = 45000;

    /// <summary>How many rounds after a no the team can be asked again.</summary>
    public int GiveUpCDRound = 10;

    /// <summary>The time between two fights, by round.</summary>
    public RoundPrepareTimeConfig[] PrepareTimeCfg = [new() { PrepareTimeSec = 10 }];

    /// <summary>The rounds against beasts.</summary>
    public RoundWildChessmanConfig[] RoundWildChessmans = [];

    /// <summary>The pieces in stock, by card number. Left out: all but those that any mode has as special ones.</summary>
    public uint[] HeroChessmanIds = [];

    /// <summary>Pieces that the stall offers now and then, without a stock.</summary>
    public SpecialChessmanInfo[] SpecialChessmanInfos = [];

    /// <summary>They come after this round.</summary>
    public uint SpecialChessmanAppearMinRound = 5;

    /// <summary>The stock of pieces for each number of players, from 0 on.</summary>
    public PlayerCntToCardSetCnt[] PlayerCntToCardSetCnts = [new(), new(), new(), new(), new(), new(), new(), new(), new()];

    [NoEffect, ResId(typeof(EquipmentRes))] public uint[] EquipmentIds = [];

    /// <summary>How many things a piece can wear.</summary>
    public int ChessmanMaxEquipmentCnt = 6;

    /// <summary>How many places the stall shows for pieces from the teammate.</summary>
    public int GiveCardMaxCount = 1;

    /// <summary>How many pieces the stall offers at once.</summary>
    public int ShopCardCount = 5;

    /// <summary>The gold for a new offer.</summary>
    public int ShopRefreshCost = 2;

    /// <summary>The health with which a player, or a team together, begins.</summary>
    public int MaxPlayerHp = 100;

    /// <summary>The level with which a player begins.</summary>
    public int InitLevel = 1;

    /// <summary>The gold with which a player begins.</summary>
    public int InitGold = 5;

    /// <summary>The gold that each round brings, by round.</summary>
    public int[] RoundAddGold = [0, 1, 2, 3, 4, 5];

    /// <summary>The most gold that a player can have.</summary>
    public int MaxGold = 100;

    /// <summary>The experience that each round brings.</summary>
    public int RoundAddExp = 1;

    /// <summary>The gold for a won fight against a player.</summary>
    public int PlayerWinAddGold = 1;

    /// <summary>The gold for wins in a row, by their number.</summary>
    public int[] WinComboAddGold = [0, 0, 0, 1, 1, 2, 2, 3];

    /// <summary>The gold for defeats in a row, by their number.</summary>
    public int[] LoseComboAddGold = [0, 0, 0, 1, 1, 2, 2, 3];

    /// <summary>Indexed by the level itself, so entry 0 exists too.</summary>
    public BattlePlayerLvlInfo[] PlayerLvlInfos = [];

    /// <summary>What buying experience costs.</summary>
    public int LearningCostGold = 5;

    /// <summary>What it brings.</summary>
    public int LearningGainExp = 4;

    /// <summary>The interest on saved gold, each round.</summary>
    [FixedNumber] public long GoldInterestRate = 100_000;

    /// <summary>The most interest in a round.</summary>
    public int GoldInterestMaxVal = 5;

    /// <summary>The places on the bench.</summary>
    public int MaxCardInHand = 8;

    /// <summary>The places from which a teammate can take a piece into its own fights.</summary>
    public int MaxCardInShare = 2;

    /// <summary>A bot takes the first entry whose limit exceeds its rating, else the last.</summary>
    public BattlePlayerAiConfig[] PlayerAi = [new()];

    /// <summary>Whether the shop can deal the piece, from the pool or as a special one.</summary>
    public bool Offers(uint cardId) => HeroChessmanIds.Contains(cardId)
        || Array.Exists(SpecialChessmanInfos, special => ChessmanCardRes.EntityResIdToCardId(special.EntityResId) == cardId);
}

/// <summary>The configuration of the main mode and its team variant.</summary>
public sealed class VexmoorModeCfg : BattleModeConfigBase;
