namespace Vexmoor.Simulation;

public sealed class FcVecComputeMeta : FunctionClipTickMeta
{
    /// <summary>The operations, one after another; later ones see the results of earlier ones.</summary>
    public FcVecComputeItem[] Items = [];
}

/// <summary>Computes vectors into slots.</summary>
[ResMeta(typeof(FcVecComputeMeta))]
public sealed class FcVecCompute : FunctionClipTick<FcVecComputeMeta>
{
    public override void OnTick() => FcVecComputeItem.RunAll(Meta.Items, Param);
}
