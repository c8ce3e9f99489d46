/*
 * Shows the settings popup; hiding it first destroys the four popups that can be opened from the
 * settings, then the settings themselves.
 */
namespace Vexmoor.Client;

public sealed class HallSettingState : CoveringHallState<HallSettingState>
{
    protected override void Show(object? arg) => UISettings.ShowPopup();

    protected override void Hide()
    {
        UIPopupChangeLanguage.DestroyInstance();
        UIViewCredits.DestroyInstance();
        UIAccountBind.DestroyInstance();
        UIPopupPhoneNumBind.DestroyInstance();
        UISettings.DestroyInstance();
    }
}
