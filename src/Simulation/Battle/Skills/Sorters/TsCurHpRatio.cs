/*
 * Ranks targets by health ratio, so large and small units compare evenly.
 */
namespace Vexmoor.Simulation;

/// <summary>The target's share of health.</summary>
public sealed class TsCurHpRatio : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return target.Attr.GetAttrRatio(AttrType.Hp);
    }
}
