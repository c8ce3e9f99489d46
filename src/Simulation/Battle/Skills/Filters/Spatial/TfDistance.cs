namespace Vexmoor.Simulation;

public sealed class TfDistanceMeta
{
    /// <summary>One entity.</summary>
    public EntitySelection Source = EntitySelection.Executer;

    /// <summary>The other.</summary>
    public EntitySelection Target = EntitySelection.Target;

    /// <summary>How their distance must compare with the number.</summary>
    public ComparisonOperator Operator;

    /// <summary>The number, in cells.</summary>
    [FixedNumber] public long CmpVal;
}

/// <summary>Compares the distance between two entities with a number.</summary>
[ResMeta(typeof(TfDistanceMeta))]
public sealed class TfDistance : TargetFilter<TfDistanceMeta>
{
    protected override bool Check(TfDistanceMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.Source, src, target);
        Entity to = BattleCommon.GetEntity(meta.Target, src, target);
        return from != null && to != null && BattleCommon.Check(meta.Operator, from.Trans.Pos.Distance(to.Trans.Pos), meta.CmpVal);
    }
}
