namespace Vexmoor.Simulation;

public sealed class TfGridEntityFilterMeta
{
    /// <summary>The cell.</summary>
    public EntitySelection Grid = EntitySelection.Target;

    /// <summary>What its occupant must pass.</summary>
    public TargetFilterRes[] Filter = [];
}

/// <summary>Asks the nested filters about a cell's occupant; on a free cell they get no target.</summary>
[ResMeta(typeof(TfGridEntityFilterMeta))]
public sealed class TfGridEntityFilter : TargetFilter<TfGridEntityFilterMeta>
{
    protected override bool Check(TfGridEntityFilterMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity occupant = BattleCommon.GetEntity(meta.Grid, src, target)?.GetComponent<ComGrid>()?.OccupyEntity;
        return Check(meta.Filter, area, src, occupant);
    }
}
