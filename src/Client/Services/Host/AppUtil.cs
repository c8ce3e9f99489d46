using System.Globalization;
using System.Text.Json;

namespace Vexmoor.Client;

public enum PermissionType
{
    RECORD_AUDIO = 0,
    COUNT = 1,
}

/// <summary>
/// What the game asks of its <see cref="Host"/>. A call without a fallback lets the host's <see cref="HostException"/> through.
/// </summary>
public static class AppUtil
{
    private const string OwnChannel = "pld";

    private static readonly string[] AndroidPermissions = ["android.permission.RECORD_AUDIO"];

    private static IHost? _host;
    private static float? _notchHeight;
    private static string? _buildChannelId;
    private static string[]? _cdnUrls;
    private static LoginTypes? _loginTypes;
    private static Dictionary<string, string> _baseConfig = [];

    /// <summary>The messages of whichever host is set.</summary>
    public static event Action<string, string>? HostMessage;

    /// <summary>
    /// The desktop's unless another was set. Setting it forgets the answers that were kept; null goes back to the desktop's.
    /// </summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static IHost Host
    {
        get => _host ?? (Host = new DesktopHost());
        set
        {
            _host?.Message -= PassOn;
            _host = value;
            _host?.Message += PassOn;
            _notchHeight = null;
            _buildChannelId = null;
            _cdnUrls = null;
            _loginTypes = null;
            _baseConfig = [];
        }
    }

    /// <summary>Lets files in the player's folder replace the server's address and the account.</summary>
    public static bool IsDeveloper => TryAsk("isDeveloper") == "true";

    /// <summary>The packaged resources lie inside an archive, as on a phone, and are unpacked at the first start.</summary>
    public static bool IsPacked => TryAsk("packed") == "true";

    private static LoginTypes Logins => _loginTypes ??= new LoginTypes(GetLoginTypes());

    public static void ReportError(string msg, string stackTrace) => Host.Call("reportError", msg, stackTrace);

    public static string GetCdnFileName() => Ask("getCdnFileName");

    public static string GetSplashList() => Ask("getSplashList");

    public static void InstallApk(string localPath) => Host.Call("InstallAPK", localPath);

    /// <summary>The host knows the user itself, so <paramref name="userid"/> is not sent.</summary>
    public static void ShowFeedBack(string text, string userid, string apiurl, string imurl, string language) =>
        Host.Call("ShowFeedBack", text, language, apiurl, imurl);

    public static void ForceExit() => Host.Call("forceExit");

    public static string GetSharePlatforms() => Ask("getSharePlatforms");

    public static string GetSupportLanguages() => Ask("getSupportLanguages");

    public static string GetLoginTypes() => Ask("getLoginTypes");

    public static string GetBaseConfig() => Ask("getBaseConfig");

    /// <summary>Only a screen that is more than twice as wide as high can have a notch.</summary>
    public static float GetNotchHeight() => _notchHeight ??=
        Screen.Width > 2 * Screen.Height && float.TryParse(TryAsk("getNotchHeight"), CultureInfo.InvariantCulture, out float height)
            ? height
            : 0f;

    public static bool CheckPlatformPermission(PermissionType type) =>
        bool.TryParse(TryAsk("checkAndRequestPermission", AndroidPermissions[(int)type]), out bool isGranted) && isGranted;

    public static string GetServerUrlPort() => TryAsk("GetServerUrlPort") ?? "";

    public static string GetBuildChannelId() =>
        string.IsNullOrEmpty(_buildChannelId) ? _buildChannelId = TryAsk("GetBuildChannelId") ?? OwnChannel : _buildChannelId;

    public static string GetDownloadChannelId() => TryAsk("GetDownloadChannelId") ?? OwnChannel;

    /// <summary>Empty while the host knows none; it is then asked again next time.</summary>
    public static string[] GetCdnUrls() => (_cdnUrls ??= TryAsk("GetCdnUrls")?.Split(';')) ?? [];

    /// <summary>The key with which every connection begins; empty while the host knows no server. Never log it.</summary>
    public static string GetServerKey() => TryAsk("getServerKey") ?? "";

    public static string GetCustomerGameId() => TryAsk("getCustomerGameId") ?? "";

    public static string GetStatisticsAppId() => TryAsk("getStatisticsAppId") ?? "";

    public static string? GetWxShareConfig() => TryAsk("getWxShareConfig");

    public static string? GetQqShareConfig() => TryAsk("getQqShareConfig");

    public static string? GetSinaShareConfig() => TryAsk("getSinaShareConfig");

    public static string GetAppVersionFull() => Application.Version;

    /// <summary>At most three parts: "1.2.3".</summary>
    public static string GetAppVersion() => string.Join('.', GetAppVersionFull().Split('.').Take(3));

    public static int GetVersionCode() => int.Parse(Ask("versionCode"), CultureInfo.InvariantCulture);

    /// <summary>The login channels of each server tag.</summary>
    public static IReadOnlyDictionary<string, int[]> GetLoginTypeDict() => Logins.ByServer;

    public static int[] GetLoginChannels(string svrTag) => Logins.ByServer.GetValueOrDefault(svrTag, []);

    public static int[] GetLoginChannels() => Logins.All;

    public static string GetBaseConfigValueByKey(string key, string def = "")
    {
        if (_baseConfig.Count == 0)
        {
            ReadBaseConfig(GetBaseConfig());
        }

        return _baseConfig.GetValueOrDefault(key, def);
    }

    /// <summary>Lets the device answer with the battery and the network that the host plays, if it plays any.</summary>
    internal static void PlayDevice() => Device.Played = new PlayedDevice(
        float.TryParse(TryAsk("batteryLevel"), CultureInfo.InvariantCulture, out float level) ? Mathf.Clamp01(level) : null,
        bool.TryParse(TryAsk("isCharging"), out bool isCharging) ? isCharging : null,
        Enum.TryParse(TryAsk("network"), ignoreCase: true, out Reachability network) ? network : null);

    /// <summary>None when the call fails.</summary>
    internal static string? TryAsk(string method, params ReadOnlySpan<string> arguments)
    {
        try
        {
            return Host.Call(method, arguments);
        }
        catch (HostException)
        {
            return null;
        }
    }

    private static void ReadBaseConfig(string json)
    {
        try
        {
            foreach ((string key, JsonElement value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json) ?? [])
            {
                _baseConfig[key] = value.ToString();
            }
        }
        catch (JsonException)
        {
            // Every key keeps its default, and the host is asked again next time.
        }
    }

    private static string Ask(string method) => Host.Call(method) ?? "";

    private static void PassOn(string message, string text) => HostMessage?.Invoke(message, text);
}
