/*
 * Looks up the selected entity's ComGrid and passes unless that has an occupant.
 */
namespace Vexmoor.Simulation;

public sealed class TfGridEmptyMeta
{
    /// <summary>The cell.</summary>
    public EntitySelection Grid = EntitySelection.Target;
}

/// <summary>Anything but an occupied cell.</summary>
[ResMeta(typeof(TfGridEmptyMeta))]
public sealed class TfGridEmpty : TargetFilter<TfGridEmptyMeta>
{
    protected override bool Check(TfGridEmptyMeta meta, BattleArea area, Entity src, Entity target)
    {
        // A missing entity or one without ComGrid also yields null and passes.
        return BattleCommon.GetEntity(meta.Grid, src, target)?.GetComponent<ComGrid>()?.OccupyEntity == null;
    }
}
