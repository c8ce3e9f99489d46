/*
 * Makes the top-up screen visible when shown and destroys it when hidden.
 */
namespace Vexmoor.Client;

public sealed class HallChargeState : CoveringHallState<HallChargeState>
{
    protected override void Show(object? arg) => UIHallCharge.IsVisable = true;

    protected override void Hide() => UIHallCharge.DestroyInstance();
}
