namespace Vexmoor.Simulation;

public sealed class FcRecoverMeta : LifeAmountMeta
{
    /// <summary>A number of your own by which buffs tell this healing from other.</summary>
    public uint GroupId;

    /// <summary>The first number slot that gets the health each target gained; -1 keeps none.</summary>
    public FsParamIndex ValStoreIdx = FsParamIndex.Invalid;
}

/// <summary>Heals a run of units.</summary>
[ResMeta(typeof(FcRecoverMeta))]
public sealed class FcRecover : LifeAmountClip<FcRecoverMeta>
{
    protected override FsParamIndex ResultSlot => Meta.ValStoreIdx;

    protected override long Apply(Entity source, ComUnit unit, long amount) => unit.Recover(amount, Meta.GroupId, source);
}
