/*
 * Finds a room from a typed number and shows its captain and member count. ReqFindRoom validates
 * the text and starts a search; ShowFound records the number together with the captain, and a
 * captain being present is what counts as found. From then on the button joins instead, after a
 * second search that brings a fresh member count. The last number asked for ties each answer to
 * its question.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Looks a room up by its number, and moves the player into it.</summary>
[ResourceConfig("UI/Prefabs/Hall/CreateRoom/UICreateRoomFindPopup")]
public sealed class UICreateRoomFindPopup : UIMenu<UICreateRoomFindPopup>
{
    public InputField InputField = null!;
    public SceneObject ImgRoomNameBG = null!;
    public UIHeadBoxItem HeadItem = null!;
    public Text TxtName = null!;
    public Text TxtMamberCount = null!;
    public SceneObject FindHint = null!;

    private readonly PlayerInfoMonitor _captain = new();

    /// <summary>The number that was asked for last, or 0.</summary>
    private uint _roomId;

    private static TeamManager Teams => TeamManager.Instance;

    private bool IsFound => _captain.Info != null;

    public void OnTyped(string roomId) => ReqFindRoom(roomId, isAsked: false);

    /// <param name="isAsked">
    /// By the button. Whoever only leaves the field may want something else: the screen stays free, and an empty number is no mistake yet.
    /// </param>
    public void ReqFindRoom(string roomId, bool isAsked)
    {
        // NumberStyles.None accepts digits alone, so a sign or a space between digits fails, as
        // does a number above 4294967295. A failed parse leaves number at 0.
        bool isNumber = uint.TryParse(roomId.Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out uint number);
        // A room already on show is not searched again, so leaving the field unchanged does not
        // clear it.
        if (IsClosing || (IsFound && number == _roomId))
        {
            return;
        }

        // Clears the old result before the checks, so that no mistaken number stands beside a room
        // found earlier, and sets the number that Search reads.
        ShowFound(number, null);
        if (roomId == "" && !isAsked)
        {
            return;
        }

        string? mistake = roomId == "" ? "Create_Room_Tips_3"
            : !isNumber ? "Create_Room_Tips_5"
            : number == Teams.TeamInfo.TeamId ? "Create_Room_Tips_4"
            : null;
        if (mistake != null)
        {
            UIPopupTips.ShowLocalized(mistake);
            return;
        }

        Search(found: null, locksScreen: isAsked);
    }

    /// <summary>Before a room has been found, the button only looks for it.</summary>
    public void ReqJoinTeam()
    {
        if (!IsFound)
        {
            ReqFindRoom(InputField.Value, isAsked: true);
            return;
        }

        // The room may have filled up since it was found, so it is searched again and MoveIn
        // judges the new count.
        Search(MoveIn, locksScreen: true);
    }

    protected override void OnInitialize()
    {
        _captain.Callback = ShowCaptain;
        ShowFound(0, null);
    }

    /// <summary>
    /// Ends the watch on the captain, whose callback would otherwise draw into a closed popup.
    /// </summary>
    protected override void OnUninitialize() => _captain.Info = null;

    private void Search(Action<uint>? found, bool locksScreen)
    {
        uint roomId = _roomId;
        // The number is captured so that a late answer can be told apart: if 12 is asked for and
        // then 34, the condition for 12 no longer holds.
        Teams.ReqSearchRoom(roomId, isAwaited: () => IsAlive && roomId == _roomId, (captainId, memberCount) =>
        {
            // A captain whose record is unknown gives null here, which brings the hint back
            // instead of the room.
            ShowFound(roomId, PlayerInfoManager.Instance.GetPlayerInfo(captainId));
            TxtMamberCount.Value = $"(<color=#4cd942>{memberCount}</color>/{Teams.MaxTeamMember})";
            found?.Invoke(memberCount);
        }, locksScreen);
    }

    private void MoveIn(uint memberCount)
    {
        if (memberCount >= Teams.MaxTeamMember)
        {
            UIPopupTips.ShowLocalized("Create_Room_Tips_10");
            return;
        }

        Teams.ReqJoinTeam(_roomId, bShowLoading: false);
    }

    private void ShowFound(uint roomId, PlayerInfo? captain)
    {
        _roomId = roomId;
        _captain.Info = captain;
        ImgRoomNameBG.SetActive(captain != null);
        FindHint.SetActive(captain == null);
        if (captain != null)
        {
            // Draws the captain at once; later changes to the record arrive through the callback.
            ShowCaptain(captain);
        }
    }

    private void ShowCaptain(PlayerInfo captain)
    {
        HeadItem.InitUI(captain);
        TxtName.Value = captain.UserName;
    }
}
