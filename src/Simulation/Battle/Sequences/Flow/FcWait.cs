namespace Vexmoor.Simulation;

public sealed class FcWaitMeta
{
    /// <summary>What is done at the stop.</summary>
    public FsAction Action = new();
}

/// <summary>Waits, and runs its action when it stops, for whatever reason.</summary>
[ResMeta(typeof(FcWaitMeta))]
public sealed class FcWait : FunctionClip<FcWaitMeta>
{
    protected override void Warmup(FcWaitMeta meta, uint skinId) => meta.Action.Warmup(skinId);

    protected override void OnStop() => Meta.Action.DoAction(this);
}
