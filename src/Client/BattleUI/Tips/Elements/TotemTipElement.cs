/*
 * Passes a race or profession to the nested element, and closes that element together with the
 * tip.
 */
namespace Vexmoor.Client;

/// <summary>Lists the levels of a race or profession.</summary>
[BubbleTip(BubbleTipType.Totem)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/TotemTipElement", true)]
public sealed class TotemTipElement : UIBubbleTipElement
{
    public UIGroupEffectElement GroupEffectElement = null!;

    protected override void OnFresh()
    {
        if (ViewData!.Data is not IdentityRes identity)
        {
            return;
        }

        // No line index is at or below -1, so every level takes the colour of one not reached.
        GroupEffectElement.FreshView(identity, activeIndex: -1);
    }

    protected override void OnClose() => GroupEffectElement.CloseView();
}
