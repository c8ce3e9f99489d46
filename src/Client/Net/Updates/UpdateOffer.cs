namespace Vexmoor.Client;

/// <summary>
/// Offers the way back through the login, which loads the new version. Where that would not help, it says what the player needs instead.
/// </summary>
public static class UpdateOffer
{
    /// <param name="reason">The text key of the question.</param>
    public static void Show(string reason) => ResManager.AskIfUpdateFits(fits =>
    {
        if (fits)
        {
            UIPopupDialog.OpenYesNo(Localization.GetText("Common_Prompt"), Localization.GetText(reason),
                UIPopupDialog.IfConfirmed(static () => OnlineState.Instance.ProcessLogout(false)));
        }
        else
        {
            TellOfOtherRelease();
        }
    });

    /// <summary>The update in force was made for code that differs from this game's.</summary>
    public static void TellOfOtherRelease() => UIPopupDialog.Open1(
        Localization.GetText("Common_Prompt"), Localization.GetText("Login_OtherRelease"), Localization.GetText("Common_Ok"));
}
