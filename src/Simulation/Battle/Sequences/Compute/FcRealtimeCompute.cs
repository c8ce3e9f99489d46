namespace Vexmoor.Simulation;

public sealed class FcRealtimeComputeMeta
{
    public FcComputeItem[] Items = [];
}

/// <summary>Computes fixed-point numbers into slots in every frame.</summary>
[ResMeta(typeof(FcRealtimeComputeMeta))]
public sealed class FcRealtimeCompute : FunctionClip<FcRealtimeComputeMeta>
{
    protected override void OnUpdate(int timeMs) => FcComputeItem.RunAll(Meta.Items, Param, Area.Random);
}
