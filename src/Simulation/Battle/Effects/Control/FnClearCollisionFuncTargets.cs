namespace Vexmoor.Simulation;

public sealed class FnClearCollisionFuncTargetsMeta
{
    /// <summary>Whose component forgets whom it has met.</summary>
    public EntitySelection Target = EntitySelection.Target;
}

/// <summary>Lets a collision-function component act again on entities that it has met.</summary>
[ResMeta(typeof(FnClearCollisionFuncTargetsMeta))]
public sealed class FnClearCollisionFuncTargets : Function<FnClearCollisionFuncTargetsMeta>
{
    protected override bool Exec(FnClearCollisionFuncTargetsMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComCollisionFunction component = BattleCommon.GetEntity(meta.Target, executor, target)?.GetComponent<ComCollisionFunction>();
        component?.ClearTriggerTargets();
        return component != null;
    }
}
