/*
 * Ranks targets by their current amount of health, regardless of their maximum.
 */
namespace Vexmoor.Simulation;

/// <summary>The target's health.</summary>
public sealed class TsCurHp : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return target.Attr.GetAttrValue(AttrType.Hp);
    }
}
