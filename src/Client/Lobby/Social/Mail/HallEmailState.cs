/*
 * Shows the mail window on entering, and on leaving destroys it together with the open letter and
 * the award popup.
 */
namespace Vexmoor.Client;

public sealed class HallEmailState : CoveringHallState<HallEmailState>
{
    protected override void Show(object? arg) => UIEmail.ShowUI();

    protected override void Hide()
    {
        UIEmailInformation.DestroyInstance();
        UIEmail.DestroyInstance();
        UIPopupAward.DestroyInstance();
    }
}
