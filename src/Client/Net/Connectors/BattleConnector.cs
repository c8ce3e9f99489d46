namespace Vexmoor.Client;

/// <summary>Which match to join, and the "host:port" of its server.</summary>
public sealed class BattleLoginParam
{
    public ulong BattleId { get; set; }

    public string SvrAddr { get; set; } = "";
}

/// <summary>The line to the battle server. Its login enters the match; while the match runs it logs in again whenever it drops.</summary>
[AutoCreateSingleton]
public sealed partial class BattleConnector : Connector<BattleConnector>
{
    private const float ResendSeconds = 1;

    // Seconds without the running match's stream, which comes ten times a second. After a short stop everything that was sent still
    // arrives; a new login would lose it.
    private const double SecondsUntilMarked = 1.5;
    private const double SecondsUntilTold = 3;
    private const double SecondsUntilLogin = 10;

    private readonly Action<ButtonType> _onRetryAnswer;
    private bool _needsConsent;
    private double _silence;
    private long _bytesRead;

    public BattleConnector() : base(needSvrId: false, reachabilityInterval: 1) => _onRetryAnswer = OnConfirmRetryLogin;

    /// <summary>None while no match is joined.</summary>
    public BattleLoginParam? LoginParam { get; set; }

    /// <summary>The running match stands still, as nothing comes from the server, even if the connection seems whole.</summary>
    public static bool IsStalled => HasInstance && Instance._silence > SecondsUntilMarked;

    private static MatchLine? Match => BattleState.Instance?.Server as MatchLine;

    /// <summary>Sends a request of the match, after a new login if the line is down. See <see cref="HallConnector.SendMsg"/>.</summary>
    public static void SendMsg(
        CSTcpMsg msg, CSTcpMsg.Callback? callback = null, bool canRepeat = false, bool checkTimeout = true, Action<CSTcpMsg>? late = null)
    {
        Instance.LoginIfOffline();
        Instance.Network.SendUnlessAwaited(msg, callback, canRepeat, checkTimeout, late);
    }

    /// <summary>Sends again, a second after each failure, until a response comes or the match is left.</summary>
    public static void SendMsgUntilSuccess(CSTcpMsg msg, Action<CSTcpMsg>? callback = null, bool isRepeat = false)
    {
        if (Match is not { } match)
        {
            return;
        }

        BattleConnector battle = Instance;
        if (battle.State == ConnectionState.Offline || !battle.Network.SendUnlessAwaited(msg, OnAnswer, isRepeat, checkTimeout: true))
        {
            battle.LoginIfOffline();
            OnAnswer(null);
        }

        void OnAnswer(CSTcpMsg? answer)
        {
            if (answer == null)
            {
                Scheduler.Instance.AddSingleTask(Resend, ResendSeconds);
            }
            else
            {
                callback?.Invoke(answer);
            }
        }

        void Resend()
        {
            if (Match == match)
            {
                SendMsgUntilSuccess(msg, callback, isRepeat);
            }
        }
    }

    /// <summary>Drops the line; with <paramref name="askPlayer"/> it stays down until the player wants another try.</summary>
    internal void Drop(bool askPlayer)
    {
        _needsConsent |= askPlayer;
        Disconnect();
    }

    /// <summary>Ends the match's use of the line.</summary>
    internal void Leave()
    {
        LoginParam = null;
        Disconnect();
        LoginRetryCnt = 0;
        _needsConsent = false;
        _silence = 0;
        ForgetReachability();
        UIPopupDialog.Withdraw(_onRetryAnswer);
    }

    protected override void KeepAlive()
    {
        // Also after the last fight: the server's verdict is still to come.
        if (LoginParam == null || Match == null || BattleEndState.IsInstanceActive)
        {
            return;
        }

        if (CheckReachability() is { } before)
        {
            _needsConsent = false;
            UIPopupDialog.Withdraw(_onRetryAnswer);
            if (before != Reachability.Carrier)
            {
                Login();
            }
        }

        WatchStream();
        if (State != ConnectionState.Offline)
        {
            UIPopupDialog.Withdraw(_onRetryAnswer);
        }
        else if (LoginRetryCnt < MaxLogins && !_needsConsent)
        {
            if (SecondsSinceLogin > RetrySeconds)
            {
                Login();
            }
        }
        else if (!UIPopupDialog.IsWaitingCallback(_onRetryAnswer))
        {
            UIPopupDialog.OpenYesNo(Localization.GetText("Common_Prompt"), Localization.GetText("PvpLoginFailRetry"), _onRetryAnswer);
        }
    }

    private void WatchStream()
    {
        // Bytes count, as what was missed in a long absence comes in one answer, which takes its time on a slow line. In game time a long
        // frame, or the machine's sleep, counts for a moment only: what has arrived since is yet to be read.
        double before = _silence;
        bool isStreaming = BattleRunState.IsInstanceActive;
        _silence = isStreaming && Network.BytesRead <= _bytesRead ? before + Time.Delta : 0;
        _bytesRead = Network.BytesRead;
        Network.LongestSilence = isStreaming ? SecondsUntilLogin : TcpNetwork.TimeOut;
        if (before <= SecondsUntilTold && _silence > SecondsUntilTold)
        {
            UIPopupTips.ShowLocalized("Login_11", negativeFeedbackAudio: true);
        }

        if (_silence > SecondsUntilLogin && State == ConnectionState.Online)
        {
            Disconnect(SocketErrorEx.HeartBeatTimeOut);
        }
    }

    private void LoginIfOffline()
    {
        if (State == ConnectionState.Offline && !_needsConsent)
        {
            Login();
        }
    }

    private void OnConfirmRetryLogin(ButtonType button)
    {
        if (button == ButtonType.Button1)
        {
            LoginRetryCnt = 0;
            _needsConsent = false;
            Login();
        }
        else if (button == ButtonType.Button2)
        {
            OnlineState.Instance.ProcessLogout(false);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_KICKOFF)]
    private void OnKickOff(CSTcpMsg msg)
    {
        Disconnect();
        if (msg.Ntf.KickOff?.Reason == REASON.INACTIVE)
        {
            Login();
        }
        else if (Match != null)
        {
            BattleState.Instance.ProcessLeaveBattle();
        }
    }
}
