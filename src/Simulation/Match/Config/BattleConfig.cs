namespace Vexmoor.Simulation;

/// <summary>The settings of all matches, and the mode configurations.</summary>
[AutoCreateSingleton]
[ResourceConfig("Config/global/BattleConfig.bin", false)]
public sealed class BattleConfig : ResMetaSingleton<BattleConfig>
{
    /// <summary>The colours of the sides, in rings, bars and names.</summary>
    public CampColorGroup CampColor = new();

    /// <summary>What equipment on the ground lies in.</summary>
    [ResourcePath] public string GroupEquipmentRes;

    /// <summary>The distance between the boards of a team, in cells.</summary>
    [FixedNumber] public long BattleArtSpace = 10 * FixedMath.One;

    /// <summary>Where, from the middle of the receiving board, a beaten player's equipment is thrown in.</summary>
    public Vector2d InheritEquipSrcPos = new(-10 * FixedMath.One, 10 * FixedMath.One);

    /// <summary>How far around the middle of the board such parts can land, in cells.</summary>
    [FixedNumber] public long InheritEquipTargetRange = 3 * FixedMath.One;

    /// <summary>The entity that each cell of a board is.</summary>
    [ResId(typeof(EntityRes))] public uint GridEntityResId = 1;

    /// <summary>After this many matches an account is no longer asked to confirm what beginners are.</summary>
    public int CloseGuideCompetitionCnt = 15;

    /// <summary>How many commands of one kind can wait for their answer at once. -1: any number.</summary>
    public int SameCommandMaxRepeatCount = 1;

    /// <summary>The wins in a row that are celebrated.</summary>
    public int[] WinComboTip = [5, 8, 10];

    /// <summary>After this round a new offer avoids the pieces of the last one.</summary>
    public int ShopRepeatFreshMaxRound = 3;

    /// <summary>For how many rounds after a fight the same two don't meet again.</summary>
    public int PlayerMatchReapeatLimit = 1;

    /// <summary>Shown on the avatar of a player whose streak ends.</summary>
    public PlayEffectConfig WinComobBreakRes;

    /// <summary>How long what the winner's pieces throw takes to reach the beaten player, in milliseconds.</summary>
    public int AttackPlayerBulletMoveTime = 500;

    /// <summary>What the winner's pieces throw at the beaten player, unless the winner wears a hit effect.</summary>
    [ResourcePath] public string AttackPlayerBulletRes;

    /// <summary>Shown on the avatar that is hit.</summary>
    public PlayEffectConfig PlayerBeAttackRes;

    /// <summary>Shown on the avatar of a player who gains a level.</summary>
    public PlayEffectConfig PlayerLvlupRes;

    /// <summary>Shown on a piece that gains a star.</summary>
    public PlayEffectConfig ChessmanLvlupRes;

    /// <summary>Shown on the avatar when dusk halves a player's health.</summary>
    public PlayEffectConfig ChessplayerTiredDecHpRes;

    /// <summary>Shown on a unit that is healed by its own attacks.</summary>
    public PlayEffectConfig HpStealRes;

    /// <summary>Shown on the ground where a player sends the avatar.</summary>
    public PlayEffectConfig ChessPlayerClicpMoveRes;

    /// <summary>Shown on an avatar that arrives.</summary>
    public PlayEffectConfig ChessPlayerEntryRes;

    /// <summary>Shown on an avatar that leaves.</summary>
    public PlayEffectConfig ChessPlayerDepartureRes;

    /// <summary>Where the own avatar stands beside its board, in cells.</summary>
    public Vector2d SelfChessPlayerPos = new(8_750_000L, 750_000L);

    /// <summary>Where the opponent's stands.</summary>
    public Vector2d EnemyChessPlayerPos = new(-750_000L, 6_000_000L);

    /// <summary>Where the two own avatars of a team stand.</summary>
    public Vector2d[] TeamSelfChessPlayerPos = new Vector2d[2];

    /// <summary>Where the two opponents' stand.</summary>
    public Vector2d[] TeamEnemyChessPlayerPos = new Vector2d[2];

    /// <summary>The size of an avatar, as a factor.</summary>
    [FixedNumber] public long ChessPlayerDefaultScale = FixedMath.One;

    /// <summary>What it grows by for each win in a row.</summary>
    [FixedNumber] public long ChessPlayerIncScale = 50_000;

    /// <summary>How many wins it grows for.</summary>
    public int ChessPlayerIncScaleCnt = 10;

    /// <summary>How many cells an avatar walks in a second.</summary>
    [FixedNumber] public long ChessPlayerMoveSpeed = 1_500_000;

    /// <summary>How fast a walking piece's animation plays, as a factor.</summary>
    [FixedNumber] public long ChessRunSpeedParam = 2 * FixedMath.One;

    /// <summary>Shown under a piece that is put on the board.</summary>
    [ResourcePath] public string ChessmanEnterStageRes;

    /// <summary>Shown under a piece that lands from a leap.</summary>
    [ResourcePath] public string ChessmanLandRes;

    /// <summary>The slowest that a unit can be made to attack: its own interval times this.</summary>
    [FixedNumber] public long AtkItvlMaxRatio = 5 * FixedMath.One;

    /// <summary>The fastest that it can be made to attack: its own interval times this.</summary>
    [FixedNumber] public long AtkItvlMinRatio = 142_857;

    /// <summary>The gravity of leaps, in cells per second squared.</summary>
    [FixedNumber] public long Gravity = 10 * FixedMath.One;

    /// <summary>Moves of at least this many cells are leaps.</summary>
    [FixedNumber] public long JumpDistThresh = 2 * FixedMath.One;

    /// <summary>How many cells a piece moves in a second.</summary>
    [FixedNumber] public long MoveSpeedX = 7_812_500;

    /// <summary>The least time that a move takes.</summary>
    public int MinMoveTimeMs = 300;

    [NoEffect] public int JumpAnimStartTimeMs = 167;

    /// <summary>How much of the leap's animation is over when the piece lands.</summary>
    public int JumpAnimEndTimeMs = 800;

    /// <summary>The names of the animations that every piece has.</summary>
    public ChessmanAnimConfig ChessmanAnimCfg = new();

    /// <summary>The size of the figures at the stall, as a factor.</summary>
    public float ShopActorScale = 1f;

    [NoEffect] public float[] HandActorScales = [1.4f, 1.5f, 1.6f];

    /// <summary>The size of a piece in the book, as a factor for each star.</summary>
    public float[] BookActorScales = [1.4f, 1.5f, 1.6f];

    /// <summary>How long pieces think.</summary>
    public ChessmanAiConfig ChessmanAiCfg = new();

    /// <summary>The game's pieces, by card number, in the order of the book. Left out: all.</summary>
    public uint[] HeroChessmanIds = [];

    /// <summary>Pieces that the book marks as out of play and shows last. The stock is up to the modes' own HeroChessmanIds.</summary>
    public uint[] RemoveHeroChessmanIds = [];

    [NoEffect("those of the modes")] public SpecialChessmanInfo[] SpecialChessmanInfos = [];

    /// <summary>The health for one division of a health bar.</summary>
    [FixedNumber] public long HudHpValueUtil = 400 * FixedMath.One;

    /// <summary>The lists that equipment drops from.</summary>
    public DropPool VexmoorDropPool = new();

    /// <summary>The modes.</summary>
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
    /// <summary>The pause when there was nothing to do.</summary>
    public int IdleDelayMs = 1000;

    /// <summary>The shortest pause after a move.</summary>
    public int MoveDelayMinMs = 500;

    /// <summary>The longest pause after a move.</summary>
    public int MoveDelayMaxMs = 1000;

    /// <summary>The shortest pause after a skill.</summary>
    public int SkillDelayMinMs = 500;

    /// <summary>The longest pause after a skill.</summary>
    public int SkillDelayMaxMs = 2000;

    /// <summary>The shortest pause before the first decision.</summary>
    public int NormalInitDelayMinMs = 5;

    /// <summary>The longest pause before the first decision.</summary>
    public int NormalInitDelayMaxMs = 1000;

    /// <summary>The shortest pause before the first decision of a piece that leaps behind the enemies.</summary>
    public int AssassinInitDelayMinMs = 1500;

    /// <summary>The longest pause before that.</summary>
    public int AssassinInitDelayMaxMs = 2000;
}
