namespace Vexmoor.Client;

/// <summary>The line to the hall server. It logs the player in, keeps that login alive, and carries every request of the lobby.</summary>
[AutoCreateSingleton]
public sealed partial class HallConnector : Connector<HallConnector>
{
    private const double QuietAfterResume = 5;
    private const float KickTipSeconds = 8;

    private readonly Action<ButtonType> _onRetryAnswer;
    private double _lastFailTime = double.NegativeInfinity;

    public HallConnector() : base(needSvrId: true, reachabilityInterval: 1) => _onRetryAnswer = OnConfirmRetryLogin;

    /// <summary>Set while the application's package is under review, which hides parts of the lobby.</summary>
    public bool TagPackageCheckSkip { get; set; }

    /// <summary>Failed connects since the last one that succeeded.</summary>
    public int FailedCnt { get; private set; }

    private bool IsAskingPlayer => UIPopupDialog.IsWaitingCallback(_onRetryAnswer);

    private bool IsAccelerated => Network.ServerAddr.ToString() != OriginalSvr;

    /// <summary>
    /// Sends a request of the lobby, after a new login if the line is down. The callback gets the response, or null when none came.
    /// Without <paramref name="canRepeat"/> the request is dropped while an earlier one of its id is unanswered, and its callback
    /// never runs.
    /// </summary>
    /// <param name="late">Gets a response that comes after the time-out.</param>
    public static void SendMsg(
        CSTcpMsg msg, CSTcpMsg.Callback? callback = null, bool canRepeat = false, bool checkTimeout = true, Action<CSTcpMsg>? late = null)
    {
        HallConnector hall = Instance;
        if (hall.Network.State == NetworkState.Disconnected)
        {
            hall.Reconnect();
        }

        hall.Network.SendUnlessAwaited(msg, callback, canRepeat, checkTimeout, late);
    }

    /// <summary>Like <see cref="SendMsg"/> for a request that needs no account: it connects, but does not log in.</summary>
    public static void SendPreLoginMsg(CSTcpMsg msg, CSTcpMsg.Callback? callback = null, bool canRepeat = false, bool checkTimeout = true)
    {
        HallConnector hall = Instance;
        if (hall.Network.State == NetworkState.Disconnected)
        {
            hall.UpdateSvrAddrInfo();
            hall.Network.Connect();
        }

        hall.Network.SendUnlessAwaited(msg, callback, canRepeat, checkTimeout);
    }

    public override void Initialize()
    {
        base.Initialize();
        ConnectionStateChangeCallback += ReportBreak;
    }

    public override void Uninitialize()
    {
        Scheduler.Instance.RemoveTask(LoginAfterClosing);
        base.Uninitialize();
    }

    public override void Disconnect(int errorCode = 0)
    {
        Scheduler.Instance.RemoveTask(LoginAfterClosing);
        base.Disconnect(errorCode);
    }

    /// <summary>Logs in anew on a line that is down, unless the player is being asked about that.</summary>
    public void Reconnect()
    {
        if (!IsAskingPlayer)
        {
            Login(isLogin_Reconnect: true);
        }
    }

    public void ReportSuccess()
    {
        NetworkEvents.Send(StatisticsEventNames.HallNetConnectSuccess,
            ("YunCeng", TagUseYunCeng), ("OrginAddr", OriginalSvr), ("Addr", Network.ServerAddr), ("FailedCnt", FailedCnt),
            ("Accelerate", IsAccelerated));
        FailedCnt = 0;
    }

    public void ReportFail()
    {
        FailedCnt++;
        _lastFailTime = Time.Real;
        NetworkEvents.Send(StatisticsEventNames.HallNetConnectFailed,
            ("YunCeng", TagUseYunCeng), ("OrginAddr", OriginalSvr), ("Addr", Network.ServerAddr), ("Code", Network.GetErrorCode()),
            ("FailedCnt", FailedCnt), ("Accelerate", IsAccelerated));
    }

    protected override void KeepAlive()
    {
        // A client that was never given a server plays its local matches undisturbed.
        if (!Network.ServerAddr.IsValid)
        {
            return;
        }

        if (CheckReachability() is { } before)
        {
            UIPopupDialog.Withdraw(_onRetryAnswer);
            if (before != Reachability.Carrier && OnlineState.IsInstanceActive)
            {
                Disconnect(SocketErrorEx.ReachabilityChange);
                Login(isLogin_Reconnect: true);
            }
        }

        if (State != ConnectionState.Offline)
        {
            UIPopupDialog.Withdraw(_onRetryAnswer);
        }
        else if (OnlineState.IsInstanceActive && LoginRetryCnt < MaxLogins && SecondsSinceLogin > RetrySeconds)
        {
            Login(isLogin_Reconnect: true);
        }
        else if (HallState.IsInstanceActive && LoginRetryCnt >= MaxLogins && !IsAskingPlayer)
        {
            AskPlayer();
        }
    }

    private static void ExplainKick(REASON reason)
    {
        if (reason == REASON.SERVER_STOPING)
        {
            // A dialog would at once be replaced by the login's own, which finds the server gone.
            UIPopupTips.ShowLocalized("Kick_ServerStopped", KickTipSeconds);
            return;
        }

        UIPopupDialog.Open1(Localization.GetText("Common_Prompt"),
            Localization.GetText(reason == REASON.RELOGIN ? "Kick_OtherLogin" : "Kick_ByServer"), Localization.GetText("Common_Ok"));
    }

    private void AskPlayer()
    {
        UIPopupCandyTips.DestroyInstance();
        UIPopupRules.DestroyInstance();
        UIPopupChessTips.Hide();

        // Requests that have not left by now would surprise the player later, and their locks would lie over the question.
        Network.Disconnect();
        UIScreenLock.Reset();

        // Logins that failed during a match say nothing about the server as it is now.
        bool hasJustFailed = Time.Real - _lastFailTime < RetrySeconds;
        UIPopupDialog.Open2(Localization.GetText("Common_Prompt"), Localization.GetText("NetExp_0"), Localization.GetText("NetExp_1"),
            Localization.GetText("NetExp_2"), _onRetryAnswer,
            hasJustFailed ? Localization.GetText("Login_NoAnswer", Network.ServerAddr) : null);
    }

    private void OnConfirmRetryLogin(ButtonType button)
    {
        if (button == ButtonType.None)
        {
            return;
        }

        LoginRetryCnt = 0;
        if (button == ButtonType.Button2)
        {
            OnlineState.Instance.ProcessLogout(false);
        }
        else
        {
            // Not at the next retry: until a login begins, nothing keeps the player from paying again for what may be booked.
            Login(isLogin_Reconnect: true);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_KICKOFF)]
    private void NtfKickOff(CSTcpMsg msg)
    {
        Disconnect();
        if (msg.Ntf.KickOff?.Reason is { } reason and (REASON.SYSTEM or REASON.RELOGIN or REASON.SERVER_STOPING))
        {
            PlatformBridge.Instance.AccountAutoLogin = false;

            // A server that stops ends no login at the host: a guest who then pressed "Start" would get another account.
            OnlineState.Instance?.ProcessLogout(platformLogout: reason != REASON.SERVER_STOPING);

            // After the logout, which closes every window.
            ExplainKick(reason);
        }
    }

    private void ReportBreak(ConnectionState old, ConnectionState state)
    {
        bool hasJustResumed = Boot.HasInstance && Time.Real - Boot.Instance.LastResumeTime < QuietAfterResume;
        if (old == ConnectionState.Online && Network.GetErrorCode() != 0 && !hasJustResumed)
        {
            NetworkEvents.Send(StatisticsEventNames.HallNetConnectBreak,
                ("YunCeng", TagUseYunCeng), ("OrginAddr", OriginalSvr), ("Addr", Network.ServerAddr), ("Code", Network.GetErrorCode()),
                ("Accelerate", IsAccelerated));
        }
    }
}
