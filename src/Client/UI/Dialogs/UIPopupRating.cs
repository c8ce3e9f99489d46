namespace Vexmoor.Client;

/// <summary>Invites the player to rate the game. Whatever the answer, it is noted so that nobody asks again.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupRating", true)]
[AutoCreateSingleton]
public sealed class UIPopupRating : UIMenu<UIPopupRating>
{
    /// <summary>The preference that is 1 once the player has answered.</summary>
    public const string AnsweredKey = "Rating";

    private Action? _callback;

    public static void Show(Action? callback) => ShowWith(window => window._callback = callback);

    public void GoRatingGame()
    {
        string address = GlobalConfig.Instance.GetChannelConfig().RatingUrl;
        if (address.Equals("market", StringComparison.OrdinalIgnoreCase))
        {
            Log.Warning("The channel's rating address is \"market\", but this system has no store page. Give it a web address.");
        }

        if (WebPage.Open(address, closed: CloseRating))
        {
            CloseRating();
        }
    }

    public void CloseRating()
    {
        Close();
        Guarded.Call(_callback);
        Preferences.SetInt(AnsweredKey, 1);
        Preferences.Save();
    }

    protected override void OnVisable() => BackKey.Add(CloseRating);

    protected override void OnInvisable() => BackKey.Remove(CloseRating);
}
