namespace Vexmoor.Client;

public static class WebPage
{
    /// <summary>Opens the address in the browser. Where that is impossible it shows the address to be copied, and returns false.</summary>
    /// <param name="closed">Called when the shown address is closed.</param>
    public static bool Open(string address, Action? closed = null)
    {
        if (Application.OpenWebAddress(address))
        {
            return true;
        }

        if (!Application.IsWebAddress(address, out Uri page))
        {
            closed?.Invoke();
            return false;
        }

        UIPopupDialog.Open2(Localization.GetText("Common_Prompt"), Localization.GetText("Web_NotOpened"), Localization.GetText("Web_Copy"),
            Localization.GetText("Common_Close"), button =>
            {
                if (button == ButtonType.Button1)
                {
                    Utility.CopyStringToClipboard(page.AbsoluteUri);
                    UIPopupTips.ShowLocalized("Web_Copied");
                }

                closed?.Invoke();
            }, page.AbsoluteUri);
        return false;
    }
}
