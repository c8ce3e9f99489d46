/*
 * Logs in to the battle server and turns the answer into a new or resumed match. Login drops the
 * old line, settles the address and hands over to Connect, which sends the request once the
 * connection stands. EndLogin sorts the outcome into no answer, success or refusal, and invokes
 * the callback last. Sending is paused in Login and resumed in OnLoggedIn, once the new key is
 * set.
 */
namespace Vexmoor.Client;

public sealed partial class BattleConnector
{
    /// <summary>
    /// Number of the latest attempt. If attempt 4 is still probing addresses when attempt 5 begins,
    /// the probe of 4 finds 5 here and is ignored.
    /// </summary>
    private int _loginNumber;

    /// <summary>The current login goes through a protective gateway.</summary>
    public bool TagUseYunCeng { get; private set; }

    /// <summary>Failed connects since the last one that succeeded.</summary>
    public int FailedCnt { get; private set; }

    /// <summary>Connects afresh and logs in to <see cref="LoginParam"/>, if any. The callback gets the response, or null.</summary>
    public void Login(CSTcpMsg.Callback? loginCallback = null)
    {
        // With no match to join, the present line is left alone and the callback is not invoked.
        if (LoginParam is not { } match)
        {
            return;
        }

        Disconnect();
        int login = ++_loginNumber;
        BeginLogin();

        // The server changes its key when it reads the login, so nothing may follow that request until its answer is here.
        Network.PauseSend = true;
        ResolveAddress(match.SvrAddr);
        // A gateway address skips the probe, because the probe starts from the match's own address
        // and its result would overwrite the gateway's.
        if (!NetworkProbeMgr.Instance.AccCfg.battleOpen || TagUseYunCeng)
        {
            Connect(match, loginCallback);
            return;
        }

        UrlPort origin = match.SvrAddr;
        NetworkProbeMgr.Instance.GetBetterAddress(origin.Url, origin.Port, (ip, port) =>
        {
            // The number catches a newer login; the state catches an attempt that ended without
            // one.
            if (login == _loginNumber && State == ConnectionState.Logining)
            {
                Network.ServerAddr = new UrlPort(ip, port);
                Connect(match, loginCallback);
            }
        });
    }

    private static CSTcpMsg LoginRequest(BattleLoginParam match) => new(CSMsgID.REQ_PVP_LOGIN)
    {
        Req =
        {
            PvpLogin = new CSReqPvpLogin
            {
                Id = SelfPlayerInfo.Instance.UserId,
                DeviceId = Utility.DeviceUniqueId,
                PvpId = match.BattleId,
                VersionCode = (uint)AppUtil.GetVersionCode(),
                ApkVersion = AppUtil.GetAppVersion(),
                ResourceVersion = ResManager.TellBuild(),
            },
        },
    };

    private static void ResumeMatch(MatchLine match, CSRspPvpLogin login)
    {
        if (BattleLoadingState.IsInstanceActive)
        {
            // A login can only raise this flag: time left over does not clear a true that was set
            // earlier.
            BattleLoadingState.Instance.AllPlayerReady |= login.LoadingUILeftTime == 0;
            ShowWhoIsReady(login);
        }

        // At sequence 0 no frames are requested and no readiness is sent. Otherwise the request
        // starts from what this client has complete, not from the server's CurSeq.
        if (login.CurSeq != 0)
        {
            if (BattleStuff.BattleContext?.FrameSynchr is NetworkFrameSynchr stream)
            {
                stream.RequestSeqs(stream.CompleteSeqCount);
            }

            match.SendClientReady();
        }
    }

    /// <summary>The others were told of each when it was ready, and this client was away.</summary>
    private static void ShowWhoIsReady(CSRspPvpLogin login)
    {
        foreach (string userId in login.ReadyPlayers)
        {
            BattleState.Instance.NtfPlayerReady(new CSNtfPvpPlayerReady { Id = userId });
        }
    }

    /// <summary>
    /// Sets Network.ServerAddr for this attempt. Only text with exactly one colon and a host that
    /// is not an IP address goes through the gateway; other addresses are used as they stand.
    /// </summary>
    private void ResolveAddress(string address)
    {
        // Before the address changes: the failure belongs to the one that was tried.
        Network.CheckConnectFailed();
        TagUseYunCeng = false;
        if (address.Split(':') is [var host, var port] && !NetworkUtil.IsIPAdress(host))
        {
            TagUseYunCeng = true;
            address = PlatformBridge.Instance.GetYunCengAddress(host, port);
        }

        if (address != "")
        {
            Network.ServerAddr = address;
        }
    }

    private void Connect(BattleLoginParam match, CSTcpMsg.Callback? callback) => Network.WaitConnectResult(isConnected =>
    {
        // Compared as text with the match's address, so a gateway address that differs from it
        // counts as accelerated too.
        bool isAccelerated = Network.ServerAddr.ToString() != match.SvrAddr;
        if (isConnected)
        {
            NetworkEvents.Send(StatisticsEventNames.BattleNetConnectSuccess,
                ("YunCeng", TagUseYunCeng), ("Addr", Network.ServerAddr), ("FailedCnt", FailedCnt), ("Accelerate", isAccelerated));
            // Cleared only after the event is sent: a success after two failures reports 2, and
            // counting then restarts from 0.
            FailedCnt = 0;
            // PauseSend is still set at this point, and the login is the one request that has to
            // go out regardless.
            Network.SendNow(LoginRequest(match), answer => EndLogin(answer, callback));
            return;
        }

        FailedCnt++;
        NetworkEvents.Send(StatisticsEventNames.BattleNetConnectFailed,
            ("YunCeng", TagUseYunCeng), ("Addr", Network.ServerAddr), ("Code", Network.GetErrorCode()), ("FailedCnt", FailedCnt),
            ("Accelerate", isAccelerated));
        EndLogin(null, callback);
    });

    /// <summary>
    /// No answer drops the line but keeps LoginParam, so a later Login can try the same match. A
    /// refusal goes to OnRefused, which gives the match up.
    /// </summary>
    private void EndLogin(CSTcpMsg? answer, CSTcpMsg.Callback? callback)
    {
        if (answer?.Rsp is not { } response)
        {
            Disconnect();
        }
        else if (response is { ErrCode: RESULT.SUCCESS, PvpLogin: { TcpKey.Length: CsMsgCryptor.KeyLength } login } && OnLoggedIn(login))
        {
            Log.Info($"Joined match {login.PvpId} at sequence {login.CurSeq}.");
        }
        else
        {
            // A success code gets here when the key has the wrong length or OnLoggedIn returned
            // false. It becomes FAIL in the answer itself, so the callback sees a failure too.
            response.ErrCode = response.ErrCode == RESULT.SUCCESS ? RESULT.FAIL : response.ErrCode;
            OnRefused(response.ErrCode);
        }

        callback?.Invoke(answer);
    }

    /// <summary>False for a match whose mode this client does not know.</summary>
    private bool OnLoggedIn(CSRspPvpLogin login)
    {
        // The key must be set before sending resumes, or requests would go out under the old one.
        Network.CryptKey = login.TcpKey.ToByteArray();
        Network.PauseSend = false;
        LoginRetryCnt = 0;
        LastLoginRetryTime = double.NegativeInfinity;
        _needsConsent = false;
        State = ConnectionState.Online;
        // A running match means this was a reconnect: its state is kept and only brought up to
        // date.
        if (Match is { } running)
        {
            ResumeMatch(running, login);
            return true;
        }

        // The line is already Online here. Returning false leads EndLogin to OnRefused, whose
        // Leave takes it down again.
        if (BattleCreateInfo.Create(login, SelfPlayerInfo.Instance.UserId) is not { } info)
        {
            return false;
        }

        // A local match gives way to one that others wait for.
        if (BattleState.IsInstanceActive)
        {
            OnlineState.Instance.EnterHall();
        }

        BattleServices.Connection = new MatchLine(this);
        OnlineState.Instance.Fsm.EnterState(BattleState.Name, info);
        // Reports to BattleState.Instance, so it has to come after the state is entered.
        ShowWhoIsReady(login);
        TeamManager.Instance.ReqJoinTeamOfMatch(login.Players);
        return true;
    }

    private void OnRefused(RESULT result)
    {
        // Clears LoginParam, which stops KeepAlive from logging in again. Match is read from
        // BattleState, so the check below still finds a running match.
        Leave();
        UIPopupTips.Show(GameUtil.GetErrorCodeMsg("PvpLogin_", (uint)result));
        if (Match != null)
        {
            BattleState.Instance.ProcessLeaveBattle();
        }
    }
}
