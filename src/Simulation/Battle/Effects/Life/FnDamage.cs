namespace Vexmoor.Simulation;

public sealed class FnDamageMeta : ScaledAmountMeta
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
    [FixedNumber] public long HpStealRatio;
}

/// <summary>Hits a unit, and may heal the attacker by a share of the damage.</summary>
[ResMeta(typeof(FnDamageMeta))]
public sealed class FnDamage : Function<FnDamageMeta>
{
    protected override bool Exec(FnDamageMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComUnit victim = BattleCommon.GetEntity(meta.TargetType, executor, target)?.Unit;
        if (victim == null || !meta.TryGetAmount(executor, target, out long amount))
        {
            return false;
        }

        if (amount <= 0)
        {
            return true;
        }

        Entity attacker = BattleCommon.GetEntity(meta.SourceType, executor, target);
        long damage = victim.TakeHit(attacker, amount, meta.GroupId, meta.AtkType, meta.DmgType, meta.AtkFlag);
        attacker.StealLife(damage, meta.HpStealRatio, meta.GroupId);
        return true;
    }
}
