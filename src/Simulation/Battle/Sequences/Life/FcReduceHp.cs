namespace Vexmoor.Simulation;

public sealed class FcReduceHpMeta : LifeAmountMeta
{
    /// <summary>Whether it may take the last health too.</summary>
    public bool CanKill = true;
}

/// <summary>Takes health from a run of units, past all defences.</summary>
[ResMeta(typeof(FcReduceHpMeta))]
public sealed class FcReduceHp : LifeAmountClip<FcReduceHpMeta>
{
    protected override long Apply(Entity source, ComUnit unit, long amount)
    {
        unit.ReduceHp(amount, Meta.CanKill, source);
        return amount;
    }
}
