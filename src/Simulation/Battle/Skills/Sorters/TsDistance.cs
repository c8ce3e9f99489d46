namespace Vexmoor.Simulation;

/// <summary>The distance between source and target.</summary>
public sealed class TsDistance : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return src.Trans.Pos.Distance(target.Trans.Pos);
    }
}
