namespace Vexmoor.Simulation;

public sealed class TfUnitTypeMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Tgt = EntitySelection.Target;

    /// <summary>The types.</summary>
    public UnitTypeFlag Type = UnitTypeFlag.Chessman;
}

/// <summary>The entity is a unit of one of these types.</summary>
[ResMeta(typeof(TfUnitTypeMeta))]
public sealed class TfUnitType : TargetFilter<TfUnitTypeMeta>
{
    protected override bool Check(TfUnitTypeMeta meta, BattleArea area, Entity src, Entity target)
    {
        return BattleCommon.Check(meta.Type, BattleCommon.GetEntity(meta.Tgt, src, target));
    }
}
