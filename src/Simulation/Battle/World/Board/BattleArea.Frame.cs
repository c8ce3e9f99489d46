namespace Vexmoor.Simulation;

// The board's own frames.
public sealed partial class BattleArea
{
    /// <summary>How deep hits, creations and copied moves may set each other off. The same on all clients.</summary>
    public const int MaxNesting = 32;

    /// <summary>How many nested steps one outermost step may set off in all, since depth alone does not bound a branching chain.</summary>
    public const int MaxNestedSteps = 4096;

    private readonly FrameUpdateList _frameUpdates = new();
    private readonly List<LogicCoroutine> _coroutines = [];
    private int _nesting;
    private int _nestedSteps;
    private bool _limitReported;

    public int MsPerFrame { get; private set; }

    public int CurrentFrame { get; private set; }

    public int RunStartFrame { get; private set; }

    public int CurrentTimeMs => CurrentFrame * MsPerFrame;

    public int RunTimeMs => (CurrentFrame - RunStartFrame) * MsPerFrame;

    /// <summary>Lets a measurement hear of the end of each step of a frame.</summary>
    public Action<BattleAreaStep>? StepProbe { get; set; }

    /// <summary>The effect functions run in this frame.</summary>
    internal int FunctionCalls { get; set; }

    public FrameUpdatorNode AddFrameUpdate(FrameUpdatePriority priority, IFrameUpdator updator) => _frameUpdates.Add(priority, updator);

    public FrameUpdatorNode AddFrameUpdate(FrameUpdatePriority priority, Action callback) => _frameUpdates.Add(priority, callback);

    /// <summary>Guards a step that can set itself off again. Skip the step on false; else call <see cref="ExitNested"/> after it.</summary>
    public bool TryEnterNested()
    {
        _nestedSteps = _nesting == 0 ? 0 : _nestedSteps + 1;
        if (_nesting < MaxNesting && _nestedSteps < MaxNestedSteps)
        {
            _nesting++;
            return true;
        }

        ReportLimit("effects set each other off without end");
        return false;
    }

    public void ExitNested() => _nesting--;

    /// <summary>Logs that faulty records hit a limit. Only once a fight, as it usually recurs in every frame.</summary>
    public void ReportLimit(string fault)
    {
        if (!_limitReported)
        {
            Log.Error($"Board {Id}, frame {CurrentFrame}: {fault}. The excess is left out; check the records.");
        }

        _limitReported = true;
    }

    public LogicCoroutine StartCoroutine(IEnumerator<int> routine)
    {
        var coroutine = new LogicCoroutine();
        coroutine.Start(routine);
        _coroutines.Add(coroutine);
        return coroutine;
    }

    public void StopCoroutine(LogicCoroutine coroutine) => coroutine?.Stop();

    public void StopCoroutine(IEnumerator<int> routine) => _coroutines.FindLast(coroutine => coroutine.Enumerator == routine)?.Stop();

    public void ClearAllCoroutines() => _coroutines.ForEach(StopCoroutine);

    public void UpdateFrame()
    {
        if (!IsRunning)
        {
            return;
        }

        CurrentFrame++;
        FunctionCalls = 0;
        try
        {
            UpdateLogicObjects();
        }
        catch (Exception exception)
        {
            // Every client fails at the same point; going on lets the fight end, by its time limit at the latest.
            _nesting = 0;
            Log.Exception(exception);
        }

        if (State == BattleAreaState.Fighting && CheckCanFinish())
        {
            SetState(BattleAreaState.FightOver);
        }
        else if (State == BattleAreaState.FightOver && RunTimeMs >= RunParam.MaxRunTimeMs)
        {
            SetState(BattleAreaState.Finish);
        }

        StepProbe?.Invoke(BattleAreaStep.FinishCheck);
    }

    private void UpdateLogicObjects()
    {
        FuncSeqMgr.UpdateFrame();
        StepProbe?.Invoke(BattleAreaStep.Sequences);
        if (!_frameUpdates.Process())
        {
            ReportLimit("components keep starting themselves or each other within one frame");
        }

        StepProbe?.Invoke(BattleAreaStep.Components);
        UpdateCoroutines();
        StepProbe?.Invoke(BattleAreaStep.Routines);
        EntityMgr.PostUpdateFrame();
        StepProbe?.Invoke(BattleAreaStep.Destruction);
        CollisionMgr.UpdateFrame();
        StepProbe?.Invoke(BattleAreaStep.Collisions);
    }

    private void UpdateCoroutines()
    {
        for (int i = _coroutines.Count - 1; i >= 0; i--)
        {
            _coroutines[i].Update(MsPerFrame);
        }

        _coroutines.RemoveAll(static coroutine => !coroutine.Active);
    }
}

/// <summary>The steps of a board's frame, in order.</summary>
public enum BattleAreaStep
{
    Sequences,
    Components,
    Routines,
    Destruction,
    Collisions,
    FinishCheck,
}
