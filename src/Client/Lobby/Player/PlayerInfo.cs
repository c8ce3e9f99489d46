using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

/// <summary>What everybody may know of a player. Get one from <see cref="PlayerInfoManager"/>.</summary>
public sealed class PlayerInfo
{
    /// <summary>Seconds between two refreshes that screens ask for.</summary>
    public const float BaseInfoUpdateInterval = 600;

    /// <inheritdoc cref="BaseInfoUpdateInterval"/>
    public const float StatusInfoUpdateInterval = 15;

    private const string FallbackScene = "Scene_3_0_Hall";

    private double _nextStatusUpdate, _nextBaseInfoUpdate;

    public event Action<PlayerInfo>? ChangeCallback;

    public string UserId { get; set; } = "";

    /// <inheritdoc cref="DollNames.Shown"/>
    public string UserName { get => DollNames.Shown(field); set; } = "";

    /// <summary>The rating.</summary>
    public uint MMR { get; set; }

    public uint Cup => CupDataMgr.Instance.GetCupDataByScore(MMR)?.Cup ?? 0;

    public uint CompetitionCnt { get; set; }

    /// <summary>First places.</summary>
    public uint MvpCnt { get; set; }

    public uint followCount { get; set; }

    public uint fansCount { get; set; }

    /// <summary>At least 1.</summary>
    public uint Level { get; set => field = Math.Max(value, 1); } = 1;

    public LevelData? LvData => CfgDataMgr.Instance.GetAccountLevelData(Level);

    public bool IsMaxLv => Level >= CfgDataMgr.Instance.MaxAccountLv;

    /// <summary>Experience within the level.</summary>
    public uint CurExp { get; set; }

    public long RegisterTime { get; set; }

    public DateTime RegisterDateTime => Util.GetSvrDateTime(RegisterTime);

    /// <summary>Where the record of each past match lies, by match id.</summary>
    public IDictionary<ulong, string> historyPvp { get; set; } = new Dictionary<ulong, string>();

    [AllowNull]
    public CSDTPermission permission { get => field ??= new CSDTPermission(); set; }

    [AllowNull]
    public CSDTSeason season { get => field ??= new CSDTSeason(); set; }

    /// <summary>Statistics by season id.</summary>
    public IDictionary<uint, CSDTRankSeasonInfo> seasonInfo { get; set; } = new Dictionary<uint, CSDTRankSeasonInfo>();

    /// <summary>Statistics outside the seasons.</summary>
    public CSDTRankSeasonData unSeasonData { get; set; } = new();

    /// <summary>The best rating of the current season.</summary>
    public uint MaxMMR => Math.Max(MMR, GetMaxMMRByID(season.CurRankSeason));

    /// <summary>The player's rating belongs to the season that the local player is in.</summary>
    public bool IsCurrSeason => season.CurRankSeason == Local.season.CurRankSeason;

    /// <summary>A season is running.</summary>
    public bool InSeason => Local.season.CurRankSeason != 0;

    /// <summary>The player has played ranked matches in some season.</summary>
    public bool CheckRankSeasonDatas => Enumerable.Range(1, CfgDataMgr.Instance.GetSeasonCount)
        .Any(id => GetRankSeasonDataByTypeByID((uint)id, PVPMODE.VEXMOOR_RANK, creatSeasonData: false) != null);

    /// <summary>The shown item of each item type.</summary>
    public IDictionary<uint, uint> curShowItems { get; set; } = new Dictionary<uint, uint>();

    public uint headIconId { get => GetShowItem(ITEMTYPE.HEAD_PIC); set => SetShowItem(ITEMTYPE.HEAD_PIC, value); }

    public uint HeadPicFrame { get => GetShowItem(ITEMTYPE.HEAD_PIC_FRAME); set => SetShowItem(ITEMTYPE.HEAD_PIC_FRAME, value); }

    public uint SceneId { get => GetShowItem(ITEMTYPE.SCENE); set => SetShowItem(ITEMTYPE.SCENE, value); }

    public uint ChessPlayerSkin { get => GetShowItem(ITEMTYPE.CHESS_PLAYER_SKIN); set => SetShowItem(ITEMTYPE.CHESS_PLAYER_SKIN, value); }

    public uint BubbleId { get => GetShowItem(ITEMTYPE.CHAT_BUBBLE); set => SetShowItem(ITEMTYPE.CHAT_BUBBLE, value); }

    /// <summary>The key of the player's board in the town.</summary>
    public string SceneName => ShownGoods(SceneId, nameof(SceneId))?.ModelPath ?? FallbackScene;

    public string GetChessPlayerSkinPath => ShownGoods(ChessPlayerSkin, nameof(ChessPlayerSkin))?.HighModelPath ?? "";

    public CSDTPlayerStatusInfo playerStatusInfo { get; set; } = new();

    public PLAYERSTATUS Status { get => playerStatusInfo.PlayerStatus; set => playerStatusInfo.PlayerStatus = value; }

    public bool CanInvite => Status is PLAYERSTATUS.PLAYERSTATUS_HALL or PLAYERSTATUS.PLAYERSTATUS_TEAM;

    public bool IsInMatch => Status is PLAYERSTATUS.PLAYERSTATUS_PVP or PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE;

    /// <summary>Highest for players in the hall, then in a match, then off line; within each by rating.</summary>
    public uint StatusSortValue => Status switch
    {
        PLAYERSTATUS.PLAYERSTATUS_HALL or PLAYERSTATUS.PLAYERSTATUS_TEAM => MMR + 10_000_000,
        PLAYERSTATUS.PLAYERSTATUS_PVP or PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE => MMR + 1_000_000,
        PLAYERSTATUS.PLAYERSTATUS_OFFLINE => MMR + 10,
        _ => 0,
    };

    // The properties from here on are filled for the local player only.

    /// <summary>Today's first win has been rewarded.</summary>
    public bool IsDailyFirstWin { get; set; }

    /// <summary>When the server's day turns, in seconds after midnight UTC.</summary>
    public int ServerRefreshTime { get; set; }

    /// <summary>When the server's day turns, as local "HH:mm".</summary>
    public string ServerRefreshLocalTime { get; set; } = "";

    public int RefreshTimeWeekly { get; set; }

    /// <summary>The end of each experience bonus in server time, by the card's item id.</summary>
    public IDictionary<uint, long> expBonus { get; set; } = new Dictionary<uint, long>();

    /// <summary>The end of each candy bonus in server time, by the card's item id.</summary>
    public IDictionary<uint, long> candyBonus { get; set; } = new Dictionary<uint, long>();

    /// <summary>From when the player is asked to rate the game.</summary>
    public long CommentBeginTime { get; set; }

    public long CommentEndTime { get; set; }

    private static PlayerInfo Local => SelfPlayerInfo.Instance.PlayerInfo;

    public uint GetShowItem(ITEMTYPE tp) => curShowItems.TryGetValue((uint)tp, out uint id) ? id : 0;

    public void SetShowItem(ITEMTYPE tp, uint id) => curShowItems[(uint)tp] = id;

    public Sprite? GetStateSprite() =>
        CanInvite ? UIAtlasManager.Instance.LoadSprite("playerState_hall")
        : Status == PLAYERSTATUS.PLAYERSTATUS_PVP ? UIAtlasManager.Instance.LoadSprite("playerState_battle")
        : null;

    public CSDTRankSeasonInfo? GetRankSeasonInfoByID(uint seasonId) =>
        seasonInfo.TryGetValue(seasonId, out CSDTRankSeasonInfo? info) ? info : null;

    /// <param name="creatSeasonData">Gives an empty record in place of null.</param>
    public CSDTRankSeasonData? GetRankSeasonDataByTypeByID(uint id, PVPMODE type, bool creatSeasonData) =>
        GetRankSeasonInfoByID(id)?.Modes.GetValueOrDefault((uint)type) ?? (creatSeasonData ? new CSDTRankSeasonData() : null);

    public uint GetMaxMMRByID(uint id) => GetRankSeasonInfoByID(id)?.MaxMMR ?? 0;

    /// <summary>The best rating of the latest earlier season that the player took part in.</summary>
    public uint GetLastSeasonMMR()
    {
        long end = Math.Min(CfgDataMgr.Instance.GetSeasonCount, season.CurRankSeason);
        return GetMaxMMRByID(seasonInfo.Keys.Where(id => id < end).DefaultIfEmpty().Max());
    }

    public void NotifyChange() => Guarded.Call(ChangeCallback, this);

    public void FillBaseInfo(CSDTPlayerBaseInfo data)
    {
        UserId = data.Id;
        UserName = data.UsrName.EndsWith(NameRules.BotMark, StringComparison.Ordinal) ? data.UsrName : Util.WithoutWhiteSpace(data.UsrName);
        BubbleId = data.ChatBubble;
        headIconId = data.HeadPic;
        HeadPicFrame = data.HeadPicFrame;
        SceneId = data.Scene;
        MMR = data.MMR;
        Level = data.Level;
        CurExp = data.Exp;
        season.CurRankSeason = data.CurRankSeason;
        permission.ShowPvpHistory = data.HistoryPvpShowPermission;
        historyPvp = data.PvpHistory;
    }

    public void FillStat(CSDTStat stat)
    {
        RegisterTime = stat.RegisterTime;
        MMR = stat.MMR;
        CompetitionCnt = stat.CompetitionCnt;
        MvpCnt = stat.MvpCnt;
        ChessPlayerSkin = stat.ChessPlayerSkin;
        followCount = stat.FollowCount;
        fansCount = stat.FansCount;
        seasonInfo = stat.SeasonInfo;
        unSeasonData = stat.UnSeasonData ?? new CSDTRankSeasonData();
    }

    /// <summary>Queues a refresh of the status, and says whether it did.</summary>
    /// <param name="bUpdate">Not more often than <see cref="StatusInfoUpdateInterval"/>.</param>
    public bool CheckUpdateStatus(bool bUpdate) =>
        Refresh(bUpdate, ref _nextStatusUpdate, StatusInfoUpdateInterval, PlayerInfoManager.Instance.ReqPlayerStatusInfo);

    /// <summary>Queues a refresh of name, looks and rating, and says whether it did.</summary>
    /// <param name="bUpdate">Not more often than <see cref="BaseInfoUpdateInterval"/>.</param>
    public bool CheckUpdateBaseInfo(bool bUpdate) =>
        Refresh(bUpdate, ref _nextBaseInfoUpdate, BaseInfoUpdateInterval, PlayerInfoManager.Instance.ReqPlayerBaseInfo);

    private static GoodsData? ShownGoods(uint id, string slot)
    {
        var goods = GoodsData.GetGoodsData(id);
        if (goods == null)
        {
            Log.Error($"Script.Data.GoodsData.Create({slot}) is null   |{id}");
        }

        return goods;
    }

    // The cooldown belongs to the record: after another login, a new record knows nothing of the player yet.
    private bool Refresh(bool hasCooldown, ref double nextTime, float seconds, Action<string> queue)
    {
        if (UserId == Local.UserId || (hasCooldown && Time.Real < nextTime))
        {
            return false;
        }

        if (hasCooldown)
        {
            nextTime = Time.Real + seconds;
        }

        queue(UserId);
        return true;
    }
}
