namespace Vexmoor.Simulation;

public sealed class BaDeathFnMeta
{
    /// <summary>What runs.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>Runs functions on the owner when it dies.</summary>
[ResMeta(typeof(BaDeathFnMeta))]
public sealed class BaDeathFn : DeathAction<BaDeathFnMeta>
{
    protected override void Warmup(BaDeathFnMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    protected override void OnDeath(ComUnit unit) => RunOnOwner(Meta.Fn);
}
