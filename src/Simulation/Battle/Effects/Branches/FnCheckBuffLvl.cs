namespace Vexmoor.Simulation;

/// <summary>The functions for one level of a buff.</summary>
public sealed class BuffLvlFunctionRes
{
    /// <summary>The level at which they run.</summary>
    public int Lvl = 1;

    /// <summary>What runs then.</summary>
    public FunctionRes[] Fn = [];
}

public sealed class FnCheckBuffLvlMeta
{
    /// <summary>Whose buff is looked at.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The buff whose level decides.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>Run when no entry of <see cref="FnLvl"/> has the buff's level, or when there is no such buff.</summary>
    public FunctionRes[] FnDef = [];

    /// <summary>What runs at which level.</summary>
    public BuffLvlFunctionRes[] FnLvl = [];
}

/// <summary>Branches on the level of a buff.</summary>
[ResMeta(typeof(FnCheckBuffLvlMeta))]
public sealed class FnCheckBuffLvl : Function<FnCheckBuffLvlMeta>
{
    protected override bool Exec(FnCheckBuffLvlMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity carrier = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (carrier == null)
        {
            return false;
        }

        int? level = carrier.Buff.GetBuff(meta.BuffId)?.Lvl;
        foreach (BuffLvlFunctionRes entry in meta.FnLvl)
        {
            if (entry.Lvl == level)
            {
                return ExecFunction(entry.Fn, area, executor, target);
            }
        }
        return ExecFunction(meta.FnDef, area, executor, target);
    }

    protected override void Warmup(FnCheckBuffLvlMeta meta, uint skinId)
    {
        Warmupper.WarmupFunction(meta.FnDef, skinId);
        foreach (BuffLvlFunctionRes entry in meta.FnLvl)
        {
            Warmupper.WarmupFunction(entry.Fn, skinId);
        }
    }
}
