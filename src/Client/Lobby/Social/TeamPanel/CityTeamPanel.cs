/*
 * Adds a team tab to the follow list and sizes the panel to the rows of the chosen tab. Every
 * change of tab or fold goes through RefreshUI of the base class, which settles the width and then
 * calls ShowContent here. That fills one list, hides the other and fits the height. TeamManager
 * can switch the tab too, through an event that is held while the panel is enabled.
 */
namespace Vexmoor.Client;

/// <summary>The hall's panel of people: those whom the player follows on one tab, the team on the other.</summary>
public sealed class CityTeamPanel : FollowPanel
{
    private const int MostRowsShown = 4;
    private const float EmptyHeight = 184;

    public TabButtonGroup OptsTab = null!;
    public ScrollViewFiller Members = null!;
    public SceneObject BtnQuit = null!;
    public SceneObject BtnChatInvited = null!;
    public Text TxtSkip = null!;

    public eMainTeamShowType ShowType { get; private set; }

    /// <summary>
    /// Being in a team is enough to let the panel unfold, even for a player who follows nobody.
    /// </summary>
    protected override bool HasRows => base.HasRows || Teams.IsInTeam();

    private static TeamInfoData Team => Teams.TeamInfo;

    public void OnTab(int idx) => SwitchShowTab((eMainTeamShowType)idx, IsFolded);

    public void SwitchShowTab(eMainTeamShowType tp, bool bFold)
    {
        ShowType = tp;
        // A wish and no more: RefreshUI folds the panel again if there are no rows.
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
        // The team cannot be left while a match is being sought, so the player gets a tip instead
        // of the question.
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
        // An empty id adds one row for a free place, however many are free: 2 members of 4 make
        // three rows, 4 of 4 make four. Null hides the list.
        Fill(Members, !showsMembers ? null : Team.MemberIds.Count < Teams.MaxTeamMember ? [.. Team.MemberIds, ""] : [.. Team.MemberIds]);
        if (showsTeam)
        {
            // Both lists share the panel, so the follows are emptied here, while on the other tab
            // the members get null above.
            Fill(Follows, null);
            GoAllEmpty.SetActive(!showsMembers);
            TxtEmpty.Key = "Team_11_1";
            TxtCnt.SceneObject.SetActive(showsMembers);
            TxtCnt.SetKey("Team_Fill", Team.MemberIds.Count, Teams.MaxTeamMember);
        }
        else
        {
            base.ShowContent();
        }

        TxtSkip.Key = FollowsAnybody ? "Team_13" : "Friend_Tab_Find";
        FitHeightTo(showsTeam ? Members : Follows);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Chosen anew each time the panel is enabled, so a tab picked earlier does not outlast a
        // disable.
        ShowType = Team.IsValid ? eMainTeamShowType.Team : eMainTeamShowType.Friends;
        Teams.TeamShowSwitchDlg += SwitchShowTab;
    }

    protected override void OnDisable()
    {
        Teams.TeamShowSwitchDlg -= SwitchShowTab;
        base.OnDisable();
    }

    private void FitHeightTo(ScrollViewFiller list)
    {
        // Further rows are reached by scrolling. A list without items counts as 0 and gets the
        // fixed empty height.
        int rows = Math.Min(list.ItemsParams?.Count ?? 0, MostRowsShown);
        // The list is stretched inside the panel, so its size delta is negative by the space
        // around it. A delta of -60 and two rows of 80 with a space of 8 give 60 + 2 * 88 = 236.
        float headAndFoot = -list.RectTransform.SizeDelta.Y;
        float height = rows == 0 ? EmptyHeight : headAndFoot + rows * (list.CellSize + list.CellSpace);
        RectTransform.SizeDelta = RectTransform.SizeDelta with { Y = height };
        // The list was filled before the panel had its new height, so its rows are laid out once
        // more.
        list.RefreshItems();
    }
}
