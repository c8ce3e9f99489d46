namespace Vexmoor.Client;

/// <summary>Holds the popup that a level names as its own advertisement of the Golden Pass.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIPopupPassportLvAward", true)]
public sealed class UIPopupPassportLvAward : UIMenu<UIPopupPassportLvAward>
{
    public const string KeyPrefix = "PassportPopup/";

    public Transform Parent = null!;

    /// <summary>Only over the pass screen, and only for a name that has a template: nothing else would close the window.</summary>
    public static void OpenUI(string res)
    {
        if (HallBattlePassportState.IsInstanceActive && EngineResLoader.LoadAsset<Template>(KeyPrefix + res) is { } popup)
        {
            ShowWith(window => popup.Instantiate(window.Parent));
        }
    }
}
