namespace Vexmoor.Simulation;

public sealed class FnIncBuffLvlAndTriggerMeta : BuffFunctionMeta
{
    /// <summary>Given when the mark bursts; whoever carries it gets no marks. May be left out.</summary>
    [ResId(typeof(BuffRes))] public uint ImmuneBuffResId;

    /// <summary>How many marks it takes. The buff needs at least one level less than that.</summary>
    public int TgrLvl = 3;

    /// <summary>Run on the carrier when the mark bursts.</summary>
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
