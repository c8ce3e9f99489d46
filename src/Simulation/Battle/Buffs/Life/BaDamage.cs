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
    protected override void Apply(ComUnit unit, long amount)
    {
        var info = new AttackInfo
        {
            GroupId = Meta.GroupId,
            AtkType = Meta.AtkType,
            DmgType = Meta.DmgType,
            AtkFlag = Meta.AtkFlag,
            Attacker = Buff.MainSource,
            AttackPoint = amount,
        };
        unit.BeAttack(ref info);
    }
}
