namespace Vexmoor.Client.Tests;

/// <summary>A battle server that notes what it is sent. Its stream is empty and stands still until it is told to relay.</summary>
internal sealed class FakeBattleServer : IBattleServer
{
    private const int SequenceMs = 500;

    private readonly List<CSDTPvpSeq> _stream = [];
    private readonly PlayerSeq _sent = new() { Index = 1 };
    private double _nextSequence;

    public event Action<CSNtfPvpSeq>? SequenceArrived;

    public int DelayMs => 0;

    public List<string> Received { get; } = [];

    /// <summary>Installs itself and describes a match of bots that it relays.</summary>
    public BattleCreateInfo Host(int players, int secondsPlayed = 0)
    {
        BattleServices.Connection = this;
        Stream(secondsPlayed);
        BattleCreateInfo info = BotMatch.Create(players, 7);
        info.FrameSynchrType = typeof(NetworkFrameSynchr);
        info.CurSeq = (uint)_stream.Count;
        info.AllPlayerReady = secondsPlayed > 0;
        return info;
    }

    public void Stream(int seconds)
    {
        for (int i = 0; i < seconds * 1000 / SequenceMs; i++)
        {
            AddSequence();
        }
    }

    /// <summary>From now on the stream follows the game's time. What the game sends comes back to it, up to half a second later.</summary>
    public void Relay()
    {
        _nextSequence = Time.Real;
        Scheduler.Instance.AddLoopTask(() =>
        {
            for (; _nextSequence < Time.Real; _nextSequence += SequenceMs / 1000.0)
            {
                AddSequence(_sent.SeqData.Count == 0 ? [] : [_sent.Clone()]);
                _sent.SeqData.Clear();
            }
        });
    }

    public void RequestSequences(CSReqPvpSeqs request, Action<CSRspPvpSeqs> answer) => answer(new CSRspPvpSeqs { Seqs = { _stream } });

    public void SendAction(CSReqRepPvpAction action, Action refused)
    {
        Received.Add("action");
        _sent.SeqData.Add(action.Data);
    }

    public void SendProgress(uint percent)
    {
    }

    public void SendPlayerReady() => Received.Add("player ready");

    public void SendClientReady() => Received.Add("client ready");

    public void SendRoundReport(CSReqRoundReport report) => Received.Add($"round {report.Round}");

    public void SendPlayerFinish(CSReqPlayerFinish report) => Received.Add("player out");

    public void SendEnd(CSReqPvpEnd report, Action refused) => Received.Add("end");

    public void Drop(bool askPlayer) => Received.Add("drop");

    public void Disconnect() => Received.Add("disconnect");

    private void AddSequence(params PlayerSeq[] senders)
    {
        _stream.Add(new CSDTPvpSeq { Ts = _stream.Count * SequenceMs, PlayerSeq = { senders } });
        SequenceArrived?.Invoke(new CSNtfPvpSeq { Seq = (uint)_stream.Count - 1, PvpSeq = _stream[^1] });
    }
}
