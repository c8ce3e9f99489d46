/*
 * Hosts the custom room window and passes news from the team, player and chat managers on to its
 * panels. It listens from OnInitialize to OnUninitialize, redraws the seats on each change while
 * there is a room, and checks every frame whether the player is still in one. Leaving by choice
 * ends in that same check: the request goes out first, and the window goes once the room is gone.
 */
namespace Vexmoor.Client;

/// <summary>
/// A custom room: its seats, the follow list to invite from, and its chat. It closes by itself once the player is in no room.
/// </summary>
[ResourceConfig("UI/Prefabs/Hall/CreateRoom/UICreateRoom")]
public sealed class UICreateRoom : UIMenu<UICreateRoom>, ILateUpdate
{
    private const float PanelGap = 40;

    public CityCreateRoomTeamPanle CityTeamPanle = null!;
    public CityCreateRoomFollowPanle CityFollowPanle = null!;
    public UICreateRoomLastTeamChat LastTeamChat = null!;

    private static TeamManager Teams => TeamManager.Instance;

    /// <summary>Between a lost connection and the way back the player is in no room for a moment.</summary>
    private static bool IsOnTheWay => !HallRequest.IsOnline || HallRequest.IsAwaited(CSMsgID.REQ_JOIN_TEAM);

    public static void OpenUI(object? arg = null) => HallCreateRoomState.Enter(arg);

    /// <summary>
    /// Inside a room this does no more than ask. After a yes the leave request is sent, and
    /// LateUpdate closes the window when the team data no longer holds a room.
    /// </summary>
    public void OnClose()
    {
        if (!Teams.IsInRoom)
        {
            Leave();
            return;
        }

        UIPopupDialog.OpenYesNo(Localization.GetText("Create_Room_Tips_14"), Localization.GetText("Create_Room_Tips_Content_5"),
            UIPopupDialog.IfConfirmed(() => Teams.ReqLeaveTeam()));
    }

    public void LateUpdate()
    {
        // Without the second condition a short loss of connection would throw the player out of
        // the window before the room could be joined again.
        if (!Teams.IsInRoom && !IsOnTheWay)
        {
            Leave();
            return;
        }

        RectTransform seats = CityTeamPanle.RectTransform;
        // Read each frame because the follow list changes width while it folds: at 420 wide the
        // seats begin at 460, at 124 they begin at 164.
        seats.OffsetMin = seats.OffsetMin with { X = CityFollowPanle.RectTransform.Size.X + PanelGap };
    }

    protected override void OnInitialize()
    {
        // These managers are shared, so OnUninitialize has to remove the same three handlers, or
        // they would go on calling into a closed window.
        Teams.RefreshTeamStatus += RefreshTeamData;
        PlayerInfoManager.Instance.OnPlayerStatusChange += RefreshTeamData;
        ChatMgr.Instance.TeamChatMsgDlg += OnNewTeamMsg;
    }

    protected override void OnVisable() => RefreshTeamData();

    protected override void OnUninitialize()
    {
        Teams.RefreshTeamStatus -= RefreshTeamData;
        PlayerInfoManager.Instance.OnPlayerStatusChange -= RefreshTeamData;
        ChatMgr.Instance.TeamChatMsgDlg -= OnNewTeamMsg;
        // These may have been opened from the room and would otherwise stay on the screen after
        // it.
        UICreateRoomFindPopup.DestroyInstance();
        UIPopupWorldInvite.DestroyInstance();
        UIPopupPlayerMenu.Hide();
        UIPopupDialog.DestroyInstance();
    }

    private static void Leave()
    {
        Teams.UpdateCurrentMode();
        HallState.GoBack();
    }

    private void OnNewTeamMsg(ChatMsgData line)
    {
        LastTeamChat.OnNewTeamMsg(line);
        CityTeamPanle.Seats.ForEach(seat => seat.OnNewTeamMsg(line));
    }

    private void RefreshTeamData()
    {
        // Once the room is gone the seats keep their last state until LateUpdate leaves.
        if (Teams.IsInRoom)
        {
            CityTeamPanle.Refresh();
        }
    }
}
