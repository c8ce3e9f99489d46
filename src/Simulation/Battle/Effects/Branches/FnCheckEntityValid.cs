/*
 * Turns a null check on the selected entity into the answer that picks TFuncs or FFuncs.
 */
namespace Vexmoor.Simulation;

public sealed class FnCheckEntityValidMeta : BranchMeta
{
    /// <summary>Who must exist.</summary>
    public EntitySelection Target = EntitySelection.Target;
}

/// <summary>Branches on whether an entity exists.</summary>
[ResMeta(typeof(FnCheckEntityValidMeta))]
public sealed class FnCheckEntityValid : Function<FnCheckEntityValidMeta>
{
    protected override bool Exec(FnCheckEntityValidMeta meta, BattleArea area, Entity executor, Entity target)
    {
        // The chosen list gets the caller's target, not the entity that was looked up here.
        return meta.Run(BattleCommon.GetEntity(meta.Target, executor, target) != null, area, executor, target);
    }

    protected override void Warmup(FnCheckEntityValidMeta meta, uint skinId) => meta.Warmup(skinId);
}
