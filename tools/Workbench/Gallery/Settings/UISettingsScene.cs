/*
 * Shows the settings window on one of its tabs, 0 to 4: ShowPage opens the window before it
 * reaches for the instance, and Account and Credits go on from tab 4.
 */
namespace Vexmoor.Workbench;

public sealed class UISettingsScene : HallScene
{
    public void General() => ShowPage(0);

    public void Match() => ShowPage(1);

    public void Controls() => ShowPage(2);

    public void Privacy() => ShowPage(3);

    public void Account()
    {
        ShowPage(4);
        UISettings.Instance.PhoneNumBind.SetActive(true);
    }

    public void Credits()
    {
        ShowPage(4);
        UISettings.Instance.OnClickCreditsBtn();
    }

    private static void ShowPage(int page)
    {
        UISettings.OpenUI(null);
        UISettings.Instance.leftPanel.OnTab(page);
    }
}
