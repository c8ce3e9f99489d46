/*
 * Derives everything the corner shows from the player's, the team's and the search's state in one
 * Refresh, which runs on enabling and on each event subscribed to there. Clicks change nothing on
 * screen directly: they send requests or show tips, and the display follows when those events
 * arrive. Play and room creation each pass through a chain of checks whose order decides which
 * answer the player gets.
 */
namespace Vexmoor.Client;

/// <summary>The hall's corner for playing: the Play button and what it says and does alone and in a team, and the way to a room.</summary>
public sealed class CityStartChessBtn : Component
{
    public SceneObject PlayButton = null!;
    public Text TextName = null!;
    public Text TextCandyComment = null!;
    public SceneObject CityFirstWin = null!;
    public CityMatchingTimer CityMatchingTimer = null!;
    public CanvasGroup CityCreateRoomBtn = null!;
    public CityModeSelector CityMode = null!;
    public CityMeleeTask ModeTaskButton = null!;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    private static TeamManager Teams => TeamManager.Instance;

    private static TeamInfoData Team => Teams.TeamInfo;

    /// <summary>
    /// False for a captain and for a player without a team, so both take the starter's path below.
    /// </summary>
    private static bool IsMember => Team.IsValid && !Team.GetSelfIsCaptain();

    public void Refresh()
    {
        bool isMatching = Self.MatchingInfo.IsMatching;
        PlayButton.SetActive(!isMatching);
        CityMatchingTimer.SceneObject.SetActive(isMatching);
        // A member whose match still waits also reads the start label, because the click then
        // returns to that match instead of switching readiness.
        bool isToStart = !IsMember || MatchEntry.IsAwaited;
        TextName.Key = isToStart ? "Hall_StartChess" : Team.IsReady(Self.UserId) ? "Hall_ReadyCancel" : "Hall_Ready";
        CityFirstWin.SetActive(!isMatching && !Self.PlayerInfo.IsDailyFirstWin);
        TextCandyComment.SetKey("HallCandy_Comment",
            NumberText.Exact(Self.playerProperty.GetProperty(PropertyType.PROPERTY_WEEKCANDYCOUNT)),
            NumberText.Exact(Self.playerProperty.GetProperty(PropertyType.PROPERTY_MAXWEEKCANDYCOUNT)));
        // Gray is only a look here: ShowCreateRoom still handles the click and tells why it is
        // refused.
        CityCreateRoomBtn.Gray = isMatching || !Teams.CheckModeLvUnlock(PVPMODE.CUSTOM);
        ModeTaskButton.Refresh();
        // Also closes the list of modes if a search or a team has begun.
        CityMode.Refresh();
    }

    /// <summary>A member of a team only says whether they are ready; the captain starts for all.</summary>
    public void OnButtonClick()
    {
        // The order matters, as TryReturn acts: it logs in to a waiting match and ends the click.
        // The round limit is therefore asked only when no match waits, and a click just after a
        // change of the search does nothing at all.
        if (Self.MatchingInfo.HasJustChanged || MatchEntry.TryReturn() || Self.CheckGameRoundLimit(true))
        {
            return;
        }

        if (IsMember)
        {
            Teams.SwitchReady();
        }
        else if (!Team.IsAllReady)
        {
            // A player without a team passes this check too, so IsAllReady has to be true for them
            // or they could not start alone.
            UIPopupTips.ShowLocalized("Team_7");
        }
        else if (!Self.MatchingInfo.IsMatching)
        {
            OnClickStartChessBtn(Teams.CurrentMode);
        }
    }

    public void ShowCreateRoom()
    {
        if (Self.CheckGameRoundLimit(true))
        {
            return;
        }

        if (Self.MatchingInfo.IsMatching)
        {
            UIPopupTips.ShowLocalized("Mode_Tips_7");
        }
        else if (!Teams.CheckModeLvUnlock(PVPMODE.CUSTOM, out int level))
        {
            UIPopupTips.Show(Localization.GetText("Mode_Tips_6", level));
        }
        else if (!Team.IsValid)
        {
            Teams.ReqCreateTeam(PVPMODE.CUSTOM);
        }
        else if (IsMember)
        {
            // A member cannot take the team along, so they are asked to leave it first.
            UIPopupDialog.Open2(Localization.GetText("Region_Notice"), Localization.GetText("Create_Room_Tips_Content_0"),
                Localization.GetText("Common_Ok"), Localization.GetText("Common_Cancel"), LeaveForOwnRoom);
        }
        else if (Team.MemberIds.Count < 2)
        {
            // A captain with nobody else in the team moves no one, so no confirmation is needed.
            Teams.ReqSwitchMode();
        }
        else if (Teams.IsWithinReach())
        {
            // All go along, and the server knows no way back.
            UIPopupDialog.Open2(Localization.GetText("Region_Notice"), Localization.GetText("Team_IntoRoom"),
                Localization.GetText("Common_Ok"), Localization.GetText("Common_Cancel"), UIPopupDialog.IfConfirmed(Teams.ReqSwitchMode));
        }
    }

    public void ShowFirstWinTips() =>
        UIPopupTipsExt.ShowItem(
            CityFirstWin, "", Localization.GetText("Hall_FirstWinTips", Self.PlayerInfo.ServerRefreshLocalTime), eTipsPos.Above);

    protected override void OnEnable()
    {
        Teams.RefreshTeamStatus += Refresh;
        Self.playerProperty.OnIPropertyChange += OnPropertyChanged;
        Self.MatchingInfo.MatchStateChangeDlg += OnMatchingChanged;
        Self.NtfMeleeDlg += OnMeleeProgress;
        ShareMgr.Instance.ShareDataChgDlg += Refresh;
        // Catches up with whatever changed while the component was disabled and not subscribed.
        Refresh();
    }

    protected override void OnDisable()
    {
        // Mirrors OnEnable line for line. A handler left behind would run Refresh on a disabled
        // component, and twice per event after the next enabling.
        Teams.RefreshTeamStatus -= Refresh;
        Self.playerProperty.OnIPropertyChange -= OnPropertyChanged;
        Self.MatchingInfo.MatchStateChangeDlg -= OnMatchingChanged;
        Self.NtfMeleeDlg -= OnMeleeProgress;
        ShareMgr.Instance.ShareDataChgDlg -= Refresh;
    }

    private static void OnClickStartChessBtn(PVPMODE mode)
    {
        // The season is checked before the opening hours, so a mode that fails both gets the
        // season's tip.
        if (Teams.NeedsSeason(mode))
        {
            UIPopupTips.Show(Localization.GetText("Mode_Tips_3", TeamManager.ModeName(mode)));
            Teams.UpdateCurrentMode();
        }
        else if (Teams.CheckModeIsOpen(mode))
        {
            HallState.Instance.ReqPvpMatch(mode);
        }
        else
        {
            UIPopupTips.ShowLocalized("Mode_Tips_5");
        }
    }

    private static void LeaveForOwnRoom(ButtonType button)
    {
        if (button == ButtonType.Button1)
        {
            // The room is requested only from the callback of leaving, not right after the
            // request, when the player would still be in the old team.
            Teams.ReqLeaveTeam(() =>
            {
                Teams.CreateTeams(0, PVPMODE.VEXMOOR);
                Teams.ReqCreateTeam(PVPMODE.CUSTOM);
            });
        }
    }

    /// <summary>
    /// These adapters drop the event's arguments, since Refresh reads the state afresh. Being named
    /// methods, they can be unsubscribed again.
    /// </summary>
    private void OnPropertyChanged(int property, long old, long value) => Refresh();

    private void OnMatchingChanged(bool isMatching) => Refresh();

    private void OnMeleeProgress(int progress) => Refresh();
}
