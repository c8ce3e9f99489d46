namespace Vexmoor.Simulation;

public sealed class FcComputeMeta : FunctionClipTickMeta
{
    /// <summary>The operations, one after another; later ones see the results of earlier ones.</summary>
    public FcComputeItem[] Items = [];
}

/// <summary>Computes fixed-point numbers into slots.</summary>
[ResMeta(typeof(FcComputeMeta))]
public sealed class FcCompute : FunctionClipTick<FcComputeMeta>
{
    public override void OnTick() => FcComputeItem.RunAll(Meta.Items, Param, Area.Random);
}
