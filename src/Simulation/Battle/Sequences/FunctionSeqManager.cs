namespace Vexmoor.Simulation;

/// <summary>Starts and updates the sequences of one area, and keeps faulty records from running without end.</summary>
public sealed class FunctionSeqManager
{
    /// <summary>How many starts, group switches and triggers the sequences of an area may make in one frame.</summary>
    public const int MaxStepsPerFrame = 4096;

    /// <summary>How many sequences may run in an area at once.</summary>
    public const int MaxSequences = 1024;

    /// <summary>The largest count of slots, targets or repetitions that a clip works on.</summary>
    public const int MaxCount = 256;

    private readonly List<FunctionSeq> _started = new(32);
    private int _steps;

    public BattleArea BattleArea { get; private set; }

    public void Initialize(BattleArea area) => BattleArea = area;

    public void Uninitialize()
    {
        ClearAll();
        BattleArea = null;
    }

    /// <summary>Starts a sequence, which takes the block over. Null when there is no such record or a limit is reached.</summary>
    public FunctionSeq? ExecFunctionSeq(uint resId, FsParam param, uint skinId)
    {
        if (!HasRoom(resId) || !TryEnter(resId))
        {
            FsParam.Free(param);
            return null;
        }

        FunctionSeq sequence = BattleMetas.Instance.GetFunctionSeqRes(resId) is { } res ? FunctionSeqPool.Alloc(res) : null;
        if (sequence == null)
        {
            FsParam.Free(param);
        }
        else
        {
            _started.Add(sequence);
            sequence.Start(BattleArea, param, skinId);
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

    /// <summary>Ends every sequence.</summary>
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

    private static void Recycle(FunctionSeq sequence)
    {
        FsParam.Free(sequence.Param);
        FunctionSeqPool.Recycle(sequence);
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
}
