namespace Vexmoor.Simulation;

public sealed class FcSearchFarestGridMeta : GridDistanceMeta;

/// <summary>Stores the cell farthest from a point, never the point's own.</summary>
[ResMeta(typeof(FcSearchFarestGridMeta))]
public sealed class FcSearchFarestGrid : GridDistanceClip<FcSearchFarestGridMeta>
{
    protected override bool WantsFarthest => true;
}
