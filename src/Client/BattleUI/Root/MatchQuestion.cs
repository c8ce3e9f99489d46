namespace Vexmoor.Client;

/// <summary>A dialog about the running match, which is taken back when the match is over for the player.</summary>
internal static class MatchQuestion
{
    private static Action<ButtonType>? _callback;

    /// <summary>False also when another dialog has taken its place; then nobody will answer it.</summary>
    public static bool IsOpen => UIPopupDialog.IsWaitingCallback(_callback);

    public static void Ask(string titleKey, string messageKey, string yesKey, string noKey, Action<ButtonType> callback)
    {
        _callback = callback;
        UIPopupDialog.Open2(Localization.GetText(titleKey), Localization.GetText(messageKey), Localization.GetText(yesKey),
            Localization.GetText(noKey), callback);
    }

    /// <summary>Leaves any other dialog open, such as the one about a lost connection.</summary>
    public static void Withdraw()
    {
        UIPopupDialog.Withdraw(_callback);
        _callback = null;
    }
}
