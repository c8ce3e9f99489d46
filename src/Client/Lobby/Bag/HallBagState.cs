namespace Vexmoor.Client;

/// <summary>The bag is only hidden for the screens that it leads to, so it is as it was when the player comes back.</summary>
public sealed class HallBagState : CoveringHallState<HallBagState>
{
    protected override void Show(object? arg) => UIHallBag.ShowUI(arg);

    protected override void Hide()
    {
        UIHallBag.IsVisable = false;
        UIPopupBagPropsSelect.DestroyInstance();
        UIPopupBagSellSelect.DestroyInstance();
        UIPopupBagUseBox.DestroyInstance();
    }
}
