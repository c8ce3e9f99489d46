namespace Vexmoor.Simulation;

public sealed class FnCheckHpMeta
{
    /// <summary>The share of full health that parts the two lists.</summary>
    [FixedNumber] public long Ratio;

    /// <summary>Run when the target has less.</summary>
    public FunctionRes[] LFuncs = [];

    /// <summary>Run when it has that share or more.</summary>
    public FunctionRes[] GeFuncs = [];
}

/// <summary>Branches on the target's share of health.</summary>
[ResMeta(typeof(FnCheckHpMeta))]
public sealed class FnCheckHp : Function<FnCheckHpMeta>
{
    protected override bool Exec(FnCheckHpMeta meta, BattleArea area, Entity executor, Entity target)
    {
        return target?.Unit != null
            && ExecFunction(target.Unit.HpAttr.ValueRatio < meta.Ratio ? meta.LFuncs : meta.GeFuncs, area, executor, target);
    }

    protected override void Warmup(FnCheckHpMeta meta, uint skinId)
    {
        Warmupper.WarmupFunction(meta.LFuncs, skinId);
        Warmupper.WarmupFunction(meta.GeFuncs, skinId);
    }
}
