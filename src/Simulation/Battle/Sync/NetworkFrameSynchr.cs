namespace Vexmoor.Simulation;

/// <summary>The clock of an online match: it applies the server's numbered sequences strictly in order.</summary>
public sealed class NetworkFrameSynchr : BaseFrameSynchr
{
    private const int RefusalsBeforeAsking = 5;

    private readonly Dictionary<uint, CSDTPvpSeq> _early = [];
    private IBattleConnection _connection;
    private long _startTs;
    private int _openRequests;
    private int _refusals;

    /// <summary>How many sequences have been applied, which is the number of the next one.</summary>
    public uint CompleteSeqCount { get; private set; }

    public bool IsRequestingSeqs => _openRequests > 0;

    public override bool CanStart => CompleteSeqCount > 0;

    /// <summary>The command runs when the server's stream brings it back.</summary>
    public override void SendCommand(IFrameCommand command) =>
        _connection?.SendAction(new CSReqRepPvpAction { Data = FrameCommandHelper.ToSeqData(command) }, () => Refuse(command.ClientSeqId));

    /// <summary>Asks for the stream from a number on; never from above the applied count, which would leave a gap.</summary>
    public void RequestSeqs(uint startSeq)
    {
        if (_connection == null)
        {
            return;
        }

        _openRequests++;
        _connection.RequestSequences(new CSReqPvpSeqs { BeginSeqIndex = Math.Min(startSeq, CompleteSeqCount) }, OnSequences);
    }

    /// <summary>Applies the sequence in its turn, holds it back before, and drops it after.</summary>
    public void AddSequence(uint number, CSDTPvpSeq sequence)
    {
        if (sequence == null || number < CompleteSeqCount)
        {
            return;
        }

        _early[number] = sequence;
        while (_early.Remove(CompleteSeqCount, out CSDTPvpSeq next))
        {
            Apply(next);
        }
    }

    protected override void OnInitialize()
    {
        _connection = BattleServices.Connection;
        _connection?.SequenceArrived += OnSequence;
    }

    protected override void OnUninitialize()
    {
        _connection?.SequenceArrived -= OnSequence;
        _connection = null;
    }

    private void OnSequence(CSNtfPvpSeq notification)
    {
        AddSequence(notification.Seq, notification.PvpSeq);
        CloseGap();
    }

    private void OnSequences(CSRspPvpSeqs? answer)
    {
        _openRequests--;
        if (_connection == null)
        {
            return;
        }

        if (answer == null)
        {
            _refusals = (_refusals + 1) % RefusalsBeforeAsking;
            _connection.Drop(askPlayer: _refusals == 0);
            return;
        }

        _refusals = 0;
        uint before = CompleteSeqCount;
        for (int i = 0; i < answer.Seqs.Count; i++)
        {
            AddSequence(answer.BeginSeqIndex + (uint)i, answer.Seqs[i]);
        }

        if (CompleteSeqCount > before)
        {
            CloseGap();
        }
    }

    private void CloseGap()
    {
        if (_early.Count > 0 && !IsRequestingSeqs)
        {
            RequestSeqs(CompleteSeqCount);
        }
    }

    private void Apply(CSDTPvpSeq sequence)
    {
        if (CompleteSeqCount++ == 0)
        {
            _startTs = sequence.Ts;
        }

        int timeMs = (int)(sequence.Ts - _startTs);
        if (sequence.PlayerSeq.Count == 0)
        {
            AddTimeStamp(timeMs);
            return;
        }

        foreach (PlayerSeq sender in sequence.PlayerSeq)
        {
            foreach (SeqData operation in sender.SeqData)
            {
                if (FrameCommandHelper.FromSeqData(operation, sender.Index) is { } command)
                {
                    AddTimeStamp(timeMs, command);
                }
            }
        }
    }
}
