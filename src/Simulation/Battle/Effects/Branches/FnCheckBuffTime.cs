namespace Vexmoor.Simulation;

public sealed class FnCheckBuffTimeMeta
{
    /// <summary>Whose buff is looked at.</summary>
    public EntitySelection Target = EntitySelection.Target;

    /// <summary>The buff whose age decides.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>The age that parts the two lists.</summary>
    public int TimeMs = 1000;

    /// <summary>Run when the buff is that old or older.</summary>
    public FunctionRes[] GeFuncs = [];

    /// <summary>Run when it is younger, or missing.</summary>
    public FunctionRes[] LFuncs = [];
}

/// <summary>Branches on how long a buff has lasted; its carrier is the target of the chosen list.</summary>
[ResMeta(typeof(FnCheckBuffTimeMeta))]
public sealed class FnCheckBuffTime : Function<FnCheckBuffTimeMeta>
{
    protected override bool Exec(FnCheckBuffTimeMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity carrier = BattleCommon.GetEntity(meta.Target, executor, target);
        if (carrier == null)
        {
            return false;
        }

        bool old = carrier.Buff.GetBuff(meta.BuffId)?.LastTimeMs >= meta.TimeMs;
        return ExecFunction(old ? meta.GeFuncs : meta.LFuncs, area, executor, carrier);
    }

    protected override void Warmup(FnCheckBuffTimeMeta meta, uint skinId)
    {
        Warmupper.WarmupFunction(meta.GeFuncs, skinId);
        Warmupper.WarmupFunction(meta.LFuncs, skinId);
    }
}
