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
