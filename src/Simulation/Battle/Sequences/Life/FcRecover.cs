namespace Vexmoor.Simulation;

public sealed class FcRecoverMeta : LifeAmountMeta
{
    public uint GroupId;
    public FsParamIndex ValStoreIdx = FsParamIndex.Invalid;
}

/// <summary>Heals a run of units.</summary>
[ResMeta(typeof(FcRecoverMeta))]
public sealed class FcRecover : LifeAmountClip<FcRecoverMeta>
{
    protected override FsParamIndex ResultSlot => Meta.ValStoreIdx;

    protected override long Apply(Entity source, ComUnit unit, long amount) => unit.Recover(amount, Meta.GroupId, source);
}
