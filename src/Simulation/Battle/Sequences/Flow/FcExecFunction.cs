namespace Vexmoor.Simulation;

public sealed class FcExecFunctionMeta : FunctionClipTickMeta
{
    /// <summary>The slot of the functions' executer.</summary>
    public FsParamIndex Executer;

    /// <summary>The first target's slot.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>How many targets.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The functions.</summary>
    public FunctionRes[] Fns = [];
}

/// <summary>Runs functions on a run of entities, also without an executer.</summary>
[ResMeta(typeof(FcExecFunctionMeta))]
public sealed class FcExecFunction : FunctionClipTick<FcExecFunctionMeta>
{
    public override void OnTick() => FsAction.RunOnTargets(this, Meta.Fns, Param.GetEntity(Meta.Executer), Meta.Target, Meta.Cnt);

    protected override void Warmup(FcExecFunctionMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fns, skinId);
}
