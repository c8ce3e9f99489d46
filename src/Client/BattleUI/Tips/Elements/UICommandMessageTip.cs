/*
 * Shows its data as text and closes itself Duration seconds after it has been placed.
 */
namespace Vexmoor.Client;

/// <summary>A message that closes by itself.</summary>
[BubbleTip(BubbleTipType.CommandMessage)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/UICommandMessageTip", true)]
public sealed class UICommandMessageTip : UIBubbleTipElement
{
    public Text Text_Content = null!;
    public float Duration = 2;

    protected override void OnFresh()
    {
        Text_Content.Value = ViewData!.Data?.ToString() ?? "";
        // A timer left from an earlier opening would close the new message too soon.
        CancelInvoke();
    }

    protected override void OnAnchored() => Invoke(() => UIBubbleTips.Instance.CloseBubbleTip(this), Duration);
}
