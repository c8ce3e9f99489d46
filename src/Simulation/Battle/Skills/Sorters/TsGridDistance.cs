namespace Vexmoor.Simulation;

/// <summary>The distance between the cells of source and target.</summary>
public sealed class TsGridDistance : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return BattleConst.GetGridDist(src.Trans.GridPos.x - target.Trans.GridPos.x, src.Trans.GridPos.y - target.Trans.GridPos.y);
    }
}
