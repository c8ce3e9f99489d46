/*
 * Shows a player's cups and details with buttons to chat and follow. InitUI hands the player to a
 * monitor, and everything is drawn anew in Refresh, whether the monitor, the friend data, a
 * property or a login calls for it. The last three are listened to only while the page is enabled.
 */
namespace Vexmoor.Client;

/// <summary>The first page of a profile: who the player is, the cups, and what can be done with another player.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallPlayerDetails", true)]
public sealed class UIHallPlayerDetails : UIAttach
{
    public UIMainPlayerCupLevel UIMainPlayerCupLevel = null!;
    public UIMainPlayerDetails UIMainPlayerDetails = null!;
    public SceneObject btnChat = null!;
    public SceneObject btnFllows = null!;
    public SceneObject btnIsFllows = null!;
    public SceneObject btnUnFllows = null!;

    private readonly PlayerInfoMonitor _player = new();

    public override uint param => AttachTab.PlayerDetails;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    public override void InitUI(object? arg)
    {
        // An argument that is no PlayerInfo keeps the present player, so the page can be drawn
        // again without naming one.
        _player.Info = arg as PlayerInfo ?? _player.Info;
        Refresh();
    }

    /// <summary>
    /// Needs a player in the monitor, so InitUI must have run with one before the button can be
    /// used.
    /// </summary>
    public void OnFollowClick() => FriendsDataMgr.Instance.OnFollowOrUnfollow(_player.Info!.UserId);

    public void OnChatClick() => PlayerLinks.OpenChat(_player.Info!.UserId);

    protected override void OnAwake() => _player.Callback = _ => Refresh();

    protected override void OnDestroy() => _player.Info = null;

    protected override void OnEnable()
    {
        // Each subscription here has its counterpart in OnDisable; one added on one side only
        // would pile up or linger as the page is switched on and off.
        FriendsDataMgr.Instance.OnFriendDataChange += Refresh;
        Self.playerProperty.OnIPropertyChange += OnPropertyChange;
        Self.LoginCallback += OnLogin;
    }

    protected override void OnDisable()
    {
        FriendsDataMgr.Instance.OnFriendDataChange -= Refresh;
        Self.playerProperty.OnIPropertyChange -= OnPropertyChange;
        Self.LoginCallback -= OnLogin;
    }

    private void OnLogin(CSRspLogin? login) => Refresh();

    private void OnPropertyChange(int property, long before, long after)
    {
        // Only a rename and a new number of fans show on this page; other properties, which may
        // change often, cause no redraw.
        if (property is PropertyType.PROPERTY_SETNAMECOUNT or PropertyType.PROPERTY_FANSCOUNT)
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        // An event can come before InitUI has set a player.
        if (_player.Info is not { } shown)
        {
            return;
        }

        PlayerInfo player = UIHallMainPlayer.Newest(shown);
        // Newest returns the current record for the local player's id, so this holds even if the
        // page was opened with a record from before the last login.
        bool isSelf = player == Self.PlayerInfo;
        bool isMutual = FriendsDataMgr.Instance.CheckFriendStatuByIdByType(player.UserId, FRIENDTYPE.FOLLOW_EACH_OTHER);
        // Following each other includes following, so both relations count. For another player
        // exactly one of the three follow buttons below is therefore visible; for the local player
        // none is.
        bool isFollowed = isMutual || FriendsDataMgr.Instance.CheckFriendStatuByIdByType(player.UserId, FRIENDTYPE.FOLLOW);
        UIMainPlayerCupLevel.InitUI(player, isSelf);
        UIMainPlayerDetails.InitUI(player, isSelf);
        btnChat.SetActive(!isSelf);
        btnFllows.SetActive(!isSelf && !isFollowed);
        btnIsFllows.SetActive(!isSelf && isFollowed && !isMutual);
        btnUnFllows.SetActive(!isSelf && isMutual);
    }
}
