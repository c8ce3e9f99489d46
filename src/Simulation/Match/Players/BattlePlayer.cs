namespace Vexmoor.Simulation;

/// <summary>
/// One participant of a match. Commands and bots both end in its operations, which check everything before the first change.
/// This file holds who the player is and what it owns; the operations stand in the files beside it.
/// </summary>
public sealed partial class BattlePlayer
{
    private readonly BattlePlayerAttr[] _attrs = [new(), new(), new(), new()];

    public BattlePlayerData Data { get; private set; }

    public BattleContext Context { get; private set; }

    public BattleTeam Team { get; private set; }

    public BattlePlayer? Teammate { get; private set; }

    public uint ID { get; private set; }

    public uint CampId { get; private set; }

    public string UserId { get; private set; } = "";

    public string UserName { get; private set; } = "";

    public uint HeadIconId { get; private set; }

    public uint Mmr { get; private set; }

    /// <summary>The account's level. The level in the match is <see cref="MatchLevel"/>.</summary>
    public int Level { get; private set; }

    public uint ChessPlayerSkinId { get; private set; }

    public uint ChessBoardSkinId { get; private set; }

    public uint AtkEftId { get; private set; }

    public uint CombinEftId { get; private set; }

    public IDictionary<uint, uint> CurShowItems { get; private set; }

    public IList<uint> EmotionList { get; private set; }

    /// <summary>The setter is for tools and tests, which let a bot play a seat up to the moment that they want.</summary>
    public bool IsComputer { get; set; }

    public BattlePlayerAiConfig AiConfig { get; private set; }

    public int NextAiUpdateTimeMs { get; set; }

    public List<ChessmanCardData> ShopCards { get; } = [];

    /// <summary>In ascending slot order; slots may be skipped.</summary>
    public List<ChessmanCardData> HandCards { get; } = [];

    public List<ChessmanCardData> MailboxCards { get; } = [];

    public List<ChessmanShareData> ShareCards { get; } = [];

    /// <summary>The depot: equipment owned and not worn, the most valuable first.</summary>
    public List<EquipmentData> EquipmentList { get; } = [];

    public BattleArea BattleArea
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            BattleCardsData = value?.GetCampChessmanData(CampId, true) ?? BattleCardsData;
            AreaChangeCallback.Invoke(this, value);
        }
    }

    public CampChessmanBattleData BattleCardsData { get; private set; }

    public BattlePlayerStat Stat { get; } = new();

    /// <summary>Null in the rounds after the one in which the player finished.</summary>
    public BattlePlayerRoundStat? CurRoundStat => Stat.GetRoundStat(Context.CurRound, !IsFinish);

    public BattlePlayerRoundStat? LastRoundStat => Stat.GetRoundStat(Context.CurRound - 1, false);

    /// <summary>Whether this client may operate the player: its own, or a teammate who is offline.</summary>
    public bool IsCanPresenter => Context.HostPlayer is { } host && (host == this || (!IsOnline && host.CampId == CampId));

    /// <summary>The board pieces without the teammate's mirrors. The list is valid only until the next use.</summary>
    public List<ChessmanBattleData> OwnPieces => BattleCardsData.GetBattleChessmans(ChessmanCardTag.None);

    private BattleModeConfigBase Rules => Context.ModeCfgBase;

    private bool CanChangeBoard => BattleArea is { IsModifiable: true };

    public BattlePlayerAttr this[BattlePlayerAttrType type] => _attrs[(int)type];

    public uint GetShowItem(ITEMTYPE type) => CurShowItems.TryGetValue((uint)type, out uint id) ? id : 0;

    public void Initialize(BattleContext ctx, BattleTeam team, BattlePlayerData data)
    {
        Data = data;
        Context = ctx;
        Team = team;
        ID = data.ID;
        CampId = data.CampId;
        UserId = data.UserId ?? "";
        UserName = data.UserName ?? "";
        HeadIconId = data.HeadIconId;
        Mmr = data.Mmr;
        Level = (int)data.Level;
        ChessPlayerSkinId = data.ChessPlayerSkinId;
        ChessBoardSkinId = data.SceneSkinId;
        AtkEftId = data.AtkEftId;
        CombinEftId = data.CombineEffectId;
        CurShowItems = data.CurShowItems;
        EmotionList = data.EmotionList;
        IsComputer = data.IsComputer;

        // Online, a human counts as absent until the first command.
        _isOnline = IsComputer || ctx.CreateInfo.IsOfflineModel;

        Exp = (int)Rules.PlayerLvlInfos[Rules.InitLevel].Exp;
        Hp = Rules.MaxPlayerHp;
        Gold = Rules.InitGold;
        this[BattlePlayerAttrType.Level].Value = Rules.InitLevel;
        this[BattlePlayerAttrType.Exp].ValueChangeCallback += OnExpChange;
        ctx.PhaseChangeCallback += OnPhaseChange;
        ctx.FrameActionCallback += OnUpdate;
    }

    /// <summary>Runs once all players of the match exist.</summary>
    public void ApplyConfig()
    {
        if (Context.Mode == BattleMode.VexmoorTeam)
        {
            Teammate = Team.PlayerList.Find(player => player.ID != ID);
        }

        uint strength = IsComputer && Teammate is { IsComputer: false } ? Rules.TeamModelFuntion.AiTeammateMMR : Mmr;
        AiConfig = Array.Find(Rules.PlayerAi, config => config.MaxMmr > strength) ?? Rules.PlayerAi.LastOrDefault() ?? new();
    }

    public void Uninitialize()
    {
        Data = null;
        Context.FrameActionCallback -= OnUpdate;
        Context.PhaseChangeCallback -= OnPhaseChange;
    }
}
