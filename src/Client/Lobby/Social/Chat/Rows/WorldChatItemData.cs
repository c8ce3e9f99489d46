/*
 * Presents a sender and owns the bubble beside the portrait. Show refreshes the sender's details
 * on each call but keeps the bubble while its id stays the same, and returns it empty or with old
 * content for the row to fill.
 */
namespace Vexmoor.Client;

/// <summary>One side of a player's row: portrait, name, rank and bubble.</summary>
[NeedsRect]
public sealed class WorldChatItemData : Component
{
    public UIHeadBoxItem HeadItem = null!;
    public Text TxtLv = null!;
    public Text TxtName = null!;
    public Image CupIcon = null!;
    public Text CupText = null!;
    public Text Mark = null!;
    public Transform BubbleNode = null!;

    private UIBubble? _bubble;
    private uint _bubbleId;

    /// <summary>Shows the sender, and returns their bubble for the row to fill.</summary>
    public UIBubble? Show(in ChatMsgData line, Action onPortrait)
    {
        HeadItem.InitUI(line.HeadIconId, line.HeadPicFrame, onPortrait);
        TxtLv.Value = ((int)line.Level).ToCachedString();
        TxtName.Value = line.UserName;
        Mark.SceneObject.SetActive(line.MarkKey != null);
        Mark.Key = line.MarkKey ?? "";
        if (CupDataMgr.Instance.GetCupDataByCupID(line.Cup) is { } cup)
        {
            CupText.Key = cup.Name;
            CupIcon.Sprite = UIAtlasManager.Instance.LoadSprite(cup.Icon2);
        }

        // Scrolling refills rows often, so a bubble is replaced just for another id. If none could
        // be made, the next call tries again, even with the same id.
        if (_bubble == null || _bubbleId != line.BubbleId)
        {
            _bubble?.SceneObject.DestroyNow();
            _bubbleId = line.BubbleId;
            _bubble = UIBubble.CreateFor(_bubbleId, BubbleNode);
        }

        return _bubble;
    }
}
