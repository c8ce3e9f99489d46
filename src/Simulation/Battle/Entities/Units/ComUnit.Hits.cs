/*
 * Resolves hits against a unit and keeps the shields, block modifiers and crit modifiers that
 * shape them. BeAttack guards the nesting depth and hands over to ResolveHit, which tries the
 * dodge, lets ComputeDamage fill info.Damage, takes the health, reports to both sides through
 * OnSuffer and OnDamage, and then decides on death. The AttackInfo travels by reference, so a
 * modifier or listener can change what later steps read. ReduceHp is a separate way in that goes
 * straight to the health. Crit modifiers come from the attacker, while blocks, shields and
 * resistances belong to the unit that is struck.
 */
namespace Vexmoor.Simulation;

// Taking and dealing hits.
public partial class ComUnit
{
    private const int UsualModifiers = 4;

    /// <summary>
    /// Both lists are kept from the highest value to the lowest, so the first modifier that takes
    /// effect is also the strongest. The place is chosen on insertion; a value that changes later
    /// does not move its entry.
    /// </summary>
    private readonly List<IAttackBlockModifier> _blockModifiers = new(UsualModifiers);
    private readonly List<ICritAttackModifier> _critModifiers = new(UsualModifiers);
    private HpShield _shields;

    public long ShieldVal
    {
        get
        {
            long sum = 0;
            for (HpShield shield = _shields; shield != null; shield = shield.Next)
            {
                sum += shield.Val;
            }

            return sum;
        }
    }

    /// <summary>The owner's figures of this round; only the home camp's units have any.</summary>
    private BattlePlayerRoundStat? HomeStat => Entity.CampId == BattleArea.CampId ? Entity.OwnerPlayer?.CurRoundStat : null;

    public void AddHpShield(HpShield shield)
    {
        shield.Active = true;
        shield.AddToList(ref _shields);
        ShieldChangeCallback.Invoke();
    }

    public void RemoveSheld(HpShield shield)
    {
        shield.Active = false;
        shield.RemoveFromList(ref _shields);
        ShieldChangeCallback.Invoke();
    }

    public void AddAttackBlockModifier(IAttackBlockModifier modifier) => InsertFalling(_blockModifiers, modifier, static m => m.BlockValue);

    public void RemoveAttackBlockModifier(IAttackBlockModifier modifier) => _blockModifiers.Remove(modifier);

    public void AddCritAttackModifier(ICritAttackModifier modifier) => InsertFalling(_critModifiers, modifier, static m => m.DamageRatio);

    public void RemoveCritAttackModifier(ICritAttackModifier modifier) => _critModifiers.Remove(modifier);

    /// <summary>Resolves one hit. False when it did not land: it was dodged, or hits have set each other off too deeply.</summary>
    public bool BeAttack(ref AttackInfo info)
    {
        // Cleared before anything can return, so a hit that did not land reports no damage,
        // whatever the caller left in the field.
        info.Damage = 0;
        // Stands outside the try because a refused entry must not be matched by ExitNested.
        if (!BattleArea.TryEnterNested())
        {
            return false;
        }

        try
        {
            return ResolveHit(ref info);
        }
        finally
        {
            BattleArea.ExitNested();
        }
    }

    /// <summary>Takes health past every defence. Without <paramref name="canDeath"/> the smallest possible rest stays.</summary>
    public void ReduceHp(long val, bool canDeath, Entity causer)
    {
        if (HpAttr.Value < 1)
        {
            return;
        }

        // With 10 health and a val of 25, a deadly call takes 10 and goes on to GoDie, while a
        // sparing one takes 9 and leaves 1.
        HpAttr.ChangeValue(AttrParam.Add1, -Math.Min(canDeath ? HpAttr.Value : HpAttr.Value - 1, val), causer, false);
        if (canDeath && HpAttr.Value < 1)
        {
            GoDie(DeathReason.Hp, causer);
        }
    }

    /// <summary>
    /// Steps past strictly greater values, so an item goes in front of its equals: adding 5 to 8,
    /// 5, 3 puts the new 5 at index 1, and it is asked before the older one.
    /// </summary>
    private static void InsertFalling<T>(List<T> list, T item, Func<T, long> valueOf)
    {
        int index = 0;
        while (index < list.Count && valueOf(list[index]) > valueOf(item))
        {
            index++;
        }

        list.Insert(index, item);
    }

    private bool ResolveHit(ref AttackInfo info)
    {
        // An attacker without an owning unit can still strike. The attacking entity itself then
        // stands as the causer, and the crit, modifier and OnDamage steps on the attacker's side
        // are skipped.
        ComUnit attacker = info.Attacker.GetOwnerUnit();
        Entity causer = attacker?.Entity ?? info.Attacker;
        if (Dodges(info))
        {
            BattleArea.UnitBeAttackMissCallback.Invoke(this, ref info);
            return false;
        }

        // A hit that is skipped here keeps its damage of 0 but still counts as landed: the reports
        // below run and the answer is true.
        if (info.AttackPoint >= 1 && !Entity.Abnormity.Check(EntityAbnormityType.IgnoreDamage))
        {
            ComputeDamage(attacker, ref info);
        }

        bool wasAlive = IsAlive;
        // A protected unit keeps one whole point: with 5 points of health and 9 of damage it loses
        // 4. Once it holds no more than that point, loss falls below 1 and its health is left
        // alone.
        long spared = Entity.Abnormity.Check(EntityAbnormityType.IgnoreDecHpDeath) ? FixedMath.One : 0;
        long loss = Math.Min(HpAttr.Value - spared, info.Damage);
        if (loss >= 1)
        {
            HpAttr.ChangeValue(AttrParam.Add1, -loss, causer, false);
        }

        // The reports come before the death check and see the full damage, not the part the health
        // could cover. The unit still counts as alive here, so a listener that heals it back to 1
        // or more averts the death below.
        OnSuffer(causer, ref info);
        attacker?.OnDamage(causer, this, ref info);
        BattleArea.UnitBeAttackCallback.Invoke(this, ref info);
        if (wasAlive && info.Damage >= 1 && HpAttr.Value < 1)
        {
            GoDie(DeathReason.Hp, causer);
        }

        return true;
    }

    private bool Dodges(in AttackInfo info)
    {
        if ((info.AtkFlag & AttackFlag.CanDodge) == 0 || info.Attacker?.Abnormity.Check(EntityAbnormityType.IgnoreEnemyDodge) == true)
        {
            return false;
        }

        // The random number is drawn only when there is some dodge, so a unit without any does not
        // advance the shared sequence. The remainder lies below FixedMath.One, so a dodge of a
        // quarter of One avoids about one hit in four.
        return DodgeAttr.Value >= 1 && BattleArea.Random.NextRandom() % FixedMath.One < DodgeAttr.Value;
    }

    /// <summary>
    /// The order decides the result. An attack of 100 with a double crit gives 200, a block of 50
    /// leaves 150, a magic resistance of one half leaves 75, and a shield of 60 leaves 15. The
    /// attacker's modifiers and then the target's work on that rest, so damage they add is not held
    /// by shields.
    /// </summary>
    private void ComputeDamage(ComUnit attacker, ref AttackInfo info)
    {
        info.Damage = info.AttackPoint;
        if (attacker != null && (info.AtkFlag & AttackFlag.CanCrit) != 0)
        {
            ApplyCrit(attacker._critModifiers, ref info);
        }

        if ((info.AtkFlag & AttackFlag.CanBlock) != 0)
        {
            ApplyBlock(ref info);
        }

        if (info.DmgType == DamageType.Physical)
        {
            info.Damage = ArmorRule.Apply(info.Damage, ArmorAttr.Value);
        }
        else if (info.DmgType == DamageType.Magical)
        {
            info.Damage = FixedMath.FixMul(info.Damage, Math.Max(0, FixedMath.One - MagicResistanceAttr.Value));
        }

        info.Damage = Absorb(info.Damage);
        attacker?.AttackModifiers.Invoke(this, ref info);
        BeAttackModifiers.Invoke(this, ref info);
    }

    private void ApplyCrit(List<ICritAttackModifier> modifiers, ref AttackInfo info)
    {
        for (int i = 0; i < modifiers.Count; i++)
        {
            // Read before CheeckEffect runs, so a value changed by that call does not alter this
            // hit.
            long ratio = modifiers[i].DamageRatio;
            if (!modifiers[i].CheeckEffect(this, ref info))
            {
                continue;
            }

            info.AtkFlag |= AttackFlag.Crit;
            info.Damage = FixedMath.FixMul(info.Damage, ratio);
            // One crit at most per hit. The weaker modifiers behind this one are not asked.
            return;
        }
    }

    private void ApplyBlock(ref AttackInfo info)
    {
        for (int i = 0; i < _blockModifiers.Count; i++)
        {
            long blocked = _blockModifiers[i].BlockValue;
            if (!_blockModifiers[i].CheeckEffect(this, ref info))
            {
                continue;
            }

            // The floor of 0 keeps a block larger than the damage from turning the hit into a
            // gain.
            info.Damage = Math.Max(info.Damage - blocked, 0);
            return;
        }
    }

    /// <summary>
    /// Drains shields one after another and answers what is left. With shields of 30 and 50, a hit
    /// of 40 uses up the first, takes 10 from the second and returns 0; the change is announced
    /// once, after the loop.
    /// </summary>
    private long Absorb(long damage)
    {
        bool broken = false;
        while (damage > 0 && NewestChargedShield() is { } shield)
        {
            broken |= damage > shield.Val;
            long absorbed = Math.Min(damage, shield.Val);
            shield.Val -= absorbed;
            damage -= absorbed;
            if (shield.Val < 1)
            {
                DropShield(shield);
            }
        }

        if (broken)
        {
            ShieldChangeCallback.Invoke();
        }

        return damage;
    }

    // Searched anew after each break: the listener of a used-up shield may take any other one away.
    private HpShield? NewestChargedShield()
    {
        HpShield shield = _shields;
        // The pattern does not match null, so the walk ends at the tail and answers null when no
        // shield holds at least 1.
        while (shield is { Val: < 1 })
        {
            shield = shield.Next;
        }

        return shield;
    }

    /// <summary>
    /// The shield is unlinked before its listener is told, so the listener finds a list without it.
    /// ShieldChangeCallback is left to the caller.
    /// </summary>
    private void DropShield(HpShield shield)
    {
        shield.Active = false;
        shield.RemoveFromList(ref _shields);
        shield.NotifyUseOut();
    }

    private void OnSuffer(Entity causer, ref AttackInfo info)
    {
        LastBeAttackFrame = BattleArea.CurrentFrame;
        // Hits from the unit's own camp leave the last attacker as it was, though they do refresh
        // LastBeAttackFrame.
        if (causer != null && causer.CampId != Entity.CampId && causer.GetOwnerUnit() is { } enemy)
        {
            _lastAttacker = enemy;
        }

        // The gain grows with the damage up to a cap and is then drawn from its upper half: a most
        // of 10 draws from 5 upwards. Below 2 nothing is drawn, since half of it would round down
        // to 0.
        long most = Math.Min(UnitMeta.MaxMpRecoverFromSuffer, FixedMath.FixDiv(info.Damage, UnitMeta.MpRecoverFromSuffer));
        if (UnitMeta.MaxMp > 0 && most >= 2)
        {
            GainMp(FixedMath.FixMul(BattleArea.Random.NextLong(most / 2, most), SufferMpRecoverAttr.Value));
        }

        if (info.Damage >= 1)
        {
            HomeStat?.AddChessmanSuffer(Entity.GetRootOwnerUnit().Entity.ResID, info.Damage);
        }

        SufferCallback.Invoke(Entity, causer, ref info);
    }

    /// <summary>
    /// Runs on the attacker, so the mana, life steal and statistics here are its own; target is the
    /// unit that was struck.
    /// </summary>
    private void OnDamage(Entity source, ComUnit target, ref AttackInfo info)
    {
        long mana = Math.Min(UnitMeta.MaxMpRecoverFromDamage, FixedMath.FixDiv(info.Damage, UnitMeta.MpRecoverFromDamage));
        if (UnitMeta.MaxMp > 0 && mana >= 1)
        {
            GainMp(FixedMath.FixMul(mana, DamageMpRecoverAttr.Value));
        }

        if (info.Damage >= 1 && info.AtkType is AttackType.Melee or AttackType.Range && NormalAttackHpStealAttr.Value >= 1)
        {
            // Recover gives nothing to a dead attacker and scales the amount by the attacker's own
            // healing ratio.
            Recover(FixedMath.FixMul(info.Damage, NormalAttackHpStealAttr.Value), 0, Entity);
            BattleArea.ArtBase.ShowEffect(BattleConfig.Instance.HpStealRes, Entity.Performer);
        }

        if (info.Damage >= 1)
        {
            HomeStat?.AddChessmanDamage(Entity.GetRootOwnerUnit().Entity.ResID, info.DmgType, info.Damage);
        }

        DamageCallback.Invoke(source, target, ref info);
    }

    private void GainMp(long mana) => MpAttr.ChangeValue(AttrParam.Add1, mana, Entity, false);
}
