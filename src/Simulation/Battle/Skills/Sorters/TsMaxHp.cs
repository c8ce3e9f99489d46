/*
 * Ranks targets by maximum health, so damage already taken does not count.
 */
namespace Vexmoor.Simulation;

/// <summary>The target's full health.</summary>
public sealed class TsMaxHp : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return target.Attr.GetAttrValue(AttrType.MaxHp);
    }
}
