/*
 * Joins a client directly to a BattleRelay, without a network. Requests reach the relay within the
 * call, and its messages gather in an inbox that Deliver hands on, in order or scrambled by a
 * seeded random source. Callbacks for requested sequences queue separately and are answered by
 * Deliver, or with null by Close.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>One user's line to a relay in this process. What the relay sends waits until <see cref="Deliver"/>.</summary>
public sealed class RelayLine(BattleRelay relay, string userId) : IRelayLink, IBattleConnection
{
    private readonly List<CSTcpMsg> _inbox = [];
    private readonly Queue<Action<CSRspPvpSeqs>> _awaited = [];

    public event Action<CSNtfPvpSeq> SequenceArrived;

    public bool IsUp { get; private set; }

    /// <summary>The server's verdicts, as they were delivered.</summary>
    public List<CSNtfBody> Verdicts { get; } = [];

    public CSRspPvpLogin Login()
    {
        IsUp = true;
        Request(new(CSMsgID.REQ_PVP_LOGIN) { Req = { PvpLogin = new() { PvpId = relay.Match.PvpId, Id = userId } } });
        // The relay answers within the call, so the login answer is the last message now; the next
        // two requests may append others.
        CSRspPvpLogin answer = _inbox[^1].Rsp.PvpLogin;
        Request(new(CSMsgID.REQ_PVP_PLAYER_READY));
        Request(new(CSMsgID.REQ_PVP_CLIENT_READY));
        return answer;
    }

    public void Request(CSTcpMsg request)
    {
        if (IsUp)
        {
            relay.Receive(this, request);
        }
    }

    /// <summary>With <paramref name="mischief"/> the messages come in any order, and sequences also twice or not at all.</summary>
    public void Deliver(Random mischief = null)
    {
        // Handlers may send requests whose answers land in the inbox at once, so the loop runs
        // over a copy and those wait for the next delivery.
        CSTcpMsg[] arrived = [.. _inbox];
        _inbox.Clear();
        mischief?.Shuffle(arrived);
        foreach (CSTcpMsg message in arrived)
        {
            if (message.Head.MsgId == CSMsgID.RSP_PVP_SEQS)
            {
                // Answers carry no link to their request: the oldest callback gets whichever
                // answer comes first, even after a shuffle.
                _awaited.Dequeue()(message.Rsp.PvpSeqs.Clone());
            }
            else if (message.Head.MsgId is CSMsgID.NTF_PLAYER_FINISH or CSMsgID.NTF_PVP_END)
            {
                Verdicts.Add(message.Ntf);
            }

            // Next(3) yields 0, 1 or 2 copies, so a sequence can be lost, single or doubled;
            // without mischief it is exactly one.
            for (int copies = mischief?.Next(3) ?? 1; copies > 0 && message.Head.MsgId == CSMsgID.NTF_PVP_SEQ; copies--)
            {
                SequenceArrived?.Invoke(message.Ntf.PvpSeq.Clone());
            }
        }
    }

    public void SendAction(CSReqRepPvpAction action, Action refused)
    {
        Request(new(CSMsgID.REQ_REP_PVP_ACTION) { Req = { RepPvpAction = action } });
        // Works only because the relay replies within Request, which leaves its verdict at the end
        // of the inbox.
        if (_inbox is [.., { Head.MsgId: CSMsgID.RSP_REP_PVP_ACTION, Rsp.ErrCode: not RESULT.SUCCESS }])
        {
            refused?.Invoke();
        }
    }

    public void RequestSequences(CSReqPvpSeqs request, Action<CSRspPvpSeqs> answer)
    {
        _awaited.Enqueue(answer);
        Request(new(CSMsgID.REQ_PVP_SEQS) { Req = { PvpSeqs = request } });
    }

    public void Drop(bool askPlayer) => Close();

    public void Close()
    {
        IsUp = false;
        _inbox.Clear();
        relay.Disconnected(this);
        // The line is already down, so a callback that asks again reaches no relay. Each callback
        // leaves the queue before it runs, so a nested Close through Drop cannot answer it twice.
        while (_awaited.TryDequeue(out Action<CSRspPvpSeqs> answer))
        {
            answer(null);
        }
    }

    void IRelayLink.Send(CSTcpMsg message) => _inbox.Add(message);

    void IRelayLink.UseKey(byte[] key)
    {
    }
}
