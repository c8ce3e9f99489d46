/*
 * Carries a hall login from its start to its outcome. Login picks the address, by probing or
 * directly, and Connect opens the line and sends the request built from the device, the host
 * application and the stored session. EndLogin then sorts the answer: none puts the state back to
 * Offline, a complete success goes to OnLoggedIn, and the rest goes to OnRefused, which drops the
 * line and tells the player or schedules another login. The state set by BeginLogin guards the
 * whole path, since Login acts only from Offline.
 */
using System.Net;

namespace Vexmoor.Client;

public sealed partial class HallConnector
{
    private const string OverrideFile = "vexmoor_forceaccount.txt";

    /// <summary>
    /// Number of the latest login. The probe's callback compares its own copy with this, so an
    /// address found for login 3 is ignored once login 4 has begun, even though the state is
    /// Logining again.
    /// </summary>
    private int _loginNumber;

    /// <summary>Told of every login's response, or of null when none came, after the login's own callback.</summary>
    public event Action<CSTcpMsg?>? LoginDlg;

    /// <summary>
    /// Taken from each successful login and sent with the next one. A refusal or ClearSession
    /// empties it, while a login without an answer keeps it.
    /// </summary>
    public string LoginSessionId { get; private set; } = "";

    /// <summary>The account's id at its login channel, as the server has named it.</summary>
    public string AuthId { get; private set; } = "";

    /// <summary>True from the start of a reconnection until its connect has ended.</summary>
    public bool IsReconnectLogin { get; private set; }

    public LOGINTYPE LoginType { get; private set; }

    public void ClearSession() => LoginSessionId = AuthId = "";

    /// <summary>Does nothing unless offline. The callback gets the response, or null when none came.</summary>
    public void Login(bool isLogin_Reconnect, CSTcpMsg.Callback? callback = null)
    {
        // The callback is not run in this case, so a caller must not wait for it while a login is
        // open or done.
        if (State != ConnectionState.Offline)
        {
            return;
        }

        IsReconnectLogin = isLogin_Reconnect;
        LoginType = isLogin_Reconnect ? LOGINTYPE.LOGIN_RECONNECT : LOGINTYPE.LOGIN_NORMAL;
        int login = ++_loginNumber;
        BeginLogin();
        // A gateway's name is no address to probe. Connect has the host application resolve it
        // instead.
        if (!NetworkProbeMgr.Instance.AccCfg.hallOpen || TagUseYunCeng)
        {
            Connect(callback);
            return;
        }

        Network.CheckConnectFailed();
        NetworkProbeMgr.Instance.GetBetterAddress(OriginalSvrAddr, new UrlPort(OriginalSvr).Port, (ip, port) =>
        {
            // Probing takes time, in which the login may have been dropped or replaced by a newer
            // one. Both checks are needed, as the state alone cannot tell two logins apart.
            if (login == _loginNumber && State == ConnectionState.Logining)
            {
                Network.ServerAddr = new UrlPort(ip, port);
                Connect(callback);
            }
        });
    }

    private static void ApplyOverride(CSReqLogin request)
    {
        // Needs at least two lines, of which the second must not be empty: "7" and then "abc"
        // gives Id 7 and DeviceId abc. A missing file or a single line leaves the request as it
        // was.
        if (AppUtil.IsDeveloper && Utility.SearchPersistentText(OverrideFile)?.Split('\n', StringSplitOptions.TrimEntries)
            is [var id, { Length: > 0 } deviceId, ..])
        {
            Log.Warning($"{OverrideFile} replaces the account and the device of this login.");
            request.Id = id;
            request.DeviceId = deviceId;
        }
    }

    private void Connect(CSTcpMsg.Callback? callback)
    {
        // SendPreLoginMsg may have opened the connection already without a login. Its address then
        // stays, and the login goes over that connection.
        if (Network.State == NetworkState.Disconnected)
        {
            UpdateSvrAddrInfo();
        }

        Network.WaitConnectResult(isConnected =>
        {
            IsReconnectLogin = false;
            if (isConnected)
            {
                ReportSuccess();
                Network.SendNow(LoginRequest(), answer => EndLogin(answer, callback));
                // Comes after LoginRequest, which has read AuthInfoDict by now.
                PlatformBridge.Instance.MarkAuthInfoUsed();
            }
            else
            {
                ReportFail();
                EndLogin(null, callback);
            }
        });
    }

    private CSTcpMsg LoginRequest()
    {
        PlatformBridge host = PlatformBridge.Instance;
        var request = new CSReqLogin
        {
            DeviceId = Utility.DeviceUniqueId,
            SessionId = LoginSessionId,
            ChannelUserId = AuthId,
            PlatformType = PLATFORMTYPE.PLATFORMTYPE_ANDROID,
            DeviceType = Device.Model,
            NetType = (NETTYPE)Device.Reachability,
            OsVersion = Device.OperatingSystem,
            AuthSDKCode = { host.AuthInfoDict },
            ChannelType = (CHANELTYPE)host.CurrentChannelId,
            PayChannel = (CHANELTYPE)host.GetPayChannelId(),
            PldSdkDeviceId = host.GetDeviceID(),
            ChannelId = host.GetChannelID(),
            PackageId = host.GetPackageId(),
            ApkVersion = AppUtil.GetAppVersion(),
            ResourceVersion = ResManager.TellBuild(),
            Resolution = host.GetResolution(),
            Country = host.GetCountryCode(),
            Language = Device.Language.ToString(),
        };
        // Comes last, so that it replaces the device id set above.
        ApplyOverride(request);
        return new CSTcpMsg(CSMsgID.REQ_LOGIN) { Req = { Login = request } };
    }

    private void EndLogin(CSTcpMsg? answer, CSTcpMsg.Callback? callback)
    {
        if (answer?.Rsp is not { } response)
        {
            State = ConnectionState.Offline;
        }
        else if (response.ErrCode == RESULT.SUCCESS && SelfPlayerInfo.IsComplete(response.Login))
        {
            OnLoggedIn(response.Login);
        }
        else
        {
            // A success without complete player data is turned into FAIL, so that OnRefused picks
            // its message for a failure and not for a success.
            response.ErrCode = response.ErrCode == RESULT.SUCCESS ? RESULT.FAIL : response.ErrCode;
            OnRefused(response);
        }

        callback?.Invoke(answer);
        Guarded.Call(LoginDlg, answer);
    }

    private void OnLoggedIn(CSRspLogin login)
    {
        PlatformBridge.Instance.AccountAutoLogin = true;
        LoginSessionId = login.SessionId;
        // An answer without an id keeps the one known from before.
        if (login.MapLoginDatas.GetValueOrDefault("id") is { Length: > 0 } authId)
        {
            AuthId = authId;
        }

        // The player's data must be in place before the state changes, because the setter calls
        // its listeners at once.
        SelfPlayerInfo.Instance.Login(login);
        State = ConnectionState.Online;
    }

    private void OnRefused(CSRspBody response)
    {
        LoginSessionId = "";
        // Set before Disconnect, so that the end of the connection finds the state Offline already
        // and raises no second change.
        State = ConnectionState.Offline;
        Disconnect();
        RESULT result = response.ErrCode;
        if (result == RESULT.SERVER_CLOSING)
        {
            // Must follow the Disconnect above, which removes this very task. The other way round,
            // the retry would be cancelled as soon as it was scheduled.
            Scheduler.Instance.AddSingleTask(LoginAfterClosing, RetrySeconds);
            return;
        }

        // With these two results the player is not logged out first; only the notice is shown.
        bool isClosedToAll = result is RESULT.SERVER_STOP or RESULT.PLD_WHITE_LIST_AUTHENTIC_FAIL;
        if (!isClosedToAll && OnlineState.IsInstanceActive)
        {
            OnlineState.Instance.ProcessLogout(result == RESULT.AUTHENTIC_FAIL);
        }

        // After the logout, which closes every window.
        if (isClosedToAll || result is RESULT.ACCOUNT_FROZED or RESULT.DEV_FROZED)
        {
            UIPopupLoginNotice.Show(response.Login?.Notice?.Data ?? [], bQuit: true, result);
        }
        else if (result == RESULT.APKVERSION_NOT_MATCH)
        {
            TellOfOtherBuild(response.ErrMsg);
        }
        else if (result != RESULT.FAIL || !FullDisk.Tell())
        {
            UIPopupTips.Show(Localization.GetText("Login_32") + GameUtil.GetErrorCodeMsg((uint)result));
        }
    }

    /// <param name="serversBuild">As <see cref="ResManager.TellBuild"/> gives it for the server's own game.</param>
    private void TellOfOtherBuild(string serversBuild)
    {
        bool isHere = IPAddress.TryParse(Network.ServerAddr.Url, out IPAddress? server) && IPAddress.IsLoopback(server);
        UIPopupDialog.Open1(Localization.GetText("Login_0"), Localization.GetText(isHere ? "Login_OtherBuildHere" : "Login_OtherBuild"),
            Localization.GetText("Common_Ok"),
            msg2: Localization.GetText("Login_Builds", MatchBuild.MarkOf(ResManager.TellBuild()), MatchBuild.MarkOf(serversBuild)));
    }

    /// <summary>
    /// A named method, so that Disconnect and Uninitialize can remove the scheduled task by it.
    /// </summary>
    private void LoginAfterClosing() => Login(isLogin_Reconnect: false);
}
