namespace Vexmoor.Simulation;

/// <summary>The squared distance between source and target.</summary>
public sealed class TsSqrDistance : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return src.Trans.Pos.SqrDistance(target.Trans.Pos);
    }
}
