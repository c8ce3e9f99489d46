namespace Vexmoor.Client;

/// <summary>The invitations that wait, a tab for each inviter. It goes with the last of them.</summary>
[ResourceConfig("UI/Prefabs/Hall/Team/UIPopupTeamInvites")]
public sealed class UIPopupTeamInvites : UIMenu<UIPopupTeamInvites>
{
    public Toggle RejectedTog = null!;
    public SceneObject Inviters = null!;
    public Text TxtCount = null!;
    public UITeamInviteItem TeamInviteItem = null!;
    public UIHeadBoxItem HeadItem = null!;
    public Text TextPlayerName = null!;
    public Text TextComment = null!;
    public Image BadgeIcon = null!;
    public Image ModeIcon = null!;
    public Text TextModeTips = null!;
    public SceneObject Answers = null!;

    private TeamInviteData? _chosen;

    private static TeamManager Teams => TeamManager.Instance;

    private ViewList<UITeamInviteItem> Tabs => field ??= new(TeamInviteItem);

    public static void OpenUI() => ShowWith(popup => popup.RefreshTabItems());

    public void OnItemClick(PlayerInfo inviter, TeamInviteData invite)
    {
        if (_chosen?.InviteUserId != invite.InviteUserId)
        {
            RejectedTog.Value = false;
        }

        _chosen = invite;
        Tabs.ForEach(tab => tab.IsChosen = tab.Data == invite);
        HeadItem.InitUI(inviter);
        TextPlayerName.Value = inviter.UserName;
        PlayerCell.ShowCup(inviter, BadgeIcon, TextComment);
        ModeIcon.Sprite = CityModeSelector.IconOf(invite.Mode);
        TextModeTips.Value = TeamManager.ModeName(invite.Mode);
    }

    public void OnRejectedClick() => Dismiss(isRejected: true);

    public void OnOverlookClick() => Dismiss(isRejected: false);

    /// <summary>The popup stays until the team has taken the player.</summary>
    public void OnAcceptClick()
    {
        if (_chosen != null && !SelfPlayerInfo.Instance.CheckGameRoundLimit(true) && !Teams.CommonJoinTeam(_chosen.TeamId))
        {
            Close();
        }
    }

    protected override void OnInitialize() => Teams.InviteDataChangeDlg += RefreshTabItems;

    protected override void OnUninitialize() => Teams.InviteDataChangeDlg -= RefreshTabItems;

    private void RefreshTabItems()
    {
        IReadOnlyList<TeamInviteData> invites = Teams.InviteDatas;
        if (invites.Count == 0)
        {
            Close();
            return;
        }

        // Behind the profiles of many friends an inviter would stay nameless for as long as the invitation holds.
        PlayerInfoManager.Instance.HurryProfiles();
        Tabs.ForEach(tab => tab.IsChosen = false);
        Tabs.Show(invites, (tab, invite) => tab.SetItemInfo(invite, OnItemClick));

        // A newer one waits behind its tab, as the player may be about to answer this one, which may have been sent again meanwhile.
        int chosen = invites.ToList().FindIndex(invite => invite with { InviteTime = _chosen?.InviteTime } == _chosen);
        if (chosen < 0)
        {
            // The next one takes the place of one that is gone. The buttons rest again, or a second press would answer it.
            chosen = 0;
            Answers.Replay();
        }

        Tabs[chosen].OnBtnClick();
        TxtCount.Value = invites.Count.ToCachedString();
        Inviters.SetActive(invites.Count > 1);
    }

    private void Dismiss(bool isRejected)
    {
        if (_chosen != null)
        {
            Teams.DeleteInviteData(_chosen.InviteUserId, isRejected, RejectedTog.Value);
        }
    }

    // A tab that has never been active is not told when it is destroyed.
    protected override void OnInvisable() => Tabs.ForEach(tab => tab.Forget());
}
