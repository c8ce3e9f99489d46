namespace Vexmoor.Simulation;

public sealed class FnRefreshBuffMeta : BuffFunctionMeta;

/// <summary>Restarts the clock of a source's part of a buff.</summary>
[ResMeta(typeof(FnRefreshBuffMeta))]
public sealed class FnRefreshBuff : BuffFunction<FnRefreshBuffMeta>
{
    protected override bool Apply(FnRefreshBuffMeta meta, BattleArea area, Entity source, Entity carrier)
    {
        carrier.Buff.RefreshBuffTime(meta.BuffResId, source);
        return true;
    }
}
