namespace Vexmoor.Server;

/// <summary>Puts operations into numbered sequences in the order of their arrival, and keeps every sequence.</summary>
internal sealed class SequenceStream
{
    private const int MaxRunBytes = CSTcpMsg.PackBufferLength / 4;

    private readonly List<CSDTPvpSeq> _closed = [];
    private CSDTPvpSeq _open = new();

    public IReadOnlyList<CSDTPvpSeq> Sequences => _closed;

    public CSNtfPvpSeq Newest => new() { Seq = (uint)_closed.Count - 1, PvpSeq = _closed[^1] };

    public void Add(uint sender, SeqData operation)
    {
        if (_open.PlayerSeq.LastOrDefault()?.Index != sender)
        {
            _open.PlayerSeq.Add(new PlayerSeq { Index = sender });
        }

        _open.PlayerSeq[^1].SeqData.Add(operation);
    }

    public void Close(long nowMs)
    {
        _open.Ts = nowMs;
        _closed.Add(_open);
        _open = new CSDTPvpSeq();
    }

    /// <summary>The sequences from a number on, as many as fit one message.</summary>
    public CSRspPvpSeqs RunFrom(uint begin)
    {
        var run = new CSRspPvpSeqs { BeginSeqIndex = begin };
        for (long number = begin, bytes = 0; number < _closed.Count && bytes < MaxRunBytes; number++)
        {
            run.Seqs.Add(_closed[(int)number]);
            bytes += _closed[(int)number].CalculateSize() + sizeof(int);
        }

        return run;
    }
}
