namespace Vexmoor.Client;

/// <summary>The buttons of a popup inside <see cref="UIPopupPassportLvAward"/>.</summary>
[NeedsRect]
public sealed class UIPassportSpecialPopup : Component
{
    public void OnClickClose() => UIPopupPassportLvAward.DestroyInstance();

    public void SkipPassportBuyPanel()
    {
        OnClickClose();
        UIBuyBpPanel.OpenUI();
    }
}
