/*
 * Lists the last matches of a player whose permission allows it. InitUI settles that question, has
 * PvpStatusManager load the matches and draws what is there already; OnPvpDataDlg brings a redraw
 * when the data change. The matches lie in that shared manager, not in this page, so the page
 * clears them when it is destroyed.
 */
namespace Vexmoor.Client;

/// <summary>A profile's last matches, as far as its player lets them be seen.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallPlayerCombatSettlement", true)]
public sealed class UIHallPlayerCombatSettlement : UIAttach
{
    public ScrollViewFiller ScrollView = null!;
    public SceneObject goNothing = null!;
    public Text textNothingDes = null!;
    public SceneObject picDes = null!;

    private bool _isOwn;
    private bool _showsHistory;

    public override uint param => AttachTab.PlayerCombatSettlement;

    private static PvpStatusManager Matches => PvpStatusManager.Instance;

    public override void InitUI(object? arg)
    {
        // With any other argument the page keeps what it showed before.
        if (arg is not PlayerInfo player)
        {
            return;
        }

        _isOwn = player.UserId == SelfPlayerInfo.Instance.UserId;
        // The local player sees the own history whatever the permission. For others, "all" opens
        // it, "fans" opens it only if both follow each other, and any other value keeps it shut.
        _showsHistory = _isOwn || player.permission.ShowPvpHistory switch
        {
            HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_ALL => true,
            HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_FANS =>
                FriendsDataMgr.Instance.CheckFriendStatuByIdByType(player.UserId, FRIENDTYPE.FOLLOW_EACH_OTHER),
            _ => false,
        };
        if (_showsHistory)
        {
            Matches.LoadPvpCombatSettlement(UIHallMainPlayer.Newest(player));
        }

        // The server tells friends alone where these matches are, and the profile may be older than the friendship.
        if (_showsHistory && !_isOwn
            && player is { historyPvp.Count: 0, permission.ShowPvpHistory: HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_FANS })
        {
            // The matches are loaded a second time from the new profile, in OnNewProfile.
            PlayerInfoManager.Instance.RequestPlayerDetailInfo(player.UserId, OnNewProfile);
        }

        UpdateItem();
    }

    protected override void OnAwake() => Matches.OnPvpDataDlg += UpdateItem;

    protected override void OnDestroy()
    {
        Matches.OnPvpDataDlg -= UpdateItem;
        Matches.ClearHistoryPvp();
    }

    private void OnNewProfile(PlayerInfo player)
    {
        // The answer may arrive after the page is gone; loading then would refill the history that
        // OnDestroy has cleared.
        if (IsAlive)
        {
            Matches.LoadPvpCombatSettlement(player);
        }
    }

    private void UpdateItem()
    {
        // A hidden history gives an empty list even if the manager holds matches, so the
        // permission also governs redraws that its event sets off.
        List<PvpCombatSettlement> matches = _showsHistory ? Matches.GetHistoryPvpData() : [];
        ScrollView.ItemsParams = matches;
        ScrollView.RefreshItems();
        picDes.SetActive(matches.Count > 0);
        goNothing.SetActive(matches.Count == 0);
        // An empty list has three explanations: the history is hidden, the local player has no
        // matches, or the other player has none.
        textNothingDes.Key = !_showsHistory ? "MainPlayer_14" : _isOwn ? "MainPlayer_17" : "MainPlayer_21";
    }
}
