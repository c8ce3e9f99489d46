namespace Vexmoor.Simulation;

/// <summary>Damage for the targets that pass some filters.</summary>
public sealed class FcConditionDamageItem : ConditionAmountItem
{
    /// <summary>What kind of attack it counts as.</summary>
    public AttackType AtkType = AttackType.Skill;

    /// <summary>What lowers it: armour, magic resistance, or for <see cref="DamageType.Real"/> neither.</summary>
    public DamageType DmgType = DamageType.Magical;

    /// <summary>Whether it can be dodged, blocked or critical.</summary>
    public AttackFlag AtkFlag;

    /// <summary>The share of the damage that heals the attacker.</summary>
    public FsLengthParam HpStealRatio = new();
}

public sealed class FcConditionDamageMeta : LifeClipMeta
{
    /// <summary>The entries, of which the first one that fits a target counts.</summary>
    public FcConditionDamageItem[] Items = [];
}

/// <summary>Hits each target as the first entry says whose filters it passes.</summary>
[ResMeta(typeof(FcConditionDamageMeta))]
public sealed class FcConditionDamage : ConditionLifeClip<FcConditionDamageMeta, FcConditionDamageItem>
{
    protected override FcConditionDamageItem[] Items => Meta.Items;

    protected override bool FirstMatchOnly => true;

    protected override void Apply(FcConditionDamageItem item, Entity source, ComUnit unit, long amount)
    {
        long damage = unit.TakeHit(source, amount, item.GroupId, item.AtkType, item.DmgType, item.AtkFlag);
        source.StealLife(damage, item.HpStealRatio.GetLength(Param), item.GroupId);
    }
}
