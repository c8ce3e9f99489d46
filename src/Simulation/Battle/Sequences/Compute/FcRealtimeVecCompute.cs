namespace Vexmoor.Simulation;

public sealed class FcRealtimeVecComputeMeta
{
    /// <summary>The operations, one after another; later ones see the results of earlier ones.</summary>
    public FcVecComputeItem[] Items = [];
}

/// <summary>Computes vectors into slots in every frame.</summary>
[ResMeta(typeof(FcRealtimeVecComputeMeta))]
public sealed class FcRealtimeVecCompute : FunctionClip<FcRealtimeVecComputeMeta>
{
    protected override void OnUpdate(int timeMs) => FcVecComputeItem.RunAll(Meta.Items, Param);
}
