/*
 * Shows a partner's name, portrait, state and unread mark, and makes them the addressee on a
 * click.
 */
namespace Vexmoor.Client;

/// <summary>A partner in the list of the private chat.</summary>
[NeedsRect]
public sealed class ChatPlayerItem : Component
{
    public SceneObject ImageBack = null!;
    public UIHeadBoxItem HeadItem = null!;
    public Text PlayerName = null!;
    public Image StateIcon = null!;
    public SceneObject RedPointObj = null!;

    private string _userId = "";

    public void Show(ChatState partner)
    {
        _userId = partner.UserId;
        // The partner's info must be loaded already, as the lines below use it without a check.
        PlayerInfo player = PlayerInfoManager.Instance.GetPlayerInfo(_userId)!;
        ImageBack.SetActive(partner.IsTalking);
        RedPointObj.SetActive(partner.IsNew);
        PlayerName.Value = ChatText.Clean(player.UserName is "" ? _userId : player.UserName);
        HeadItem.InitUI(player);
        HeadItem.SetGameState(partner.IsOnline);
        StateIcon.Sprite = player.GetStateSprite();
    }

    /// <summary>
    /// Changes nothing in the row itself: the highlight follows IsTalking when the list is shown
    /// again.
    /// </summary>
    public void OnClick() => ChatMgr.Instance.SetPrivateTo(_userId);
}
