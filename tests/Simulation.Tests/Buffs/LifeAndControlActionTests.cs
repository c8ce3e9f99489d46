/*
 * Checks buff actions that drain, heal, shield, move or steer a unit. Most tests give a buff, then
 * hit, step or remove it, and compare health (from 1000), shield, position or target. Frames last
 * 75 ms, and the removal tests make sure that an action's hold on the unit ends with its buff.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class LifeAndControlActionTests : EffectTest
{
    [Theory]
    [InlineData(HpChangeType.FixedValue, false, 999)]
    [InlineData(HpChangeType.SelfCurrentRatio, false, 0)]
    [InlineData(HpChangeType.SelfCurrentRatio, true, 250)]
    [InlineData(HpChangeType.SourceCurrentRatio, true, 800)]
    public void DamageOverTimeMeasuresOnceOrEveryTime(HpChangeType type, bool realTime, double hpLeft)
    {
        // Leaves Hero, the source of the burn, at 200 health, so half of the source's current
        // health is 100 per tick.
        Board.Hit(Foe, Hero, 800);
        var burn = new BaDamageMeta { ChangeType = type, RealTime = realTime, Value = Fix(0.5) };
        Give(Foe, Board.Add(new BuffRes { EffectIntervalMs = 150, Acts = [Level(300, burn)] }), Hero);
        // The burn ticks twice, at 150 and 300 ms. Half of Foe's 1000 measured once takes 500
        // twice and leaves 0; measured each time it takes 500, then 250.
        Board.Step(6);
        Assert.Equal(hpLeft, Hp(Foe));
    }

    [Fact]
    public void HealingScalesWithTheHealer()
    {
        Board.Hit(Foe, Hero, 500);
        Foe.Attr.InitAttrAttr(AttrType.HpCureRatio, Fix(2));
        Give(Hero, Endless(new BaRecoverMeta { Value = Fix(0.3), AttrSrc = EntitySelection.Executer, AttrType = AttrType.AttackPoint }),
            Foe);
        // 0.3 of Foe's attack of 100 is 30, doubled by his cure ratio to 60.
        Assert.Equal(560, Hp(Hero));
    }

    [Fact]
    public void AShieldIsRefilledAndReportsAllThatItAbsorbed()
    {
        uint burst =
            Sequence(Clip(new FcReduceHpMeta { Target = FsParamIndex.Param0, Value = FsLengthParam.FromSlot(FsParamIndex.Param1) }));
        uint shield = Endless(new BaHpShieldMeta { Val = Fix(100), SeqId = burst, Fn = Mark() });
        Give(Hero, shield, Foe);
        Board.Hit(Foe, Hero, 30);
        // Giving the shield again fills it from 70 back to 100, but the 30 already absorbed must
        // stay in the total.
        Give(Hero, shield, Foe);
        Assert.Equal(Fix(100), Hero.Unit.ShieldVal);

        Board.Hit(Foe, Hero, 110);

        // The shield stops 100 of the 110, so Hero loses 10. Its sequence then deals Foe all 130
        // absorbed over both hits, leaving 870.
        Assert.Equal((990, 870, 1, false), (Hp(Hero), Hp(Foe), Marks(Hero), Hero.Buff.HasBuff(shield)));
    }

    [Fact]
    public void AShieldGoesWithItsBuff()
    {
        uint shield = Endless(new BaHpShieldMeta { Val = Fix(100) });
        Give(Hero, shield, Foe);

        Hero.Buff.RemoveBuff(shield);

        Assert.Equal(0, Hero.Unit.ShieldVal);
    }

    [Fact]
    public void AGrowingShieldStopsAtItsLimitAndGoesWithTheBuff()
    {
        uint id = Endless(new BaIncHpShieldMeta { DotVal = Fix(50), MaxVal = Fix(120) });
        // The first round gives no shield and later rounds add 50 each, until 150 is cut to the
        // limit of 120.
        Assert.Equal([0, Fix(50), Fix(100), Fix(120)], Trace(4, () => Give(Hero, id).Owner.Unit.ShieldVal));
        Hero.Buff.RemoveBuff(id);
        Assert.Equal(0, Hero.Unit.ShieldVal);
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(9, 1, 101)]
    public void DeathRunsFunctionsAndRollsByTheEquipmentCarried(uint carried, int draws, int marks)
    {
        // The index is the number of equipment carried, and 9 falls back to the last entry. A null
        // entry makes no roll, while a chance of 0 or 1 still draws once. The marks of 1, 10 and
        // 100 show which functions ran.
        EquipCntDrop[] drops = [null, new() { Prob = 0, Fn = Mark(10) }, new() { Prob = Fix(1), Fn = Mark(100) }];
        Give(Hero, Endless(new BaDeathFnMeta { Fn = Mark() }, new BaEquipDropMeta { EquipCntToFns = drops }));
        for (uint i = 0; i < carried; i++)
        {
            Hero.Unit.AddEquip(i);
        }

        Assert.Equal(draws, Board.CountDraws(() => Hero.Unit.GoDie(DeathReason.Logic, Foe)));
        Assert.Equal(marks, Marks(Hero));
    }

    [Fact]
    public void AWidenedBodyActsOnceOnWhatItTouches()
    {
        Give(Hero, Endless(new BaPhysicsModifyMeta { Add = true, Mask = PhysicsLayer.Unit }, new BaCollisionFunctionMeta { Fn = Mark() }));
        Hero.Trans.Pos = Foe.Trans.Pos + Vec(0.2, 0);
        // The bodies stay in contact for four frames, but the function runs once per target.
        Board.Step(4);
        Assert.Equal(1, Marks(Foe));
    }

    [Fact]
    public void AKnockedUpUnitLandsWithOneFrameLeft()
    {
        Give(Hero, Board.Add(new BuffRes { Acts = [Level(300, new BaHitFlyMeta())] }));
        // The unit is back on the ground in the third frame and stays rooted until the buff ends
        // in the fourth.
        Assert.Equal([(84_375, true), (98_437, true), (0, true), (0, false)], Trace(4, () => (Hero.Trans.HeightPos, IsRooted(Hero))));
    }

    [Fact]
    public void ATauntAndATowHoldOnlyWhileTheBuffLasts()
    {
        uint id = Endless(new BaTauntMeta(), new BaFollowPosMeta());
        Give(Hero, id, Foe);
        Foe.Trans.Pos = Vec(3, 3);
        // No step is needed: Hero's position follows as soon as Foe's is set.
        Assert.Equal((Foe.Unit, Vec(3, 3)), (Hero.Unit.LockTarget, Hero.Trans.Pos));

        Hero.Buff.RemoveBuff(id);
        Foe.Trans.Pos = Vec(4, 4);

        // Once released, Hero stays where he was towed instead of returning or following further.
        Assert.Equal((null, Vec(3, 3)), (Hero.Unit.LockTarget, Hero.Trans.Pos));
    }

    [Fact]
    public void APiecePrefersTheWeakestEnemyInRangeAndTheEarlierOfEquals()
    {
        Entity[] near =
            [Board.Unit(2, 1, TestBoard.EnemyCamp), Board.Unit(1, 3, TestBoard.EnemyCamp), Board.Unit(0, 1, TestBoard.EnemyCamp)];
        Board.Step(2);
        // Foe becomes the weakest enemy by far, yet must be passed over as out of range. The next
        // two hits leave near[1] and near[2] equal at 900, so the earlier one wins.
        Board.Hit(Hero, Foe, 900);
        Board.Hit(Hero, near[1], 100);
        Board.Hit(Hero, near[2], 100);
        Give(Hero, Endless(new BaFindTargetMeta()));

        ComUnit target = null;
        Hero.Unit.OnFindTargetModifier(ref target);

        Assert.Same(near[1].Unit, target);
    }

    [Fact]
    public void APieceTurnsOnItsFirstAttackerInRange()
    {
        Entity first = Board.Unit(1, 2, TestBoard.EnemyCamp);
        Entity second = Board.Unit(0, 1, TestBoard.EnemyCamp);
        Board.Step(2);
        Give(Hero, Endless(new BaFindEnemyMeta { IsFaceFirstDamage = true }));
        // Foe strikes first but is out of range, so the next attacker becomes the target, and Hero
        // turns a quarter circle to face it.
        Array.ForEach([Foe, first, second], attacker => Board.Hit(attacker, Hero, 1));
        Board.Step();
        Assert.Equal((first.Unit, FixedMath.PiOver2), (Hero.Unit.CurrentAttackTarget, Hero.Trans.Angle));
    }
}
