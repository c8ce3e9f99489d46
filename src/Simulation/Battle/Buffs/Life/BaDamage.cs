namespace Vexmoor.Simulation;

public sealed class BaDamageMeta : HpChangeMeta
{
    public AttackType AtkType = AttackType.Skill;
    public DamageType DmgType = DamageType.Magical;
    public AttackFlag AtkFlag;
}

/// <summary>Damage over time, dealt by the buff's main source.</summary>
[ResMeta(typeof(BaDamageMeta))]
public sealed class BaDamage : HpChangeAction<BaDamageMeta>
{
    protected override void Apply(ComUnit unit, long amount) =>
        unit.TakeHit(Buff.MainSource, amount, Meta.GroupId, Meta.AtkType, Meta.DmgType, Meta.AtkFlag);
}
