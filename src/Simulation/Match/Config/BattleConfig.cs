namespace Vexmoor.Simulation;

/// <summary>The settings of all matches, and the mode configurations.</summary>
[AutoCreateSingleton]
[ResourceConfig("Config/global/BattleConfig.bin", false)]
public sealed class BattleConfig : ResMetaSingleton<BattleConfig>
{
    public CampColorGroup CampColor = new();
    [ResourcePath] public string GroupEquipmentRes;
    [FixedNumber] public long BattleArtSpace = 10 * FixedMath.One;

    /// <summary>Where, from the middle of the receiving board, a beaten player's equipment is thrown in.</summary>
    public Vector2d InheritEquipSrcPos = new(-10 * FixedMath.One, 10 * FixedMath.One);

    [FixedNumber] public long InheritEquipTargetRange = 3 * FixedMath.One;
    [ResId(typeof(EntityRes))] public uint GridEntityResId = 1;
    public int CloseGuideCompetitionCnt = 15;

    /// <summary>-1: no limit.</summary>
    public int SameCommandMaxRepeatCount = 1;

    public int[] WinComboTip = [5, 8, 10];

    /// <summary>After this round a refresh avoids the cards of the last offer.</summary>
    public int ShopRepeatFreshMaxRound = 3;

    public int PlayerMatchReapeatLimit = 1;
    public PlayEffectConfig WinComobBreakRes;

    /// <summary>In milliseconds.</summary>
    public int AttackPlayerBulletMoveTime = 500;

    [ResourcePath] public string AttackPlayerBulletRes;
    public PlayEffectConfig PlayerBeAttackRes;
    public PlayEffectConfig PlayerLvlupRes;
    public PlayEffectConfig ChessmanLvlupRes;
    public PlayEffectConfig ChessplayerTiredDecHpRes;
    public PlayEffectConfig HpStealRes;
    public PlayEffectConfig ChessPlayerClicpMoveRes;
    public PlayEffectConfig ChessPlayerEntryRes;
    public PlayEffectConfig ChessPlayerDepartureRes;
    public Vector2d SelfChessPlayerPos = new(8_750_000L, 750_000L);
    public Vector2d EnemyChessPlayerPos = new(-750_000L, 6_000_000L);
    public Vector2d[] TeamSelfChessPlayerPos = new Vector2d[2];
    public Vector2d[] TeamEnemyChessPlayerPos = new Vector2d[2];
    [FixedNumber] public long ChessPlayerDefaultScale = FixedMath.One;
    [FixedNumber] public long ChessPlayerIncScale = 50_000;
    public int ChessPlayerIncScaleCnt = 10;
    [FixedNumber] public long ChessPlayerMoveSpeed = 1_500_000;
    [FixedNumber] public long ChessRunSpeedParam = 2 * FixedMath.One;
    [ResourcePath] public string ChessmanEnterStageRes;
    [ResourcePath] public string ChessmanLandRes;
    [FixedNumber] public long AtkItvlMaxRatio = 5 * FixedMath.One;
    [FixedNumber] public long AtkItvlMinRatio = 142_857;
    [FixedNumber] public long Gravity = 10 * FixedMath.One;

    /// <summary>Moves at least this long are jumps.</summary>
    [FixedNumber] public long JumpDistThresh = 2 * FixedMath.One;

    [FixedNumber] public long MoveSpeedX = 7_812_500;
    public int MinMoveTimeMs = 300;
    [NoEffect] public int JumpAnimStartTimeMs = 167;
    public int JumpAnimEndTimeMs = 800;
    public ChessmanAnimConfig ChessmanAnimCfg = new();
    public float ShopActorScale = 1f;
    [NoEffect] public float[] HandActorScales = [1.4f, 1.5f, 1.6f];
    public float[] BookActorScales = [1.4f, 1.5f, 1.6f];
    public ChessmanAiConfig ChessmanAiCfg = new();

    /// <summary>The card ids of the card table.</summary>
    public uint[] HeroChessmanIds = [];

    public uint[] RemoveHeroChessmanIds = [];
    [NoEffect("those of the modes")] public SpecialChessmanInfo[] SpecialChessmanInfos = [];

    /// <summary>Health for one division of a health bar.</summary>
    [FixedNumber] public long HudHpValueUtil = 400 * FixedMath.One;

    public DropPool VexmoorDropPool = new();
    public VexmoorModeCfg[] VexmoorModeCustom = [];

    /// <summary>What a match falls back to whose creation info brings no configuration.</summary>
    public BattleModeConfigBase DefaultModeConfig { get; } = new();

    /// <summary>Whether the card has been taken out of play.</summary>
    public bool CheckContainsByCardId(uint cardId) => RemoveHeroChessmanIds?.Contains(cardId) == true;

    /// <summary>A sort key: 1 for a card that is out of play, else 0.</summary>
    public int GalcContainsByCardId(uint cardId) => CheckContainsByCardId(cardId) ? 1 : 0;

    protected override void OnReload() => ChessmanCardResManager.Invalidate();
}

/// <summary>The pauses between the decisions of a piece.</summary>
public sealed class ChessmanAiConfig
{
    public int IdleDelayMs = 1000;
    public int MoveDelayMinMs = 500;
    public int MoveDelayMaxMs = 1000;
    public int SkillDelayMinMs = 500;
    public int SkillDelayMaxMs = 2000;
    public int NormalInitDelayMinMs = 5;
    public int NormalInitDelayMaxMs = 1000;
    public int AssassinInitDelayMinMs = 1500;
    public int AssassinInitDelayMaxMs = 2000;
}
