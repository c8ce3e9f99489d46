namespace Vexmoor.Simulation;

public enum FunctionClipState
{
    Wait,
    Running,
    Finish,
}

/// <summary>One item of a sequence's timeline. Clips are reused, so each sets all its state when it starts.</summary>
[TypeRegister(typeof(FunctionClip))]
public abstract class FunctionClip
{
    public FunctionSeq Sequnece { get; private set; }

    public FunctionClipRes Res { get; private set; }

    public FunctionClipGroup Group { get; private set; }

    public FunctionClipState State { get; private protected set; }

    public bool Enabled => Group.Enable;

    public int DurationMs => Res.DurationMs;

    public int CurrentTimeMs => Sequnece.CurrentLogicTimeMs - Res.StartTimeMs;

    public long CurrentTimeRatio => GetTimeRatio(CurrentTimeMs);

    public FsParam Param => Sequnece.Param;

    public BattleArea Area => Sequnece.BattleArea;

    protected bool IsRunning => State == FunctionClipState.Running;

    /// <summary>Not clamped: the last update of a clip that ends between two frames sees more than 1.</summary>
    public long GetTimeRatio(int timeMs) => DurationMs < 1 ? 0 : FixedMath.FixDiv(timeMs, DurationMs);

    /// <summary>Reads a number of slots, targets or repetitions, within the limit that holds for all clips.</summary>
    public int Count(FsIntParam count) => LimitCount(count.GetInt(Param));

    /// <summary>Preloads what the record needs; called on a spare instance that is never initialised.</summary>
    public abstract void Warmup(FunctionClipRes res, uint skinId);

    /// <summary>Ends the clip for this run. It keeps its place on its line until its time is over.</summary>
    public void Finish()
    {
        // The state goes first, so that a stop action which stops the sequence does not stop this clip a second time.
        bool wasRunning = IsRunning;
        State = FunctionClipState.Finish;
        if (wasRunning)
        {
            OnStop();
        }
    }

    internal virtual void Initialize(FunctionSeq sequence, FunctionClipGroup group, FunctionClipRes res)
    {
        Sequnece = sequence;
        Group = group;
        Res = res;
    }

    internal void Reset() => State = FunctionClipState.Wait;

    internal bool StartWhenDue(int sequenceTimeMs)
    {
        if (State != FunctionClipState.Wait || !Enabled || sequenceTimeMs < Res.StartTimeMs)
        {
            return false;
        }

        State = FunctionClipState.Running;
        OnStart();
        return true;
    }

    /// <summary>A clip that starts here gets its first update even when its start has finished it.</summary>
    internal void Advance(int sequenceTimeMs)
    {
        if (IsRunning || StartWhenDue(sequenceTimeMs))
        {
            OnUpdate(sequenceTimeMs - Res.StartTimeMs);
        }
    }

    protected int LimitCount(int count) => Area.FuncSeqMgr.LimitCount(Sequnece.ResId, count);

    protected virtual void OnStart()
    {
    }

    protected virtual void OnStop()
    {
    }

    /// <summary>Called once a frame with the time since the clip's start.</summary>
    protected virtual void OnUpdate(int timeMs)
    {
    }
}

/// <summary>A clip with its parameter record.</summary>
public abstract class FunctionClip<TMeta> : FunctionClip
    where TMeta : class, new()
{
    public TMeta Meta { get; private set; }

    public sealed override void Warmup(FunctionClipRes res, uint skinId)
    {
        if (res.Meta is TMeta meta)
        {
            Warmup(meta, skinId);
        }
    }

    internal sealed override void Initialize(FunctionSeq sequence, FunctionClipGroup group, FunctionClipRes res)
    {
        base.Initialize(sequence, group, res);
        Meta = res.Meta as TMeta ?? new TMeta();
    }

    protected virtual void Warmup(TMeta meta, uint skinId)
    {
    }
}
