namespace Vexmoor.Simulation;

public sealed class FcContinuousTriggerMeta
{
    /// <summary>How many actions are spread over the clip. None: they follow at the interval.</summary>
    public FsIntParam TriggerCnt = new() { Type = IntParamType.None };

    /// <summary>The time from one action to the next.</summary>
    public int ItvlMs = 1000;

    /// <summary>What is done each time.</summary>
    public FsAction Action = new();
}

/// <summary>Repeats an action, at its start and then at most once a frame.</summary>
[ResMeta(typeof(FcContinuousTriggerMeta))]
public sealed class FcContinuousTrigger : FunctionClip<FcContinuousTriggerMeta>
{
    private int _intervalMs;
    private int _next;

    protected override void Warmup(FcContinuousTriggerMeta meta, uint skinId) => meta.Action.Warmup(skinId);

    protected override void OnStart()
    {
        _next = 1;
        bool byInterval = Meta.TriggerCnt.Type == IntParamType.None;
        int count = Meta.TriggerCnt.GetInt(Param);
        _intervalMs = byInterval ? Meta.ItvlMs : count >= 2 ? DurationMs / (count - 1) : DurationMs + 1;
        if (byInterval || count >= 1)
        {
            Meta.Action.DoAction(this);
        }
    }

    protected override void OnUpdate(int timeMs)
    {
        if (timeMs >= _intervalMs * _next)
        {
            _next++;
            Meta.Action.DoAction(this);
        }
    }
}
