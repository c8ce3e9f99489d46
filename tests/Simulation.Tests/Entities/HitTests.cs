/*
 * Follows a hit from the dodge draw to damage, shields, mana, death and kill credit, and covers
 * healing as well. Most tests prepare attributes or listeners on Hero and Foe, send a hit through
 * Board.Hit and compare health or the order of callbacks. Values are fixed-point numbers in
 * millionths, which Fix converts to; Hp and Value read them back as plain numbers.
 */
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

public class HitTests : EffectTest
{
    /// <summary>
    /// The loss is in millionths, so 77_192_982 is 77.192982. Armour drops fractions of a point, so
    /// -0.999999 changes nothing, while -5 raises the damage. Resistance is a share: 0.3 leaves 70.
    /// Too much of either stops at zero instead of healing.
    /// </summary>
    [Theory]
    [InlineData(DamageType.Physical, 5, 77_192_982)]
    [InlineData(DamageType.Physical, 10.9, 62_318_840)]
    [InlineData(DamageType.Physical, -5, 122_807_017)]
    [InlineData(DamageType.Physical, -0.999999, 100_000_000)]
    [InlineData(DamageType.Physical, 300, 0)]
    [InlineData(DamageType.Magical, 0.3, 70_000_000)]
    [InlineData(DamageType.Magical, 1.5, 0)]
    [InlineData(DamageType.Real, 0.9, 100_000_000)]
    public void DefencesMeetTheirOwnKindOfDamage(DamageType type, double defence, long lost)
    {
        // Both defences get the same value, so a hit that met the wrong one would lose the wrong
        // amount.
        Foe.Attr.InitAttrAttr(AttrType.Armor, Fix(defence));
        Foe.Attr.InitAttrAttr(AttrType.MagicResistance, Fix(defence));
        Board.Hit(Hero, Foe, 100, type: type);

        Assert.Equal(lost, Fix(1000) - Foe.Unit.HpAttr.Value);
    }

    [Theory]
    [InlineData(0, AttackFlag.CanDodge, false, 0, 900)]
    [InlineData(1, AttackFlag.CanDodge, false, 1, 1000)]
    [InlineData(1, AttackFlag.CanDodge, true, 0, 900)]
    [InlineData(1, AttackFlag.CanCrit, false, 0, 900)]
    public void DodgingDrawsOnlyWhenItCanHappen(double dodge, AttackFlag flags, bool sureHand, int draws, double health)
    {
        int misses = 0;
        Board.Area.UnitBeAttackMissCallback += (ComUnit _, ref AttackInfo _) => misses++;
        Foe.Attr.InitAttrAttr(AttrType.Dodge, Fix(dodge));
        if (sureHand)
        {
            Hero.Abnormity.Add(EntityAbnormityType.IgnoreEnemyDodge);
        }

        // The tuple is evaluated from left to right, so the hit has landed before health and
        // misses are read. With a dodge of 0 or 1, each draw is also a miss.
        Assert.Equal((draws, health, draws), (Board.CountDraws(() => Board.Hit(Hero, Foe, 100, flags)), Hp(Foe), misses));
    }

    [Fact]
    public void AHitPassesCritBlockDefenceShieldsAndModifiersInThatOrder()
    {
        // The middle rule does not apply, and the other two are not combined: only the 3 counts
        // for the crit and only 3 * 20 = 60 for the block.
        foreach (Rule rule in new Rule[] { new(Fix(2), true), new(Fix(9), false), new(Fix(3), true) })
        {
            Hero.Unit.AddCritAttackModifier(rule);
            Foe.Unit.AddAttackBlockModifier(rule with { Value = rule.Value * 20 });
        }

        Foe.Attr.InitAttrAttr(AttrType.MagicResistance, Fix(0.5));
        Foe.Unit.AddHpShield(new HpShield { Val = Fix(20) });
        Hero.Unit.AttackModifiers += (ComUnit _, ref AttackInfo hit) => hit.Damage += Fix(1);
        Foe.Unit.BeAttackModifiers += (ComUnit _, ref AttackInfo hit) => hit.Damage *= 2;

        // 100 * 3 = 300, less the block 240, halved 120, less the shield 100, plus 1 is 101,
        // doubled 202. Another order would give another number.
        Assert.Equal(Fix(((100 * 3 - 60) * 0.5 - 20 + 1) * 2),
            Board.Hit(Hero, Foe, 100, AttackFlag.CanCrit | AttackFlag.CanBlock, DamageType.Magical));
    }

    /// <summary>
    /// Of 45 damage the newer shield takes 20 and the older 25, leaving 5. Exactly 20 uses up the
    /// newer one without a ShieldChangeCallback, and 60 breaks both but is told only once, with 10
    /// going to health.
    /// </summary>
    [Theory]
    [InlineData(45, 5, 1, 1000)]
    [InlineData(20, 30, 0, 1000)]
    [InlineData(60, 0, 1, 990)]
    public void TheNewestShieldBreaksFirst(double damage, double shieldLeft, int changes, double health)
    {
        var newer = new HpShield { Val = Fix(20) };
        Foe.Unit.AddHpShield(new HpShield { Val = Fix(30) });
        Foe.Unit.AddHpShield(newer);
        int heard = 0;
        Foe.Unit.ShieldChangeCallback += () => heard++;
        Board.Hit(Hero, Foe, damage);

        Assert.Equal((Fix(shieldLeft), changes, health, false), (Foe.Unit.ShieldVal, heard, Hp(Foe), newer.Active));
    }

    [Fact]
    public void BothSidesGainManaAndOnlyTheVictimsIsDrawn()
    {
        (Entity striker, Entity victim) = (Board.Unit(2, 2, OwnCamp, new ResMetaUnit()), Board.Unit(3, 3, EnemyCamp, new ResMetaUnit()));
        Assert.Equal(1, Board.CountDraws(() => Board.Hit(striker, victim, 30)));
        Assert.Equal(12, Value(striker, AttrType.Mp));
        Assert.InRange(Value(victim, AttrType.Mp), 3, 5.999999);

        // The striker gains 20 more, from 12 to 32, while Foe gains nothing.
        Board.Hit(striker, Foe, 500);
        Assert.Equal((32, 0), (Value(striker, AttrType.Mp), Value(Foe, AttrType.Mp)));
    }

    /// <summary>
    /// The type must be exactly Melee or Range; both flags together do not count. Half of the 100
    /// damage brings Hero from 500 to 550.
    /// </summary>
    [Theory]
    [InlineData(AttackType.Melee, 550)]
    [InlineData(AttackType.Range, 550)]
    [InlineData(AttackType.Skill, 500)]
    [InlineData(AttackType.Melee | AttackType.Range, 500)]
    public void OnlyPlainAttacksStealLife(AttackType type, double health)
    {
        Hero.Unit.ReduceHp(Fix(500), canDeath: true, null);
        Hero.Attr.InitAttrAttr(AttrType.NormalAttackHpSealRatio, Fix(0.5));
        Foe.Unit.TakeHit(Hero, Fix(100), 0, type, DamageType.Real, 0);

        Assert.Equal(health, Hp(Hero));
    }

    [Fact]
    public void SomeLossesSpareTheLastOfTheHealth()
    {
        Foe.Abnormity.Add(EntityAbnormityType.IgnoreDecHpDeath);
        Board.Hit(Hero, Foe, 5000);
        Hero.Unit.ReduceHp(Fix(5000), canDeath: false, null);

        // The raw values differ: the flag leaves Foe one whole point, whereas canDeath: false
        // leaves Hero only the smallest step, a millionth.
        Assert.Equal((Fix(1), 1, true, true), (Foe.Unit.HpAttr.Value, Hero.Unit.HpAttr.Value, Foe.Unit.IsAlive, Hero.Unit.IsAlive));
    }

    [Fact]
    public void ABulletsKillIsToldInOrderAndCreditedUpItsOwners()
    {
        Entity pet = Board.Unit(2, 2), bullet = Board.Create(Vec(0, 0), OwnCamp);
        (bullet.DirectOwner, pet.DirectOwner) = (pet, Hero);
        List<string> log = [];
        Foe.Unit.SufferCallback += (Entity _, Entity _, ref AttackInfo _) => log.Add("suffer");
        pet.Unit.DamageCallback += (Entity _, ComUnit _, ref AttackInfo _) => log.Add("damage");
        Board.Area.UnitBeAttackCallback += (ComUnit _, ref AttackInfo _) => log.Add("shown");
        Board.Area.UnitDeathCallback += (_, causer) => log.Add(causer == pet ? "fallen" : "wrong causer");
        Foe.Unit.DeathCallback += (_, _) => log.Add("death");
        pet.Unit.KillCallback += (_, _) => log.Add("pet kills");
        Hero.Unit.KillCallback += (_, _) => log.Add("hero kills");
        Board.Hit(bullet, Foe, 1000);

        Assert.Equal(["suffer", "damage", "shown", "fallen", "death", "pet kills", "hero kills"], log);
        Assert.Same(pet.Unit, Foe.Unit.LastAttacker);
    }

    [Fact]
    public void AHitFromADeathListenerDoesNotKillTwice()
    {
        int deaths = 0;
        // The counter rises before the inner hit, so a second death would show as 2.
        Foe.Unit.DeathCallback += (_, _) => Board.Hit(Hero, Foe, ++deaths);
        Board.Hit(Hero, Foe, 1000);

        Assert.Equal((1, UnitState.Dead), (deaths, Foe.Unit.UnitState));
    }

    [Fact]
    public void HitsThatAnswerEachOtherTwiceOverAreCutShort()
    {
        // Two answers to each hit would double the calls at every level, so a limit on depth alone
        // would not hold them; MaxNestedSteps bounds the total. Zero damage keeps both units alive
        // and still raises the callback.
        int hits = 0;
        Board.Area.UnitBeAttackCallback += (ComUnit _, ref AttackInfo _) =>
        {
            hits++;
            Board.Hit(Hero, Foe, 0);
            Board.Hit(Foe, Hero, 0);
        };
        Board.Hit(Hero, Foe, 0);

        Assert.InRange(hits, BattleArea.MaxNesting, BattleArea.MaxNestedSteps);
        Assert.Single(Board.TakeErrors());
    }

    [Fact]
    public void HealingIsScaledCappedAndToldToTheHealersOwners()
    {
        Entity well = Board.Create(Vec(0, 0), OwnCamp);
        well.DirectOwner = Hero;
        List<(long, long)> cures = [];
        Hero.Unit.CureCallback += (_, _, _, gained, over) => cures.Add((gained, over));
        Foe.Attr.InitAttrAttr(AttrType.HpRecoverRatio, Fix(2));
        Board.Hit(Hero, Foe, 50);
        Foe.Unit.Recover(Fix(40), 0, well);
        Foe.Unit.GoDie(DeathReason.Logic, null);
        Foe.Unit.Recover(Fix(40), 0, well);

        // Foe lacks 50 and the ratio doubles 40 to 80, so 50 is gained and 30 is over. The second
        // call finds Foe dead and tells nobody.
        Assert.Equal([(Fix(50), Fix(30))], cures);
    }

    [Fact]
    public void RegenerationGivesTwoThirdsOfItsRate()
    {
        Entity unit = Board.Unit(2, 2, OwnCamp, new ResMetaUnit { HpRecover = Fix(10), MpRecover = Fix(5) });
        unit.Unit.ReduceHp(Fix(90), canDeath: true, null);
        Board.Step(40);

        // Forty frames are 3 seconds: two thirds of 30 health is 20 on top of the remaining 10,
        // and two thirds of 15 mana is 10.
        Assert.Equal((30, 10), (Hp(unit), Value(unit, AttrType.Mp)));
    }

    [Fact]
    public void TheRecorderNamesTheLatestLivingVictimForThreeSeconds()
    {
        Entity striker = Board.Unit(2, 2, OwnCamp, null, new ResAttackRecorder { MaxRecordCnt = 2 });
        Entity second = Board.Unit(3, 3, EnemyCamp), third = Board.Unit(4, 4, EnemyCamp);
        Entity beast = Board.Unit(5, 5, EnemyCamp, new ResMetaUnit { UnitFlag = UnitTypeFlag.WildMonster });
        ComAttackRecorder recorder = striker.GetComponent<ComAttackRecorder>();
        Array.ForEach([Foe, second, third, third, beast], victim => Board.Hit(striker, victim, 1));
        // Despite its name, the method returns the unit this striker hit last. The wild monster,
        // hit later, is left out.
        Assert.Same(third.Unit, recorder.GetLastAttacker());

        third.Unit.GoDie(DeathReason.Logic, null);
        Board.Step(39);
        // Second is still recorded, so the two hits on third took only one of the two places. It
        // is named at 3000 ms and gone at 3075.
        Assert.Equal([second.Unit, null], Trace(2, recorder.GetLastAttacker));
    }

    /// <summary>
    /// One rule serves as crit and as block, with Value already in fixed-point form and Applies as
    /// its set answer.
    /// </summary>
    private sealed record Rule(long Value, bool Applies) : ICritAttackModifier, IAttackBlockModifier
    {
        public long DamageRatio => Value;

        public long BlockValue => Value;

        public bool CheeckEffect(ComUnit unit, ref AttackInfo info) => Applies;
    }
}
