namespace Vexmoor.Simulation;

public abstract class ConditionMeta : FunctionClipTickMeta
{
    public FsAction Success = new();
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
