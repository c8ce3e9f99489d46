namespace Vexmoor.Simulation;

public sealed class FnChangeTimerOffsetMeta
{
    /// <summary>Whose timer.</summary>
    public EntitySelection Ent = EntitySelection.Executer;

    /// <summary>Added to the clock. Below 0 it goes back, and what it passes again fires again.</summary>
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
