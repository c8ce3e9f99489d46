namespace Vexmoor.Simulation;

/// <summary>The health that the target lacks.</summary>
public sealed class TsLostHp : TargetSorter
{
    public override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return target.Attr.GetAttrValue(AttrType.MaxHp) - target.Attr.GetAttrValue(AttrType.Hp);
    }
}
