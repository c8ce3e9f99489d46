/*
 * Ties one match to the battle connection for as long as the match lasts. The constructor
 * registers the notice handlers, which pass bodies on to BattleState or to SequenceArrived.
 * Reports go out either through Send, which may fail, or through SendMsgUntilSuccess for those
 * that have to get through. Disconnect ends the use: it closes this object for good, unregisters
 * the handlers and leaves the connector.
 */
namespace Vexmoor.Client;

/// <summary>One match's use of the <see cref="BattleConnector"/>: its reports become requests, and the notices reach its states.</summary>
internal sealed class MatchLine : IBattleServer
{
    private readonly BattleConnector _connector;
    /// <summary>
    /// Set by Disconnect and not cleared again, so a new match needs a new MatchLine.
    /// </summary>
    private bool _isClosed;

    public MatchLine(BattleConnector connector)
    {
        _connector = connector;
        connector.Network.RegisterMsgCallback(this);
    }

    public event Action<CSNtfPvpSeq>? SequenceArrived;

    public int DelayMs => (int)_connector.Network.DelayMs;

    public void SendAction(CSReqRepPvpAction action, Action refused) =>
        Send(new CSTcpMsg(CSMsgID.REQ_REP_PVP_ACTION) { Req = { RepPvpAction = action } }, IfRefused(refused), canRepeat: true);

    /// <summary>
    /// The answer gets null for a refusal as well as for a lost or closed line, so the caller
    /// cannot tell these apart.
    /// </summary>
    public void RequestSequences(CSReqPvpSeqs request, Action<CSRspPvpSeqs?> answer) =>
        Send(new CSTcpMsg(CSMsgID.REQ_PVP_SEQS) { Req = { PvpSeqs = request } },
            response => answer(response is { Rsp.ErrCode: RESULT.SUCCESS } ? response.Rsp.PvpSeqs : null),
            canRepeat: true, checkTimeout: false);

    public void SendProgress(uint percent) =>
        Send(new CSTcpMsg(CSMsgID.REQ_LOADING_PROGRESS) { Req = { LoadingProgress = new() { Progress = percent } } });

    public void SendPlayerReady() => BattleConnector.SendMsgUntilSuccess(new CSTcpMsg(CSMsgID.REQ_PVP_PLAYER_READY));

    public void SendClientReady() => BattleConnector.SendMsgUntilSuccess(new CSTcpMsg(CSMsgID.REQ_PVP_CLIENT_READY));

    public void SendRoundReport(CSReqRoundReport report) => Send(new CSTcpMsg(CSMsgID.REQ_ROUND_REPORT) { Req = { RoundReport = report } });

    public void SendPlayerFinish(CSReqPlayerFinish report) =>
        BattleConnector.SendMsgUntilSuccess(new CSTcpMsg(CSMsgID.REQ_PLAYER_FINISH) { Req = { PlayerFinish = report } }, isRepeat: true);

    public void SendEnd(CSReqPvpEnd report, Action refused) =>
        BattleConnector.SendMsgUntilSuccess(
            new CSTcpMsg(CSMsgID.REQ_PVP_END) { Req = { PvpEnd = report } }, IfRefused(refused).Invoke, isRepeat: true);

    public void Drop(bool askPlayer)
    {
        // After Disconnect this match has no more say over the connector, so a late call must not
        // drop its line.
        if (!_isClosed)
        {
            _connector.Drop(askPlayer);
        }
    }

    public void Disconnect()
    {
        // Set first, so that whatever the steps below set off already finds this line closed.
        _isClosed = true;
        BattleServices.Connection = null;
        TcpNetwork network = _connector.Network;
        network.UnregisterMsgCallback(this);
        // The delays are read before Leave, while the connection they describe is still in use.
        NetworkEvents.Send(StatisticsEventNames.BattleNetStatus,
            ("Average", network.AverageDelayMs), ("Max", network.MaxDelayMs), ("Min", network.MinDelayMs),
            ("IpPort", network.ServerAddr));
        _connector.Leave();
    }

    // A line that is lost has refused nothing.
    private static CSTcpMsg.Callback IfRefused(Action refused) => answer =>
    {
        // The pattern needs an answer to match: null and SUCCESS do nothing, while FAIL, for
        // example, runs the callback.
        if (answer is { Rsp.ErrCode: not RESULT.SUCCESS })
        {
            refused();
        }
    };

    private static void Deliver<T>(T? body, Action<T>? handler)
    {
        // A notice whose body is missing is dropped here, so handlers called through this method
        // do not have to check for null.
        if (body != null)
        {
            handler?.Invoke(body);
        }
    }

    private void Send(CSTcpMsg msg, CSTcpMsg.Callback? callback = null, bool canRepeat = false, bool checkTimeout = true)
    {
        if (_isClosed)
        {
            // Answers at once, before Send returns, so that a caller is not left waiting.
            // IfRefused ignores this null, and RequestSequences passes it on as null.
            callback?.Invoke(null);
        }
        else
        {
            BattleConnector.SendMsg(msg, callback, canRepeat, checkTimeout);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_SEQ)]
    private void OnSequence(CSTcpMsg msg) => Deliver(msg.Ntf.PvpSeq, SequenceArrived);

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_PLAYER_READY)]
    private void OnPlayerReady(CSTcpMsg msg) => Deliver(msg.Ntf.NtfPvpPlayerReady, BattleState.Instance.NtfPlayerReady);

    [CsTcpMsgCallback(CSMsgID.NTF_LOADING_PROGRESS)]
    private void OnProgress(CSTcpMsg msg) => Deliver(msg.Ntf.LoadingProgress, BattleState.Instance.NtfPlayerProgress);

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_BEGIN)]
    private void OnBegin(CSTcpMsg msg) => BattleState.Instance.OnPvpBegin();

    [CsTcpMsgCallback(CSMsgID.NTF_PLAYER_FINISH)]
    private void OnPlayerFinish(CSTcpMsg msg) => BattleState.Instance.OnPlayerFinishNtf(msg.Ntf.PlayerFinish);

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_END)]
    private void OnEnd(CSTcpMsg msg) => BattleState.Instance.OnPvpEndNtf(msg.Ntf.PvpEnd);
}
