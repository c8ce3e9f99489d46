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

    /// <summary>0 until a room has been found.</summary>
    private uint _roomId;

    private static TeamManager Teams => TeamManager.Instance;

    /// <summary>Whoever has typed nothing yet is not told so before they ask for a room.</summary>
    public void OnTyped(string roomId)
    {
        if (roomId != "")
        {
            ReqFindRoom(roomId);
        }
    }

    public void ReqFindRoom(string roomId)
    {
        bool isNumber = uint.TryParse(roomId.Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out uint number);
        if (IsClosing || (_roomId != 0 && number == _roomId))
        {
            return;
        }

        ShowFound(0, null);
        string? mistake = roomId == "" ? "Create_Room_Tips_3"
            : !isNumber ? "Create_Room_Tips_5"
            : number == Teams.TeamInfo.TeamId ? "Create_Room_Tips_4"
            : null;
        if (mistake != null)
        {
            UIPopupTips.ShowLocalized(mistake);
            return;
        }

        Search(number, found: null);
    }

    /// <summary>Before a room has been found, the button only looks for it.</summary>
    public void ReqJoinTeam()
    {
        if (_roomId == 0)
        {
            ReqFindRoom(InputField.Value);
            return;
        }

        Search(_roomId, MoveIn);
    }

    protected override void OnInitialize()
    {
        _captain.Callback = ShowCaptain;
        ShowFound(0, null);
    }

    protected override void OnUninitialize() => _captain.Info = null;

    private void Search(uint roomId, Action<uint>? found) => Teams.ReqSearchRoom(roomId, (captainId, memberCount) =>
    {
        if (IsAlive)
        {
            ShowFound(roomId, PlayerInfoManager.Instance.GetPlayerInfo(captainId));
            TxtMamberCount.Value = $"(<color=#4cd942>{memberCount}</color>/{Teams.MaxTeamMember})";
            found?.Invoke(memberCount);
        }
    });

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
            ShowCaptain(captain);
        }
    }

    private void ShowCaptain(PlayerInfo captain)
    {
        HeadItem.InitUI(captain);
        TxtName.Value = captain.UserName;
    }
}
