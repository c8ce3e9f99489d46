namespace Vexmoor.Simulation;

/// <summary>The steps that functions, buff actions and clips share when they hurt.</summary>
public static class Hits
{
    /// <summary>Runs one hit through the unit's defences and gives the damage dealt.</summary>
    public static long TakeHit(
        this ComUnit victim, Entity attacker, long amount, uint groupId, AttackType atkType, DamageType dmgType, AttackFlag flags)
    {
        var hit = new AttackInfo
        {
            GroupId = groupId,
            AtkType = atkType,
            DmgType = dmgType,
            AtkFlag = flags,
            Attacker = attacker,
            AttackPoint = amount,
        };
        victim.BeAttack(ref hit);
        return hit.Damage;
    }

    /// <summary>Heals the unit behind the attacker by a share of the damage.</summary>
    public static void StealLife(this Entity attacker, long damage, long ratio, uint groupId)
    {
        if (damage > 0 && ratio > 0)
        {
            attacker.GetOwnerUnit()?.Recover(FixedMath.FixMul(damage, ratio), groupId, attacker);
        }
    }

    /// <summary>An amount times an attribute of the entity; 0 without an entity.</summary>
    public static long ScaleByAttr(this Entity entity, long amount, AttrType attr) =>
        entity == null ? 0 : FixedMath.FixMul(amount, entity.Attr.GetAttrValue(attr));
}
