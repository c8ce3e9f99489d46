/*
 * Keeps the chat line logged in for as long as the hall is online. The inherited per-frame update
 * calls KeepAlive, which starts Login when a try is due. Login asks the hall for a ticket,
 * OnTicket connects to the address in it and sends the chat login, and OnLoginAnswer makes the
 * line Online. A refusal on the way disconnects, which leaves the next try to KeepAlive.
 */
namespace Vexmoor.Client;

/// <summary>The line to the chat server. The hall hands out its address and a ticket; it falls with the hall's line.</summary>
[AutoCreateSingleton]
public sealed class ChatConnector() : Connector<ChatConnector>(needSvrId: false, reachabilityInterval: 2)
{
    private const double ChatRetrySeconds = 5;

    private readonly HallConnector _hall = HallConnector.Instance;

    public override void Initialize()
    {
        base.Initialize();
        _hall.Network.StateChangeCallback += OnHallNetworkChange;
    }

    public override void Uninitialize()
    {
        // Taken off before the base tears down its own network, so that the hall no longer calls
        // into this connector.
        _hall.Network.StateChangeCallback -= OnHallNetworkChange;
        base.Uninitialize();
    }

    /// <summary>Does nothing unless this line is offline and the hall's is online.</summary>
    public void Login()
    {
        if (State == ConnectionState.Offline && _hall.State == ConnectionState.Online)
        {
            BeginLogin();

            // Repeats are allowed, as a dropped request would leave the login open for ever.
            HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_APPLY_CHAT) { Req = { ApplyChat = new() } }, OnTicket, canRepeat: true);
        }
    }

    protected override void KeepAlive()
    {
        if (State != ConnectionState.Offline || _hall.State != ConnectionState.Online)
        {
            return;
        }

        CheckReachability();
        // The count is compared before BeginLogin raises it, so counts 0 to 5 each allow a login
        // and the sixth try is the last. After that only a reset helps, such as the one
        // CheckReachability makes when the kind of network changes.
        if (HallState.IsInstanceActive && SecondsSinceLogin > ChatRetrySeconds && LoginRetryCnt <= MaxLogins)
        {
            Login();
        }
    }

    private void OnTicket(CSTcpMsg? answer)
    {
        // The answer may come after the login was given up, for instance because the hall's line
        // fell meanwhile; its ticket is then not used.
        if (State != ConnectionState.Logining
            || answer?.Rsp is not { ErrCode: RESULT.SUCCESS, ApplyChat: { ChatTCPSvrAddr: not "" } ticket })
        {
            Disconnect();
            return;
        }

        Network.ServerAddr = ticket.ChatTCPSvrAddr;
        Network.WaitConnectResult(isConnected =>
        {
            if (isConnected)
            {
                var login = new CSReqChatLogin { Id = SelfPlayerInfo.Instance.UserId, SessionId = ticket.SessionId };
                Network.SendNow(new CSTcpMsg(CSMsgID.REQ_CHAT_LOGIN) { Req = { ChatLogin = login } }, OnLoginAnswer);
            }
        });
    }

    private void OnLoginAnswer(CSTcpMsg? answer)
    {
        if (answer is not { Rsp.ErrCode: RESULT.SUCCESS })
        {
            Disconnect();
            return;
        }

        LoginRetryCnt = 0;
        State = ConnectionState.Online;
    }

    private void OnHallNetworkChange(NetworkState old, NetworkState state)
    {
        if (state == NetworkState.Disconnected)
        {
            Disconnect();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_KICKOFF)]
    private void NtfKickOff(CSTcpMsg msg) => Disconnect();
}
