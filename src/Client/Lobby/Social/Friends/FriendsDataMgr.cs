namespace Vexmoor.Client;

/// <summary>
/// Whom the player follows, is followed by and has blocked. The players themselves are in <see cref="PlayerInfoManager"/>.
/// </summary>
public sealed partial class FriendsDataMgr : AccountManager<FriendsDataMgr>
{
    private readonly IdList _mutual = new();
    private readonly IdList _follows = new();
    private readonly IdList _fans = new();
    private readonly IdList _blocked = new();
    private readonly HashSet<string> _newFans = [];
    private readonly HashSet<string> _newMutual = [];

    public event Action? OnFriendDataChange;

    /// <summary>Whether any tab of the friends window has a red point.</summary>
    public bool HasNews => _newFans.Count + _newMutual.Count > 0;

    private static CommonInfo Limits => CfgDataMgr.Instance.CommonCfgInfo;

    public override void Initialize()
    {
        base.Initialize();
        RedPoints.Register(AttachTab.EachFllowsFriend, () => CheckHasNewId(FRIENDTYPE.FOLLOW_EACH_OTHER));
        RedPoints.Register(AttachTab.FansFriend, () => CheckHasNewId(FRIENDTYPE.FANS));
        PlatformBridge.Instance.phoneCallback += OnPhoneCallback;
        Scheduler.Instance.AddLoopTask(SendNextContacts);
    }

    public override void Uninitialize()
    {
        Scheduler.Instance.RemoveTask(SendNextContacts);
        PlatformBridge.Instance.phoneCallback -= OnPhoneCallback;
        base.Uninitialize();
    }

    // The lists follow every login, and only ever add: what was lost while the line was down must go here.
    public override void OnLogin(CSRspLogin login)
    {
        ClearLists();

        // Who has no followers may get no list, which would tell who has left.
        if (login.Extra.FansCount == 0)
        {
            _newFans.Clear();
            _newMutual.Clear();
        }

        NotifyChange();
    }

    public override void Clear()
    {
        ClearLists();
        _newFans.Clear();
        _newMutual.Clear();
        ClearContacts();
    }

    public bool CheckFriendStatuByIdByType(string? id, FRIENDTYPE type) => ListOf(type).Contains(id);

    /// <summary>The live list, in the order in which the ids came.</summary>
    public IReadOnlyList<string> GetFriendIdsByType(FRIENDTYPE type) => ListOf(type).Ids;

    public bool HasFriends(FRIENDTYPE tp) => ListOf(tp).Count > 0;

    public int GetFriendsOnlineCnt(FRIENDTYPE tp, out int allCount)
    {
        IReadOnlyList<string> ids = ListOf(tp).Ids;
        allCount = ids.Count;
        int online = 0;
        for (int i = 0; i < ids.Count; i++)
        {
            online += Refresh(ids[i]) is { Status: not PLAYERSTATUS.PLAYERSTATUS_OFFLINE } ? 1 : 0;
        }

        return online;
    }

    /// <summary>Those in the hall first, then those in a match, each by rating. None for the fans, of whom only some are held.</summary>
    public List<string>? GetSortedFriendIdsByType(FRIENDTYPE tp) => tp == FRIENDTYPE.FANS
        ? null
        : [.. ListOf(tp).Ids.OrderByDescending(id => PlayerInfoManager.Instance.GetPlayerInfo(id)?.StatusSortValue)];

    public bool CheckNewIdByType(string id, FRIENDTYPE type) => MarksOf(type)?.Contains(id) == true;

    public bool CheckHasNewId(FRIENDTYPE type) => MarksOf(type)?.Count > 0;

    /// <summary>The player has seen that page of the friends window.</summary>
    public void ClearNewTabByTab(uint tab)
    {
        if (tab is AttachTab.EachFllowsFriend or AttachTab.FansFriend)
        {
            (tab == AttachTab.FansFriend ? _newFans : _newMutual).Clear();
        }
    }

    /// <summary>Refreshes the players of one page of a list, and moves <paramref name="index"/> on, round the list.</summary>
    /// <param name="rootAllCount">The size of a page.</param>
    /// <param name="upOrDown">True moves forward.</param>
    public void CalcUpdatePlayerStateByTypeByIndexByCount(FRIENDTYPE type, int rootAllCount, ref int index, bool upOrDown)
    {
        IReadOnlyList<string> ids = ListOf(type).Ids;
        if (rootAllCount <= 0 || ids.Count == 0)
        {
            return;
        }

        int pages = (ids.Count + rootAllCount - 1) / rootAllCount;
        int page = index < pages ? index : 0;
        foreach (string id in ids.Skip(page * rootAllCount).Take(rootAllCount))
        {
            Refresh(id);
        }

        index = (page + (upOrDown ? 1 : pages - 1)) % pages;
    }

    /// <summary>The picture of a follow button.</summary>
    public Sprite? GetFriendIconNameById(string id, bool isSettlement)
    {
        (string inResult, string elsewhere) = _mutual.Contains(id) ? ("jiesuan-hufen_01", "huxiangguanzhu_01")
            : _follows.Contains(id) ? ("jiesuan-guanzhu_01", "yiguanzhu_0101")
            : ("jiesuan-tianjia_01", "guanzhu_03");
        return UIAtlasManager.Instance.LoadSprite(isSettlement ? inResult : elsewhere);
    }

    /// <param name="bAdd">Strangers get the picture that offers to follow them.</param>
    public Sprite? GetRelationSprite(string userId, bool bAdd) =>
        userId == SelfPlayerInfo.Instance.UserId ? null
        : _mutual.Contains(userId) ? UIAtlasManager.Instance.LoadSprite("team_relation_0")
        : _follows.Contains(userId) ? UIAtlasManager.Instance.LoadSprite("team_relation_1")
        : bAdd || _fans.Contains(userId) ? UIAtlasManager.Instance.LoadSprite("team_relation_2")
        : null;

    /// <summary>Who may see the player's past matches.</summary>
    public void ReqHistoryPvpShowPermission(HISTORYPVPSHOWPERMISSION type) => HallRequest.Send(
        new(CSMsgID.REQ_SET_HITORY_PVP_SHOW_PERMISSION) { Req = { HistoryPvpShowPermission = new() { Permission = type } } },
        answer =>
        {
            if (answer.HistoryPvpShowPermission is { } stored)
            {
                SelfPlayerInfo.Instance.PlayerInfo.permission.ShowPvpHistory = stored.Permission;
            }
        },
        NotifyOfAnswer, HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);

    /// <summary>The player's record, with status and profile asked for if they are due.</summary>
    private static PlayerInfo? Refresh(string id)
    {
        PlayerInfo? player = PlayerInfoManager.Instance.GetPlayerInfo(id);
        player?.CheckUpdateStatus(true);
        player?.CheckUpdateBaseInfo(true);
        return player;
    }

    private IdList ListOf(FRIENDTYPE type) => type switch
    {
        FRIENDTYPE.FOLLOW_EACH_OTHER => _mutual,
        FRIENDTYPE.FOLLOW => _follows,
        FRIENDTYPE.FANS => _fans,
        _ => _blocked,
    };

    private HashSet<string>? MarksOf(FRIENDTYPE type) => type switch
    {
        FRIENDTYPE.FOLLOW_EACH_OTHER => _newMutual,
        FRIENDTYPE.FANS => _newFans,
        _ => null,
    };

    private void ClearLists() => Array.ForEach([_mutual, _follows, _fans, _blocked], list => list.Clear());

    private void NotifyChange() => Guarded.Call(OnFriendDataChange);

    private void NotifyOfAnswer(CSTcpMsg? answer)
    {
        HallRequest.TellRefusal(answer);
        NotifyChange();
    }
}
