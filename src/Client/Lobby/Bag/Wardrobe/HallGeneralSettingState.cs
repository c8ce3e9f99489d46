/*
 * Destroys the settings screen on hiding, so the next visit creates a new one.
 */
namespace Vexmoor.Client;

public sealed class HallGeneralSettingState : CoveringHallState<HallGeneralSettingState>
{
    protected override void Show(object? arg) => UIHallGeneralSetting.ShowUI(arg);

    protected override void Hide() => UIHallGeneralSetting.DestroyInstance();
}
