/*
 * Passes login, logout and binding between the game and the host platform, and keeps the
 * authorisation for the hall login. Login calls the host, whose reply arrives as a named message
 * in OnAccountMessage and goes on through the events. The _isBinding flag set by Login decides
 * whether the result reaches BindCallBack or LoginCallBack. UpdateAuthDict stores an
 * authorisation, HasAuthInfo tells whether it is still unused, and MarkAuthInfoUsed ends that.
 */
using System.Text.Json;

namespace Vexmoor.Client;

public enum eSDKLoginResult
{
    Success,
    Failed,
    Cancel,
    Switch,
}

public sealed partial class PlatformBridge
{
    /// <summary>The authorisation parameter that names the login channel.</summary>
    public const string LoginChannelIdKey = "login_channel_id";

    public const int NoChannel = -1;

    private const string LastChannelPreference = "LAST_LOGIN_CHANNEL_ID";

    /// <summary>
    /// Starts as used, so HasAuthInfo is false until a login or an update has reset it.
    /// </summary>
    private bool _authInfoUsed = true;
    private bool _isBinding;
    /// <summary>
    /// One bit for each upload scene already told. UpdateAuthDict clears them all, so a new
    /// authorisation is told again.
    /// </summary>
    private int _useInfoUploadMask;
    private int[]? _channel_types;

    public event Action<eSDKLoginResult, string>? LoginCallBack;

    public event Action<eSDKLoginResult, string>? BindCallBack;

    public event Action<string>? SwitchAccountDlg;

    public event Action<bool>? LogoutCallback;

    public event Action? LoginChannelUpdateCallBack;

    /// <summary>What the hall login proves the account with. Never log it.</summary>
    public Dictionary<string, string> AuthInfoDict { get; private set; } = [];

    public int CurrentChannelId { get; private set; }

    /// <summary>Whether the login may start without a tap.</summary>
    public bool AccountAutoLogin { get; set; } = true;

    /// <summary>The channel chosen on the login screen.</summary>
    public int SelectChannelId { get; set; } = NoChannel;

    public bool HasAuthInfo => AuthInfoDict.Count > 0 && !_authInfoUsed;

    /// <summary>Outlasts the run.</summary>
    public int LastLoginChannelId
    {
        get => Preferences.GetInt(LastChannelPreference, NoChannel);
        set
        {
            Preferences.SetInt(LastChannelPreference, value);
            Preferences.Save();
        }
    }

    /// <summary>The members of a JSON object as texts; empty for anything else.</summary>
    public static Dictionary<string, string> ParaseAuthParam(string? param)
    {
        try
        {
            // A null or empty text is not valid JSON and throws, as does an array; both end as an
            // empty dictionary. The JSON text null gives a null result, caught by the fallback. A
            // number such as 5 becomes the text "5".
            Dictionary<string, JsonElement> members = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(param ?? "") ?? [];
            return members.ToDictionary(member => member.Key, member => member.Value.ToString());
        }
        catch (JsonException)
        {
            return [];
        }
    }

    /// <summary>
    /// Channel 0 means the last one. A binding login keeps the present authorisation, which the next reconnection still needs.
    /// </summary>
    public void Login(int channelId, bool isBinding = false)
    {
        _isBinding = isBinding;
        // Must be read before ClearAuthCache, which resets the last channel to NoChannel;
        // otherwise channel 0 would lose its meaning.
        int channel = channelId == 0 ? LastLoginChannelId : channelId;
        SetEvent(StatisticsEventNames.SdkLogin);
        if (!isBinding)
        {
            ClearAuthCache();
            _authInfoUsed = false;
        }

        Call("doLogin", Text(channel), Text(isBinding));
    }

    public void Logout()
    {
        ClearAuthCache();
        Call("doLogout", "");
    }

    public int GetLastLoginChannelId() => Number(Call("doGetLastLoginChannelId"), NoChannel);

    public void SetToken(string token) => Call("setToken", Text(CurrentChannelId), token);

    public void UpdateAuthDict(IReadOnlyDictionary<string, string> dict)
    {
        // Resets the used mark and the upload bits because this is a new authorisation. The
        // dictionary is copied, so later changes by the caller do not reach it.
        _authInfoUsed = false;
        _useInfoUploadMask = 0;
        AuthInfoDict = new Dictionary<string, string>(dict);
        CurrentChannelId = GetChannelIdFromAuthDict(dict);
        // While a binding is under way, the remembered channel stays the one the account logged in
        // with.
        if (!_isBinding)
        {
            LastLoginChannelId = CurrentChannelId;
        }
    }

    public void MarkAuthInfoUsed() => _authInfoUsed = true;

    public void ClearAuthCache()
    {
        AuthInfoDict.Clear();
        // Forgets the channel in the preferences too, so the next run does not find it either.
        LastLoginChannelId = NoChannel;
    }

    /// <summary>
    /// A missing or non-numeric id falls back to the host's first supported channel, or to 0 if it
    /// supports none.
    /// </summary>
    public int GetChannelIdFromAuthDict(IReadOnlyDictionary<string, string> authDict) =>
        int.TryParse(authDict.GetValueOrDefault(LoginChannelIdKey), out int channel) ? channel : GetChannelType(0);

    /// <summary>The login channels that the host supports.</summary>
    public int[] GetChannelTypes() => _channel_types ??=
        [.. Call("doGetSupportChannelTypes").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(word => Number(word, 0))];

    /// <summary>
    /// An index out of range is moved to the nearest end: with two channels, index 5 gives the
    /// second.
    /// </summary>
    public int GetChannelType(int idx) => GetChannelTypes() is [_, ..] types ? types[Math.Clamp(idx, 0, types.Length - 1)] : 0;

    /// <summary>A login and a logout are told once for each authorisation, a new level every time.</summary>
    public bool CheckNeedUploadUserInfo(UserInfoUploadScene scene) =>
        scene == UserInfoUploadScene.LevelUp || Utility.GetBitFalse(_useInfoUploadMask, (int)scene);

    public void SetUserInfo(UserInfoUploadScene scene, UserInfo userInfo)
    {
        // Marked before the host is called, so a repeated check for this scene already says no; a
        // new level passes regardless of its bit.
        Utility.SetBitTrue(ref _useInfoUploadMask, (int)scene);
        userInfo.upload_scene = Text((int)scene);
        Call("setUserInfo", JsonSerializer.Serialize(userInfo));
    }

    private void OnAccountMessage(string message, string text)
    {
        switch (message)
        {
            case "onLoginSuccess":
                OnLoginResult(eSDKLoginResult.Success, text);
                break;
            case "onLoginFailed":
                OnLoginResult(eSDKLoginResult.Failed, text);
                break;
            case "onLoginCancel":
                OnLoginResult(eSDKLoginResult.Cancel, "");
                break;
            case "onSwitchAccount":
                // A switch made on the host's side stores its authorisation here, before the
                // listeners run. A normal login success hands over only the text and leaves
                // storing it to others.
                UpdateAuthDict(ParaseAuthParam(text));
                LoginCallBack?.Invoke(eSDKLoginResult.Switch, text);
                SwitchAccountDlg?.Invoke(text);
                break;
            case "onLogoutSuccess" or "onLogoutFailed":
                // The authorisation is dropped even when the logout failed; listeners learn the
                // outcome from the flag.
                ClearAuthCache();
                LogoutCallback?.Invoke(message == "onLogoutSuccess");
                break;
            case "onLoginChannelUpdate":
                LoginChannelUpdateCallBack?.Invoke();
                break;
        }
    }

    private void OnLoginResult(eSDKLoginResult result, string text)
    {
        // A binding result must not reach LoginCallBack, whose listeners would take it for a login
        // of the account.
        if (_isBinding)
        {
            BindCallBack?.Invoke(result, text);
            return;
        }

        if (result == eSDKLoginResult.Success)
        {
            SetEvent(StatisticsEventNames.SdkLoginSuccess);
        }

        LoginCallBack?.Invoke(result, text);
    }
}
