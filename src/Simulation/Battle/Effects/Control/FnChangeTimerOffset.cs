namespace Vexmoor.Simulation;

public sealed class FnChangeTimerOffsetMeta
{
    public EntitySelection Ent = EntitySelection.Executer;
    public int TimeMs;
}

/// <summary>Shifts the clock of an entity's timer.</summary>
[ResMeta(typeof(FnChangeTimerOffsetMeta))]
public sealed class FnChangeTimerOffset : Function<FnChangeTimerOffsetMeta>
{
    protected override bool Exec(FnChangeTimerOffsetMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComTimer timer = BattleCommon.GetEntity(meta.Ent, executor, target)?.GetComponent<ComTimer>();
        timer?.AddTimeOffset(meta.TimeMs);
        return timer != null;
    }
}
