namespace Vexmoor.Simulation;

public sealed class FcRealtimeComputeMeta
{
    /// <summary>The operations, one after another; later ones see the results of earlier ones.</summary>
    public FcComputeItem[] Items = [];
}

/// <summary>Computes fixed-point numbers into slots in every frame.</summary>
[ResMeta(typeof(FcRealtimeComputeMeta))]
public sealed class FcRealtimeCompute : FunctionClip<FcRealtimeComputeMeta>
{
    protected override void OnUpdate(int timeMs) => FcComputeItem.RunAll(Meta.Items, Param, Area.Random);
}
