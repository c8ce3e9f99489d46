namespace Vexmoor.Client;

/// <summary>Offers the way back through the login, which loads the new version.</summary>
public static class UpdateOffer
{
    /// <param name="reason">The text key of the question.</param>
    public static void Show(string reason) => UIPopupDialog.OpenYesNo(Localization.GetText("Common_Prompt"), Localization.GetText(reason),
        UIPopupDialog.IfConfirmed(static () => OnlineState.Instance.ProcessLogout(false)));
}
