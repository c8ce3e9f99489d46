namespace Vexmoor.Simulation;

public sealed class TfTriggerStateMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The stages, from 0 on.</summary>
    public int[] ValidIdx = [0];
}

/// <summary>The entity's trigger component stands at one of these stages.</summary>
[ResMeta(typeof(TfTriggerStateMeta))]
public sealed class TfTriggerState : TargetFilter<TfTriggerStateMeta>
{
    protected override bool Check(TfTriggerStateMeta meta, BattleArea area, Entity src, Entity target)
    {
        ComTrigger trigger = BattleCommon.GetEntity(meta.Ent, src, target)?.GetComponent<ComTrigger>();
        return trigger != null && Array.IndexOf(meta.ValidIdx, trigger.State) >= 0;
    }
}
