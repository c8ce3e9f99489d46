/*
 * Draws a room's seats as a grid with the room number, and handles the buttons that get the match
 * going. Refresh works from the shared team data: first the ready count and the buttons, then a
 * seat for each slot. The click handlers check that same data again when pressed, and send their
 * requests through TeamManager or HallState.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The seats of a room, its number, and the buttons that fill and start it.</summary>
public sealed class CityCreateRoomTeamPanle : Component
{
    private const int Columns = 4;
    private const float SeatGap = 12;
    private const float CopiedSeconds = 2;
    private const float LoneTipSeconds = 3;

    public UICreateRoomItem PnlPlayerItem = null!;
    public ButtonView BtnStartChess = null!;
    public Text TxtStartCount = null!;
    public Text TxtRoomId = null!;
    public SceneObject GoCopy = null!;
    public SceneObject BtnAddAi = null!;
    public SceneObject BtnInvite = null!;

    /// <summary>Of the ready count: when all are ready, and when not.</summary>
    public Color[] TipsState = [];

    /// <summary>
    /// Built on first use, because the template seat it needs is assigned after construction.
    /// </summary>
    public ViewList<UICreateRoomItem> Seats => field ??= new(PnlPlayerItem);

    private static TeamManager Teams => TeamManager.Instance;

    private static TeamInfoData Room => Teams.TeamInfo;

    private static string RoomNumber => Room.TeamId.ToString(CultureInfo.InvariantCulture);

    public void Refresh()
    {
        SetSelfStatus();
        SetChessModel();
    }

    /// <summary>A member only says whether they are ready; the captain starts for all.</summary>
    public void OnStartChessClick()
    {
        // Either check ends the click here, before readiness or a match request is considered.
        if (MatchEntry.TryReturn() || SelfPlayerInfo.Instance.CheckGameRoundLimit(true))
        {
            return;
        }

        // The order of the cases matters: a lone player gets the tip, a member toggles readiness,
        // and just the captain gets as far as the check that all are ready.
        if (Room.MemberIds.Count < 2)
        {
            UIPopupTips.ShowLocalized("Create_Room_Tips_6", LoneTipSeconds);
        }
        else if (!Room.GetSelfIsCaptain())
        {
            Teams.SwitchReady();
        }
        else if (!Room.IsAllReady)
        {
            UIPopupTips.ShowLocalized("Create_Room_Tips_0");
        }
        else if (!Teams.IsMatching())
        {
            HallState.Instance.ReqPvpMatch(Room.Mode);
        }
    }

    public void AddAi()
    {
        if (Room.MemberIds.Count < Teams.MaxTeamMember)
        {
            Teams.ReqAddRoomAI();
        }
        else
        {
            UIPopupTips.ShowLocalized("Create_Room_Tips_9");
        }
    }

    public void InviteMember() => UIPopupWorldInvite.ShowPopup();

    public void ShowFindUI() => UICreateRoomFindPopup.ShowPopup();

    public void OnBtnCopy()
    {
        // The cooldown of 2000 lasts as long as the two seconds of the copied mark, so a second
        // click does not start another timer while the mark is showing.
        if (Util.OperateCD.IsOperate("Copy", 1000 * CopiedSeconds))
        {
            Utility.CopyStringToClipboard(RoomNumber);
            GoCopy.SetActive(true);
            Invoke(() => GoCopy.SetActive(false), CopiedSeconds);
        }
    }

    private void SetSelfStatus()
    {
        bool isCaptain = Room.GetSelfIsCaptain();
        int members = Room.MemberIds.Count;
        int ready = Room.MemberIds.Count(Room.IsReady);
        TxtStartCount.SetKey("Room_ReadyCount", ready, members);
        TxtStartCount.Color = TipsState[ready == members ? 0 : 1];
        // With three members of whom two are ready, the captain's button is off, while the others
        // can still press theirs to change their readiness. An awaited match entry keeps it on for
        // everyone.
        BtnStartChess.Interactable = MatchEntry.IsAwaited || (members >= 2 && (!isCaptain || ready == members));
        BtnStartChess.Label.Key = isCaptain || MatchEntry.IsAwaited
            ? "Hall_StartChess"
            : Room.IsReady(SelfPlayerInfo.Instance.UserId) ? "Hall_ReadyCancel" : "Hall_Ready";
        BtnAddAi.SetActive(isCaptain);
        BtnInvite.SetActive(isCaptain);
    }

    private void SetChessModel()
    {
        TxtRoomId.Value = RoomNumber;
        int count = (int)Teams.MaxTeamMember;
        // Adding Columns - 1 rounds the division up: 8 seats take (8 + 3) / 4 = 2 rows, and so do
        // 5.
        var lines = new Vector2(Columns, (count + Columns - 1) / Columns);
        Seats.Show(Enumerable.Range(0, count), (seat, index) =>
        {
            uint slot = (uint)index + 1;
            // Rows are filled from the top while Y grows upwards. With 8 seats, index 5 gives
            // column 1 and row 2 - 1 - 1 = 0, the lower one, so its corners are (0.25, 0) and
            // (0.5, 0.5) of the parent.
            var corner = new Vector2(index % Columns, lines.Y - 1 - index / Columns);
            seat.RectTransform.Place(corner / lines, (corner + Vector2.One) / lines, Vector2.Zero, new Vector2(-SeatGap));
            // Members are matched by slot, which counts from 1, and not by their order in the
            // list. A slot that nobody holds passes an empty id, which makes a free seat.
            seat.SetItem(Room.MemberIds.Find(id => Room.GetPlayerSlot(id) == slot) ?? "", slot);
        });
    }
}
