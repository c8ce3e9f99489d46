namespace Vexmoor.Simulation;

public sealed class FnIncBuffLvlAndTriggerMeta : BuffFunctionMeta
{
    [ResId(typeof(BuffRes))] public uint ImmuneBuffResId;
    public int TgrLvl = 3;
    public FunctionRes[] Fn = [];
}

/// <summary>A mark that stacks and bursts at a level; an immunity buff may keep the next marks off for a while.</summary>
[ResMeta(typeof(FnIncBuffLvlAndTriggerMeta))]
public sealed class FnIncBuffLvlAndTrigger : BuffFunction<FnIncBuffLvlAndTriggerMeta>
{
    protected override bool Apply(FnIncBuffLvlAndTriggerMeta meta, BattleArea area, Entity source, Entity carrier)
    {
        if (meta.ImmuneBuffResId != 0 && carrier.Buff.HasBuff(meta.ImmuneBuffResId))
        {
            return false;
        }

        if (!carrier.Buff.IncBuffLevelAndTrigger(meta.BuffResId, source.SkinId, source, meta.TgrLvl))
        {
            return true;
        }

        if (meta.ImmuneBuffResId != 0)
        {
            carrier.Buff.AddBuff(meta.ImmuneBuffResId, source.SkinId, source, 1, 0);
        }

        return ExecFunction(meta.Fn, area, source, carrier);
    }

    protected override void Warmup(FnIncBuffLvlAndTriggerMeta meta, uint skinId)
    {
        Warmupper.WarmupBuff(meta.BuffResId, skinId);
        Warmupper.WarmupFunction(meta.Fn, skinId);
    }
}
