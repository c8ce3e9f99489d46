namespace Vexmoor.Simulation;

public sealed class FcDamageMeta : LifeAmountMeta
{
    /// <summary>A number of your own by which buffs tell this damage from other.</summary>
    public uint GroupId;

    /// <summary>What kind of attack it counts as.</summary>
    public AttackType AtkType = AttackType.Skill;

    /// <summary>What lowers it: armour, magic resistance, or for <see cref="DamageType.Real"/> neither.</summary>
    public DamageType DmgType = DamageType.Magical;

    /// <summary>Whether it can be dodged, blocked or critical.</summary>
    public AttackFlag AtkFlag;

    /// <summary>The share of the damage that heals the attacker.</summary>
    public FsLengthParam HpStealRatio = new();

    /// <summary>The first number slot that gets the damage of each target; -1 keeps none.</summary>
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
