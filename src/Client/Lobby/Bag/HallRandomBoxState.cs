/*
 * Hides the chest screen but keeps its instance, while the amount popup over it is destroyed.
 */
namespace Vexmoor.Client;

public sealed class HallRandomBoxState : CoveringHallState<HallRandomBoxState>
{
    protected override void Show(object? arg) => UIHallRandomBox.ShowUI(arg);

    protected override void Hide()
    {
        UIHallRandomBox.IsVisable = false;
        UIPopupBagUseBox.DestroyInstance();
    }
}
