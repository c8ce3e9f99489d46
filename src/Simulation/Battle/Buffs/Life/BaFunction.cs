namespace Vexmoor.Simulation;

public sealed class BaFunctionMeta
{
    /// <summary>Run once when the action stops, and not at the periodic effects.</summary>
    public bool Stop;

    /// <summary>Run on the owner, from the buff's main source.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>Runs functions on the owner, periodically or at the end.</summary>
[ResMeta(typeof(BaFunctionMeta))]
public sealed class BaFunction : BuffAction<BaFunctionMeta>
{
    public override void OnEffect()
    {
        if (!Meta.Stop)
        {
            RunOnOwner(Meta.Fn);
        }
    }

    protected override void Warmup(BaFunctionMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    protected override void OnStop()
    {
        if (Meta.Stop)
        {
            RunOnOwner(Meta.Fn);
        }
    }
}
