namespace Vexmoor.Simulation;

public sealed class BaDamageMeta : HpChangeMeta
{
    /// <summary>What kind of attack it counts as.</summary>
    public AttackType AtkType = AttackType.Skill;

    /// <summary>What lowers it: armour, magic resistance, or for <see cref="DamageType.Real"/> neither.</summary>
    public DamageType DmgType = DamageType.Magical;

    /// <summary>Whether it can be dodged, blocked or critical.</summary>
    public AttackFlag AtkFlag;
}

/// <summary>Damage over time, dealt by the buff's main source.</summary>
[ResMeta(typeof(BaDamageMeta))]
public sealed class BaDamage : HpChangeAction<BaDamageMeta>
{
    protected override void Apply(ComUnit unit, long amount) =>
        unit.TakeHit(Buff.MainSource, amount, Meta.GroupId, Meta.AtkType, Meta.DmgType, Meta.AtkFlag);
}
