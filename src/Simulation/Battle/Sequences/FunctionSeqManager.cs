namespace Vexmoor.Simulation;

/// <summary>Starts, updates and reuses the sequences of one area, and keeps faulty records from running without end.</summary>
public sealed class FunctionSeqManager
{
    /// <summary>How many starts, group switches and triggers the sequences of an area may make in one frame.</summary>
    public const int MaxStepsPerFrame = 4096;

    /// <summary>How many sequences may run in an area at once.</summary>
    public const int MaxSequences = 1024;

    /// <summary>The largest count of slots, targets or repetitions that a clip works on.</summary>
    public const int MaxCount = 256;

    private readonly List<FunctionSeq> _started = [];
    private readonly List<FunctionSeq> _built = [];
    private readonly Dictionary<uint, Stack<FunctionSeq>> _free = [];
    private int _steps;

    public BattleArea BattleArea { get; private set; }

    public void Initialize(BattleArea area) => BattleArea = area;

    public void Uninitialize()
    {
        ClearAll();
        foreach (FunctionSeq sequence in _built)
        {
            sequence.Uninitialize();
        }

        _built.Clear();
        _free.Clear();
        BattleArea = null;
    }

    /// <summary>Starts a sequence, which takes the block over. Null when there is no such record or a limit is reached.</summary>
    public FunctionSeq ExecFunctionSeq(uint resId, FsParam param, uint skinId)
    {
        if (!HasRoom(resId) || !TryEnter(resId))
        {
            FsParam.Free(param);
            return null;
        }

        FunctionSeq sequence = Take(resId);
        if (sequence == null)
        {
            FsParam.Free(param);
        }
        else
        {
            _started.Add(sequence);
            sequence.Start(param, skinId);
        }

        BattleArea.ExitNested();
        return sequence;
    }

    /// <summary>Updates the sequences in start order; one that a clip starts is updated in the same pass.</summary>
    public void UpdateFrame()
    {
        _steps = 0;
        for (int i = 0; i < _started.Count; i++)
        {
            FunctionSeq sequence = _started[i];
            if (sequence.Running)
            {
                sequence.UpdateFrame();
            }
            else
            {
                _started.RemoveAt(i--);
                Recycle(sequence);
            }
        }
    }

    /// <summary>Ends every sequence. They stay built, so the next fight makes none anew.</summary>
    public void ClearAll()
    {
        // By index: a stopping clip may start further sequences.
        for (int i = 0; i < _started.Count; i++)
        {
            _started[i].Stop();
        }

        foreach (FunctionSeq sequence in _started)
        {
            Recycle(sequence);
        }

        _started.Clear();
        _steps = 0;
    }

    /// <summary>Begins a step that may lead to more of its kind. After true the caller ends it with the area's ExitNested.</summary>
    internal bool TryEnter(uint resId)
    {
        if (_steps < MaxStepsPerFrame)
        {
            _steps++;
            return BattleArea.TryEnterNested();
        }

        ReportLimit(resId, "starts sequences or steers groups too often in one frame");
        return false;
    }

    internal int LimitCount(uint resId, int count)
    {
        if (count > MaxCount)
        {
            ReportLimit(resId, "has a clip whose count is too large");
        }

        return Math.Min(count, MaxCount);
    }

    private bool HasRoom(uint resId)
    {
        if (_started.Count >= MaxSequences)
        {
            ReportLimit(resId, "was started while too many sequences were running");
        }

        return _started.Count < MaxSequences;
    }

    private void ReportLimit(uint resId, string fault) => BattleArea.ReportLimit($"sequence {resId} {fault}");

    private FunctionSeq Take(uint resId)
    {
        if (_free.TryGetValue(resId, out Stack<FunctionSeq> free) && free.TryPop(out FunctionSeq sequence))
        {
            return sequence;
        }

        if (BattleMetas.Instance.GetFunctionSeqRes(resId) is not { } res)
        {
            return null;
        }

        sequence = new FunctionSeq(res, BattleArea);
        _built.Add(sequence);
        _free[resId] = free ?? [];
        return sequence;
    }

    private void Recycle(FunctionSeq sequence)
    {
        sequence.PoolVersion++;
        FsParam.Free(sequence.Param);
        _free[sequence.ResId].Push(sequence);
    }
}
