namespace Vexmoor.Simulation;

/// <summary>The rules of a mode as data. Arrays by round or by streak are clamped to their last entry.</summary>
public class BattleModeConfigBase
{
    [NoEffect] public string BattleTitle;

    /// <summary>The melee rule that selects this configuration.</summary>
    public uint Id;

    public PVPMODE[] Modes = [];
    public BattleModuleRes[] ModuleRes = [];
    public BattleMode BattleModelType = BattleMode.Vexmoor;
    public TeamBattleModelFunction TeamModelFuntion = new();
    public BattleModelBuffInfo[] ChessmanInitBuffs = [];
    public int SameChessmanAssembleCount = 3;
    public bool IsDropEquipment = true;

    /// <summary>Whether a drop is guaranteed after a number of empty ones.</summary>
    public bool IsMustDropEquipNeedEmptyCnt = true;

    /// <summary>The chance that each item of a beaten player passes to another.</summary>
    [FixedNumber(true)] public long InheritEquipProb = FixedMath.Half;

    public SellChessmanPriceInfo[] SellPriceInfos = [];

    /// <summary>Identities whose pieces keep their own sell price.</summary>
    [ResId(typeof(IdentityRes))] public uint[] SellPriceMaskIdentitys = [];

    public KillChessmanRewardInfo KillRewardInfo;
    public int BattleAreaWidth = 8;
    public int BattleAreaHeight = 8;
    public int FirstRoundStartDelayTimeMs = 3000;
    public int RoundStartDelayTimeMs = 3000;
    public int MaxBattleTimeSec = 5;
    public int BattleStartDelayTimeMs = 3000;

    /// <summary>How long one camp must stand alone before its fight is decided.</summary>
    public int BattleEndCheckTimeMs = 2000;

    public int BattleEndWaitTimeMs = 3000;
    public int SurrenderRound = 5;

    /// <summary>The first round with tired damage.</summary>
    public int LoseHpRound = 51;

    [NoEffect] public int LoseHpInitVal = 1;
    [NoEffect] public int LoseHpIncVal = 1;
    public int GiveUpWaitTimeMs = 45000;
    public int OfflineWaitTimeMs = 45000;
    public int GiveUpCDRound = 10;
    public RoundPrepareTimeConfig[] PrepareTimeCfg = [new() { PrepareTimeSec = 10 }];
    public RoundWildChessmanConfig[] RoundWildChessmans = [];

    /// <summary>The card ids of the shared pool.</summary>
    public uint[] HeroChessmanIds = [];

    public SpecialChessmanInfo[] SpecialChessmanInfos = [];
    public uint SpecialChessmanAppearMinRound = 5;
    public PlayerCntToCardSetCnt[] PlayerCntToCardSetCnts = [new(), new(), new(), new(), new(), new(), new(), new(), new()];
    [NoEffect, ResId(typeof(EquipmentRes))] public uint[] EquipmentIds = [];
    public int ChessmanMaxEquipmentCnt = 6;
    public int GiveCardMaxCount = 1;
    public int ShopCardCount = 5;
    public int ShopRefreshCost = 2;
    public int MaxPlayerHp = 100;
    public int InitLevel = 1;
    public int InitGold = 5;
    public int[] RoundAddGold = [0, 1, 2, 3, 4, 5];
    public int MaxGold = 100;
    public int RoundAddExp = 1;
    public int PlayerWinAddGold = 1;
    public int[] WinComboAddGold = [0, 0, 0, 1, 1, 2, 2, 3];
    public int[] LoseComboAddGold = [0, 0, 0, 1, 1, 2, 2, 3];

    /// <summary>Indexed by the level itself, so entry 0 exists too.</summary>
    public BattlePlayerLvlInfo[] PlayerLvlInfos = [];

    public int LearningCostGold = 5;
    public int LearningGainExp = 4;
    [FixedNumber] public long GoldInterestRate = 100_000;
    public int GoldInterestMaxVal = 5;
    public int MaxCardInHand = 8;
    public int MaxCardInShare = 2;

    /// <summary>A bot takes the first entry whose limit exceeds its rating, else the last.</summary>
    public BattlePlayerAiConfig[] PlayerAi = [new()];

    /// <summary>Whether the shop can deal the piece, from the pool or as a special one.</summary>
    public bool Offers(uint cardId) => HeroChessmanIds.Contains(cardId)
        || Array.Exists(SpecialChessmanInfos, special => ChessmanCardRes.EntityResIdToCardId(special.EntityResId) == cardId);
}

/// <summary>The configuration of the main mode and its team variant.</summary>
public sealed class VexmoorModeCfg : BattleModeConfigBase;
