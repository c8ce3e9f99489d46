namespace Vexmoor.Simulation;

public sealed class FnAddBuffMeta : BuffFunctionMeta
{
    /// <summary>Raises the buff by one level in place of giving it at <see cref="Level"/>.</summary>
    public bool IncLvl;

    /// <summary>The level at which it is given, from 1 on.</summary>
    public int Level = 1;

    public FnAddBuffMeta()
    {
        SourceType = EntitySelection.Executer;
    }
}

/// <summary>Gives a buff at a level, or raises it by one.</summary>
[ResMeta(typeof(FnAddBuffMeta))]
public sealed class FnAddBuff : BuffFunction<FnAddBuffMeta>
{
    protected override bool Apply(FnAddBuffMeta meta, BattleArea area, Entity source, Entity carrier)
    {
        if (meta.IncLvl)
        {
            carrier.Buff.IncBuffLevel(meta.BuffResId, source.SkinId, source);
        }
        else
        {
            carrier.Buff.AddBuff(meta.BuffResId, source.SkinId, source, meta.Level, 0);
        }

        return true;
    }

    protected override void Warmup(FnAddBuffMeta meta, uint skinId) => Warmupper.WarmupBuff(meta.BuffResId, skinId);
}
