/*
 * Shows the shop; hiding it keeps the shop's own instance and only makes it invisible, while the
 * windows around it are destroyed.
 */
namespace Vexmoor.Client;

public sealed class HallShopState : CoveringHallState<HallShopState>
{
    protected override void Show(object? arg) => UIHallShop.ShowUI(arg);

    protected override void Hide()
    {
        UIHallShop.IsVisable = false;
        UIHallEggShop.DestroyInstance();
        UIHallLotteryConfirm.DestroyInstance();
        UIPopupRules.DestroyInstance();
        UIHallShopPreview.DestroyInstance();
        UIPopupAward.DestroyInstance();
    }
}
