namespace Vexmoor.Simulation;

public sealed class TfAttrCmpMeta
{
    /// <summary>The attribute.</summary>
    public AttrType Attr;

    /// <summary>Compare shares (health of full health) instead of values.</summary>
    public bool Ratio;

    /// <summary>Whose attribute stands on the left.</summary>
    public EntitySelection Target = EntitySelection.Target;

    /// <summary>How the two must compare.</summary>
    public ComparisonOperator Co;

    /// <summary>Whose attribute stands on the right. None: the number in Val.</summary>
    public EntitySelection CmpEnt;

    /// <summary>The number on the right.</summary>
    [FixedNumber] public long Val;
}

/// <summary>Compares an attribute with a number or with the same attribute of another entity.</summary>
[ResMeta(typeof(TfAttrCmpMeta))]
public sealed class TfAttrCmp : TargetFilter<TfAttrCmpMeta>
{
    protected override bool Check(TfAttrCmpMeta meta, BattleArea area, Entity src, Entity target)
    {
        long right = meta.CmpEnt == EntitySelection.None ? meta.Val : Read(meta, BattleCommon.GetEntity(meta.CmpEnt, src, target));
        return BattleCommon.Check(meta.Co, Read(meta, BattleCommon.GetEntity(meta.Target, src, target)), right);
    }

    private static long Read(TfAttrCmpMeta meta, Entity entity)
    {
        if (entity == null)
        {
            return 0;
        }

        return meta.Ratio ? entity.Attr.GetAttrRatio(meta.Attr) : entity.Attr.GetAttrValue(meta.Attr);
    }
}
