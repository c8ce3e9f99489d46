/*
 * Ranks targets by the attribute named in the record; the source plays no part in the key.
 */
namespace Vexmoor.Simulation;

public sealed class TsAttrValueMeta
{
    /// <summary>The attribute.</summary>
    public AttrType Attr;
}

/// <summary>One attribute of the target.</summary>
[ResMeta(typeof(TsAttrValueMeta))]
public sealed class TsAttrValue : TargetSorter<TsAttrValueMeta>
{
    protected override long GetSortKey(TsAttrValueMeta meta, Entity src, Entity target) => target.Attr.GetAttrValue(meta.Attr);
}
