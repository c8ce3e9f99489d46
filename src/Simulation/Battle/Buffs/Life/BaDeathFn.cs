namespace Vexmoor.Simulation;

public sealed class BaDeathFnMeta
{
    /// <summary>Run on the owner, from the buff's main source. The owner still counts as alive then, and carries its buffs.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>Runs functions on the owner when it dies.</summary>
[ResMeta(typeof(BaDeathFnMeta))]
public sealed class BaDeathFn : DeathAction<BaDeathFnMeta>
{
    protected override void Warmup(BaDeathFnMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    protected override void OnDeath(ComUnit unit) => RunOnOwner(Meta.Fn);
}
