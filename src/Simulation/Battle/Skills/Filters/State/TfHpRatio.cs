namespace Vexmoor.Simulation;

public sealed class TfHpRatioMeta
{
    /// <summary>Whose health.</summary>
    public EntitySelection Target = EntitySelection.Target;

    /// <summary>How its share must compare with the number.</summary>
    public ComparisonOperator Co;

    /// <summary>The share, as in 50%.</summary>
    [FixedNumber] public long Val;
}

/// <summary>Compares the share of health with a number.</summary>
[ResMeta(typeof(TfHpRatioMeta))]
public sealed class TfHpRatio : TargetFilter<TfHpRatioMeta>
{
    protected override bool Check(TfHpRatioMeta meta, BattleArea area, Entity src, Entity target)
    {
        long ratio = BattleCommon.GetEntity(meta.Target, src, target)?.Attr.GetAttrRatio(AttrType.Hp) ?? 0;
        return BattleCommon.Check(meta.Co, ratio, meta.Val);
    }
}
