using System.Globalization;

namespace Vexmoor.Client;

/// <summary>
/// The game's side of the <see cref="IHost"/>: it makes the calls, and turns the host's later messages into callbacks. A call lets a
/// <see cref="HostException"/> through unless it says what it answers instead.
/// </summary>
[AutoCreateSingleton]
public sealed partial class PlatformBridge : MonoSingleton<PlatformBridge>
{
    /// <summary>The name by which the protective gateway knows the hall server.</summary>
    public const string HallGateSvr = "gateserver";

    private const string ServiceKey = "aiHelpAppKey";

    private string? _channel_id;
    private bool _bHasFAQMsg;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    private static string UserId => Self.UserId;

    private static string UserName => Self.PlayerInfo.UserName;

    private static string ChannelUserId => HallConnector.Instance.AuthId;

    public override void Initialize()
    {
        AppUtil.HostMessage += OnHostMessage;
        BackKey.Unclaimed += OnBackKey;
        Init();
        StartCustomerService();
    }

    public override void Uninitialize()
    {
        AppUtil.HostMessage -= OnHostMessage;
        BackKey.Unclaimed -= OnBackKey;
    }

    public void Init() => Call("doInit", nameof(PlatformBridge));

    /// <summary>The download channel.</summary>
    public string GetChannelID() => _channel_id ??= AppUtil.GetDownloadChannelId();

    /// <summary>1 on Android, 2 on iOS, else -1.</summary>
    public int GetPlatform() => OperatingSystem.IsAndroid() ? 1 : OperatingSystem.IsIOS() ? 2 : -1;

    public string GetPackageId() => Call("getPackageId");

    public string GetResolution() => Call("getResolution");

    public string GetCountryCode() => Call("getCountryCode");

    public string GetDeviceID() => Call("getImei") is { Length: > 0 } id ? id : Device.UniqueId;

    public void ShowOrHideSuspendBall(bool show) => AppUtil.TryAsk("showOrHideSuspendBall", Text(show));

    public bool HasUserCenter() => IsTrue(AppUtil.TryAsk("hasUserCenter"));

    public void ShowUserCenter() => AppUtil.TryAsk("showUserCenter");

    public void GoRatingGame() => AppUtil.TryAsk("goRatingGame");

    /// <summary>"address:port" of the protective gateway of that name; empty when there is none.</summary>
    public string GetYunCengAddress(string sname, string port)
    {
        DebugLogger.Log($"GetYunCengAddress:{sname}");
        return Call("getYunCengIpPort", sname, port, AccountId());
    }

    public bool HasFAQMsg() => _bHasFAQMsg;

    /// <summary>The keys are the deployment's own. Without them there is no service.</summary>
    public static bool HasCustomerService => AppUtil.GetBaseConfigValueByKey(ServiceKey) != "";

    /// <summary>Opens the conversation with the customer service.</summary>
    public void ShowFAQ()
    {
        _bHasFAQMsg = false;
        Call("showConversation", UserName, UserId, Self.ServerId, "1");
    }

    /// <summary>Tells the customer service who plays, and by what name the player knows the game.</summary>
    public void SetServiceUser(string userId, string userName, string gameName) =>
        AppUtil.TryAsk("setServiceUser", userId, userName, gameName);

    public void SetServiceLanguage(string code) => AppUtil.TryAsk("setServiceLanguage", code);

    /// <summary>Lets the host end the game in its own way, or else asks the player.</summary>
    public void TryExit()
    {
        if (!IsTrue(AppUtil.TryAsk("doExit", "")))
        {
            UIPopupDialog.Open2(Localization.GetText("Common_Prompt"), Localization.GetText("Exit_0"),
                Localization.GetText("Common_Ok"), Localization.GetText("Common_Cancel"), OnExitAnswer);
        }
    }

    private static string Call(string method, params ReadOnlySpan<string> arguments) => AppUtil.Host.Call(method, arguments) ?? "";

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Text(bool flag) => flag ? "true" : "false";

    private static bool IsTrue(string? answer) => bool.TryParse(answer, out bool flag) && flag;

    private static int Number(string? text, int fallback) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : fallback;

    private static void StartCustomerService()
    {
        if (HasCustomerService)
        {
            Call("initCustomerService", AppUtil.GetBaseConfigValueByKey(ServiceKey), AppUtil.GetBaseConfigValueByKey("aiHelpDomain"),
                AppUtil.GetBaseConfigValueByKey("aiHelpAppId"), AppUtil.GetBaseConfigValueByKey("aiHelpAccelerate"));
        }
    }

    private static void OnExitAnswer(ButtonType button)
    {
        if (button == ButtonType.Button1)
        {
            AppUtil.ForceExit();
        }
    }

    private string AccountId() => UserId != "" ? UserId : GetDeviceID();

    private void OnBackKey()
    {
        if (!Boot.HasInstance || BattleLoadingState.IsInstanceActive)
        {
            return;
        }

        if (Self.MatchingInfo.IsMatching && HallState.IsInstanceActive)
        {
            HallState.Instance.StopSearch();
        }
        else if (!BattleState.IsInstanceActive)
        {
            TryExit();
        }
        else if (BattleState.Screens is { } screens && !screens.GoBack() && GuideManager.IsGuide)
        {
            GuidePanel.AskToLeave();
        }
    }

    private void OnHostMessage(string message, string text)
    {
        switch (message)
        {
            case "onExitSuccess":
                AppUtil.ForceExit();
                break;
            case "OnAIHelpInitialized":
                DebugLogger.Log($"AIHelp Initialize result: {text}");
                break;
            case "OnAIHelpMessageArrived":
                _bHasFAQMsg = true;
                break;
            default:
                OnAccountMessage(message, text);
                OnPayMessage(message, text);
                OnSocialMessage(message, text);
                break;
        }
    }
}
