namespace Vexmoor.Client;

public enum AdEvent
{
    ShowSuccess,
    ShowFailed,
    ShowComplete,
    Click,
    Close,
}

public sealed partial class PlatformBridge
{
    private const int ShareFailed = 2;

    private static readonly Dictionary<string, AdEvent> AdEvents = new()
    {
        ["onAdShowSuccess"] = AdEvent.ShowSuccess,
        ["onAdShowFailed"] = AdEvent.ShowFailed,
        ["onAdComplete"] = AdEvent.ShowComplete,
        ["onAdClick"] = AdEvent.Click,
        ["onAdClose"] = AdEvent.Close,
    };

    /// <summary>True and the contacts as JSON, or false and the reason.</summary>
    public event Action<bool, string>? phoneCallback;

    /// <summary>The platform's name, and 0 for shared, 1 for cancelled, anything else for failed.</summary>
    public event Action<string, int>? ShareCallback;

    public event Action<AdEvent, string>? AdEventCallback;

    /// <summary>True when the host shares by itself; it then answers through <see cref="ShareCallback"/>.</summary>
    public bool DoShare(string? plat, string? content, string? url, string? imgPath) =>
        IsTrue(Call("doShare", plat ?? "", content ?? "", url ?? "", imgPath ?? ""));

    public bool HasContactsPermission() => IsTrue(AppUtil.TryAsk("hasContactsPermission"));

    /// <summary>Answered through <see cref="phoneCallback"/>.</summary>
    public void GetPhoneNumber() => AppUtil.TryAsk("getPhoneNumber");

    private void OnSocialMessage(string message, string text)
    {
        if (message is "onGetPhoneNumberSuccess" or "onGetPhoneNumberFail")
        {
            phoneCallback?.Invoke(message == "onGetPhoneNumberSuccess", text);
        }
        else if (message == "onShareResult" && text.Split(';', ',') is [var platform, var result])
        {
            ShareCallback?.Invoke(platform, Number(result, ShareFailed));
        }
        else if (AdEvents.TryGetValue(message, out AdEvent adEvent))
        {
            AdEventCallback?.Invoke(adEvent, text);
        }
    }
}
