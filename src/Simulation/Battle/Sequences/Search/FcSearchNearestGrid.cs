namespace Vexmoor.Simulation;

public sealed class FcSearchNearestGridMeta : GridDistanceMeta;

/// <summary>Stores the cell nearest to a point.</summary>
[ResMeta(typeof(FcSearchNearestGridMeta))]
public sealed class FcSearchNearestGrid : GridDistanceClip<FcSearchNearestGridMeta>
{
    protected override bool WantsFarthest => false;
}
