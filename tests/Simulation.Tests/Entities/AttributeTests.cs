/*
 * Attributes and status flags of a unit are tested on Hero. Changes go in through ChangeAttr or
 * the attribute object and are taken back with the undo argument, and both the value and the
 * notifications are compared. Values are fixed-point numbers with a million steps to one, so
 * expected results such as 154_800_688 are exact and include rounding. Health and mana have rules
 * of their own, and flags are counted by holder, with some overriding others.
 */
using static Vexmoor.Simulation.AttrParam;
using static Vexmoor.Simulation.EntityAbnormityType;

namespace Vexmoor.Simulation.Tests;

public class AttributeTests : EffectTest
{
    private EntityAttr Attr => Hero.Attr;

    [Fact]
    public void ModifiersComposeAndComeOffExactlyInAnyOrder()
    {
        (AttrParam Param, double Value)[] modifiers = [(Base, 10), (AddBaseRatio, 0.5), (Add1, 7), (AddRatio1, 0.2), (AddRatio1, -0.25)];
        var random = new Random(1);
        for (int trial = 0; trial < 20; trial++)
        {
            foreach (bool undo in new[] { false, true })
            {
                // The order is shuffled again before undoing, so modifiers come off in a different
                // order from the one they went on in.
                random.Shuffle(modifiers);
                Array.ForEach(modifiers, change => Attr.ChangeAttr(AttrType.AttackPoint, change.Param, Fix(change.Value), null, undo));
                // From 100: plus 10 is 110, times 1.5 is 165, plus 7 is 172, times 1.2 and then
                // 0.75 is 154.8. The two AddRatio1 changes multiply and are not summed; the last
                // digits are rounding.
                Assert.Equal(undo ? 100_000_000 : 154_800_688, Attr.GetAttrValue(AttrType.AttackPoint));
            }
        }
    }

    /// <summary>
    /// Attack stops at 0, while dodge may turn negative: 0.3 times (1 - 2) is -0.3. Magic
    /// resistance combines through what is left over: 1 - 0.7 times 0.75 is 0.475, less a little
    /// rounding.
    /// </summary>
    [Theory]
    [InlineData(AttrType.AttackPoint, 100, AddRatio1, 1, 200_000_600)]
    [InlineData(AttrType.AttackPoint, 100, AddRatio1, -1, 0)]
    [InlineData(AttrType.AttackPoint, 100, AddBaseRatio, -2, 0)]
    [InlineData(AttrType.MagicResistance, 0.3, AddRatio1, 0.25, 474_998)]
    [InlineData(AttrType.Dodge, 0.3, AddBaseRatio, -2, -300_000)]
    public void AModifierGivesItsExactValueAndLeavesNoTrace(AttrType type, double start, AttrParam param, double change, long expected)
    {
        BaseAttr attr = Attr.InitAttrAttr(type, Fix(start));
        attr.ChangeValue(param, Fix(change), null, inv: false);
        Assert.Equal((expected, Fix(start)), (Attr.GetAttrBaseValue(type), attr.BaseValue));

        attr.ChangeValue(param, Fix(change), null, inv: true);
        // The value must return to the start to the last digit, so rounding cannot build up over
        // many buffs.
        Assert.Equal(Fix(start), attr.Value);
    }

    /// <summary>
    /// Health starts at 500 of 1000. A maximum raised to 1500 takes it to 750, and one lowered to
    /// 400 takes it to 200. Direct changes stop at 0 and at the maximum, and undoing a health
    /// change does nothing.
    /// </summary>
    [Theory]
    [InlineData(AttrType.MaxHp, Base, 500, false, 750)]
    [InlineData(AttrType.MaxHp, Base, 600, true, 200)]
    [InlineData(AttrType.Hp, Add1, 900, false, 1000)]
    [InlineData(AttrType.Hp, Base, -900, false, 0)]
    [InlineData(AttrType.Hp, AddRatio1, -0.2, false, 400)]
    [InlineData(AttrType.Hp, Add1, 100, true, 500)]
    public void HealthStaysInItsRangeAndFollowsItInProportion(AttrType type, AttrParam param, double change, bool undo, double health)
    {
        Hero.Unit.HpAttr.SetBaseValue(Fix(500), null);
        List<(long, long)> heard = [];
        Hero.Unit.HpAttr.ValueUpdateDelg += (old, now, _) => heard.Add((old, now));
        Attr.ChangeAttr(type, param, Fix(change), null, undo);

        Assert.Equal(health, Hp(Hero));
        // One notification is expected per actual change, and none where health stayed at 500.
        Assert.Equal(health == 500 ? [] : [(Fix(500), Fix(health))], heard);
    }

    [Fact]
    public void FreeCastingRefusesOnlyLossesOfMana()
    {
        Attr.InitAttrAttr(AttrType.MaxMp, Fix(100));
        Hero.Abnormity.Add(IgnoreMpCost);
        Attr.ChangeAttr(AttrType.Mp, Base, Fix(30), null);
        Attr.ChangeAttr(AttrType.Mp, Base, Fix(-10), null);

        // The gain of 30 counts and the loss of 10 is refused, which leaves 30 of 100.
        Assert.Equal(Fix(0.3), Attr.GetAttrRatio(AttrType.Mp));
    }

    [Fact]
    public void AFlagIsOnWhileAnybodyHoldsIt()
    {
        List<bool> heard = [];
        Hero.Abnormity.AbnormityChangeDelg += (_, on) => heard.Add(on);
        Hero.Abnormity.Add([ForbidMove, ForbidMove]);
        Hero.Abnormity.Remove(ForbidMove);
        Assert.True(IsRooted(Hero));

        Hero.Abnormity.Remove(ForbidMove);
        // Two holders need two removals, and listeners hear only the first hold and the last
        // release.
        Assert.Equal([true, false], heard);
    }

    /// <summary>
    /// IgnoreCtrl lifts ForbidMove entirely, but under PauseMove the unit still cannot move by
    /// itself. Expose reveals a Hidden unit and leaves an Invisable one unseen.
    /// </summary>
    [Theory]
    [InlineData(false, false, true, ForbidMove)]
    [InlineData(true, true, true, ForbidMove, IgnoreCtrl)]
    [InlineData(true, false, true, PauseMove, IgnoreCtrl)]
    [InlineData(true, true, false, Hidden)]
    [InlineData(true, true, true, Hidden, Expose)]
    [InlineData(true, true, false, Invisable, Expose)]
    public void SomeFlagsOverrideOthers(bool canMove, bool movesByItself, bool seen, params EntityAbnormityType[] flags)
    {
        EntityAbnormity status = Hero.Abnormity;
        status.Add(flags);

        Assert.Equal((canMove, movesByItself, seen), (status.CheckCanMove(), status.CheckSelfCanMove(), status.CheckVisableForEnemy()));
    }
}
