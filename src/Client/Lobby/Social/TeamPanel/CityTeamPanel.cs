namespace Vexmoor.Client;

/// <summary>The hall's panel of people: those whom the player follows on one tab, the team on the other.</summary>
public sealed class CityTeamPanel : FollowPanel
{
    private const double CaptainSeconds = 5;

    public TabButtonGroup OptsTab = null!;
    public ScrollViewFiller Members = null!;
    public SceneObject BtnQuit = null!;
    public SceneObject BtnChatInvited = null!;

    private double? _captainAskedAt;

    public eMainTeamShowType ShowType { get; private set; }

    protected override bool HasRows => base.HasRows || Teams.IsInTeam();

    private static TeamInfoData Team => Teams.TeamInfo;

    public void OnTab(int idx) => SwitchShowTab((eMainTeamShowType)idx, IsFolded);

    public void SwitchShowTab(eMainTeamShowType tp, bool bFold)
    {
        ShowType = tp;
        IsFolded = bFold;
        RefreshUI();
    }

    /// <summary>Leads to where members come from: the follows, or else the search for players.</summary>
    public override void OnClickSkip()
    {
        if (ShowType == eMainTeamShowType.Team && FollowsAnybody)
        {
            SwitchShowTab(eMainTeamShowType.Friends, bFold: false);
        }
        else
        {
            base.OnClickSkip();
        }
    }

    public void OnClickQuitTeam()
    {
        if (Teams.IsMatching())
        {
            UIPopupTips.ShowLocalized("Team_19", negativeFeedbackAudio: true);
            return;
        }

        UIPopupDialog.Open2(Localization.GetText("Team_15"), Localization.GetText("Team_16"), Localization.GetText("Team_Leave"),
            Localization.GetText("Common_Cancel"), UIPopupDialog.IfConfirmed(() => Teams.ReqLeaveTeam()));
    }

    public void OnClickSendChatInvite() => UIPopupWorldInvite.ShowPopup();

    protected override void ShowContent()
    {
        bool showsTeam = ShowType == eMainTeamShowType.Team, showsMembers = showsTeam && Team.IsValid;
        OptsTab.CurIndex = (int)ShowType;
        BtnQuit.SetActive(showsMembers);
        BtnChatInvited.SetActive(showsMembers && !IsFolded && Team.GetSelfIsCaptain());
        Fill(Members, !showsMembers ? null : Team.MemberIds.Count < Teams.MaxTeamMember ? [.. Team.MemberIds, ""] : [.. Team.MemberIds]);
        if (!showsTeam)
        {
            base.ShowContent();
            return;
        }

        Fill(Follows, null);
        GoAllEmpty.SetActive(!showsMembers);
        TxtEmpty.Key = "Team_11_1";
        TxtCnt.SceneObject.SetActive(showsMembers);
        TxtCnt.SetKey("Team_Fill", Team.MemberIds.Count, Teams.MaxTeamMember);
    }

    // A member waits for a captain who is away or still playing.
    protected override void Poll()
    {
        base.Poll();
        if (ShowType != eMainTeamShowType.Team || !Team.IsValid || Team.GetSelfIsCaptain() || Time.Real - _captainAskedAt < CaptainSeconds)
        {
            return;
        }

        if (_captainAskedAt == null || TeamInfoData.RecordOf(Team.CaptainId ?? "") is { CanInvite: false })
        {
            _captainAskedAt = Time.Real;
            PlayerInfoManager.Instance.ReqPlayerStatusInfo(Team.CaptainId);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowType = Team.IsValid ? eMainTeamShowType.Team : eMainTeamShowType.Friends;
        Teams.TeamShowSwitchDlg += SwitchShowTab;
    }

    protected override void OnDisable()
    {
        Teams.TeamShowSwitchDlg -= SwitchShowTab;
        base.OnDisable();
    }
}
