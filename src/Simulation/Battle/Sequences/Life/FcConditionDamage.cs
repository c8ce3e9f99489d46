namespace Vexmoor.Simulation;

public sealed class FcConditionDamageItem : ConditionAmountItem
{
    public AttackType AtkType = AttackType.Skill;
    public DamageType DmgType = DamageType.Magical;
    public AttackFlag AtkFlag;
    public FsLengthParam HpStealRatio = new();
}

public sealed class FcConditionDamageMeta : LifeClipMeta
{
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
