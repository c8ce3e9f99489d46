namespace Vexmoor.Simulation;

public sealed class FnReduceHpMeta : ScaledAmountMeta
{
    /// <summary>Off: the last bit of health stays.</summary>
    public bool CanKill = true;
}

/// <summary>Takes health directly: no dodge, armour or shield helps.</summary>
[ResMeta(typeof(FnReduceHpMeta))]
public sealed class FnReduceHp : Function<FnReduceHpMeta>
{
    protected override bool Exec(FnReduceHpMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComUnit unit = BattleCommon.GetEntity(meta.TargetType, executor, target)?.Unit;
        if (unit is not { IsAlive: true } || !meta.TryGetAmount(executor, target, out long amount))
        {
            return false;
        }

        if (amount > 0)
        {
            unit.ReduceHp(amount, meta.CanKill, BattleCommon.GetEntity(meta.SourceType, executor, target));
        }

        return true;
    }
}
