namespace Vexmoor.Simulation;

public sealed class FnTriggerMeta
{
    /// <summary>Whose trigger fires.</summary>
    public EntitySelection Target = EntitySelection.Target;

    /// <summary>Who set it off: the target of the state's functions, and the source of its buff.</summary>
    public EntitySelection Source = EntitySelection.Executer;

    /// <summary>The state that the trigger enters, counted from 0.</summary>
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
