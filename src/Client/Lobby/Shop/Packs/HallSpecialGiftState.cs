/*
 * Shows the special gift window; hiding it makes it invisible without destroying it.
 */
namespace Vexmoor.Client;

public sealed class HallSpecialGiftState : CoveringHallState<HallSpecialGiftState>
{
    protected override void Show(object? arg) => UIHallSpecialGift.ShowUI(arg);

    protected override void Hide() => UIHallSpecialGift.IsVisable = false;
}
