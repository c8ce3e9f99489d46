namespace Vexmoor.Simulation;

public sealed class FnRecoverMeta : ScaledAmountMeta
{
    /// <summary>A number of your own by which buffs tell this healing from other.</summary>
    public uint GroupId;
}

/// <summary>Heals a living unit.</summary>
[ResMeta(typeof(FnRecoverMeta))]
public sealed class FnRecover : Function<FnRecoverMeta>
{
    protected override bool Exec(FnRecoverMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComUnit unit = BattleCommon.GetEntity(meta.TargetType, executor, target)?.Unit;
        if (unit is not { IsAlive: true } || !meta.TryGetAmount(executor, target, out long amount))
        {
            return false;
        }

        if (amount > 0)
        {
            unit.Recover(amount, meta.GroupId, BattleCommon.GetEntity(meta.SourceType, executor, target));
        }

        return true;
    }
}
