namespace Vexmoor.Simulation;

public sealed class FnTriggerMeta
{
    public EntitySelection Target = EntitySelection.Target;
    public EntitySelection Source = EntitySelection.Executer;
    public int Idx = 1;
}

/// <summary>Fires an entity's trigger component.</summary>
[ResMeta(typeof(FnTriggerMeta))]
public sealed class FnTrigger : Function<FnTriggerMeta>
{
    protected override bool Exec(FnTriggerMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComTrigger trigger = BattleCommon.GetEntity(meta.Target, executor, target)?.GetComponent<ComTrigger>();
        trigger?.Trigger(BattleCommon.GetEntity(meta.Source, executor, target), meta.Idx, true);
        return trigger != null;
    }
}
