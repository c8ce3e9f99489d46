namespace Vexmoor.Simulation;

public sealed class FnDamageMeta : ScaledAmountMeta
{
    public uint GroupId;
    public AttackType AtkType = AttackType.Skill;
    public DamageType DmgType = DamageType.Magical;
    public AttackFlag AtkFlag;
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
            return false;
        if (amount <= 0)
            return true;

        Entity attacker = BattleCommon.GetEntity(meta.SourceType, executor, target);
        var hit = new AttackInfo
        {
            GroupId = meta.GroupId,
            AtkType = meta.AtkType,
            DmgType = meta.DmgType,
            AtkFlag = meta.AtkFlag,
            Attacker = attacker,
            AttackPoint = amount,
        };
        victim.BeAttack(ref hit);

        if (hit.Damage > 0 && meta.HpStealRatio > 0 && attacker.GetOwnerUnit() is { IsAlive: true } healed)
            healed.Recover(FixedMath.FixMul(hit.Damage, meta.HpStealRatio), meta.GroupId, attacker);
        return true;
    }
}
