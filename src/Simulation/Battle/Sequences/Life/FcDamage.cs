namespace Vexmoor.Simulation;

public sealed class FcDamageMeta : LifeAmountMeta
{
    public uint GroupId;
    public AttackType AtkType = AttackType.Skill;
    public DamageType DmgType = DamageType.Magical;
    public AttackFlag AtkFlag;
    public FsLengthParam HpStealRatio = new();
    public FsParamIndex DmgStoreIdx = FsParamIndex.Invalid;
}

/// <summary>Hits a run of units, and may heal the attacker by a share of the damage.</summary>
[ResMeta(typeof(FcDamageMeta))]
public sealed class FcDamage : LifeAmountClip<FcDamageMeta>
{
    protected override FsParamIndex ResultSlot => Meta.DmgStoreIdx;

    protected override long Apply(Entity source, ComUnit unit, long amount) =>
        unit.TakeHit(source, amount, Meta.GroupId, Meta.AtkType, Meta.DmgType, Meta.AtkFlag);

    protected override void AfterApply(Entity source, long result) =>
        source.StealLife(result, Meta.HpStealRatio.GetLength(Param), Meta.GroupId);
}
