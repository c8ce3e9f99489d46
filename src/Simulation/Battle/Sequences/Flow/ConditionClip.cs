namespace Vexmoor.Simulation;

public abstract class ConditionMeta : FunctionClipTickMeta
{
    /// <summary>What happens when the test holds.</summary>
    public FsAction Success = new();

    /// <summary>What happens when it doesn't.</summary>
    public FsAction Fail = new();
}

/// <summary>A branch: makes one test and runs one of two actions.</summary>
public abstract class ConditionClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : ConditionMeta, new()
{
    public sealed override void OnTick() => (Test() ? Meta.Success : Meta.Fail).DoAction(this);

    protected sealed override void Warmup(TMeta meta, uint skinId)
    {
        meta.Success.Warmup(skinId);
        meta.Fail.Warmup(skinId);
    }

    protected abstract bool Test();
}
