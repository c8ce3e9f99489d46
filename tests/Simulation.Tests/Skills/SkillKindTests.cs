/*
 * Checks what sets each kind of skill apart: area, sequence, buff, passive buff, refresher and
 * aura. Each test registers a skill through SkillId, lets Caster put it on a unit, and then reads
 * marks, states or roots, often one reading per 75 ms update through Trace. Durations are chosen
 * against that step, so changing one usually shifts the expected list.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class SkillKindTests : EffectTest
{
    /// <summary>
    /// Five units stand on the board, so a limit of 5 leaves nothing to choose and costs no random
    /// draw, just like 0, which means no limit. A limit of 2 costs one draw for each unit picked.
    /// </summary>
    [Theory]
    [InlineData(5.0, 0, 0, 5)]
    [InlineData(5.0, 2, 2, 2)]
    [InlineData(5.0, 5, 0, 5)]
    [InlineData(1.0, 0, 0, 1)]
    public void AnAreaSkillDrawsOnlyWhenItMustChooseAndLeavesItsEdgeOut(double distance, int most, int draws, int reached)
    {
        Board.Unit(4, 3);
        Board.Unit(3, 4);
        var area = new SkillAreaFunctionMeta { Distance = Fix(distance), MaxTgtCnt = most, Fn = Mark(), SelfFn = Mark(100) };
        Skill skill = Caster(SkillId(area));

        Assert.Equal(draws, Board.CountDraws(() => skill.TryCastSkill()));
        // SelfFn marks the caster with 100 and Fn marks each unit reached with the default, so one
        // sum shows both: 102 is the caster's own effect plus two units.
        Assert.Equal(100 + reached, Board.Area.UnitList.Sum(unit => Marks(unit.Entity)));
    }

    /// <summary>
    /// The damage is read from slot Param6, which must hold the second ExtParam: Foe drops from
    /// 1000 to 960, by 40. The clip lies at 225 ms, three updates in, while the caster dies before
    /// the first. With StopOnDeath the damage therefore never comes.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASequenceGetsTheCastsNumbersAndMayOutliveItsCaster(bool stopOnDeath)
    {
        var kind = new SkillFunctionSeqMeta
        {
            FcId = Sequence(Clip(new FcDamageMeta { Value = FsLengthParam.FromSlot(FsParamIndex.Param6) }, 225)),
            ExtParam = [Fix(1), Fix(40)],
            StopOnDeath = stopOnDeath,
        };
        Skill skill = Caster(SkillId(kind, res => res.Finder = Typed<SkillTargetFinderRes>(new StfOneUnitMeta { Filter = Foes() })));
        skill.TryCastSkill();
        skill.Entity.Unit.GoDie(DeathReason.Logic, null);
        Board.Step(4);
        // PauseSkill must be gone from the dead caster in both cases, even while its sequence runs
        // on.
        Assert.Equal((stopOnDeath ? 1000 : 960, false), (Hp(Foe), skill.Entity.Abnormity.Check(EntityAbnormityType.PauseSkill)));
    }

    /// <summary>
    /// The buff lasts 150 ms, two updates, during which the skill stays in Using. The 900 ms
    /// cooldown is long enough to be still running at the third reading.
    /// </summary>
    [Fact]
    public void TheCooldownOfABuffingSkillBeginsWhenItsBuffIsGone()
    {
        uint buff = Board.Add(new BuffRes { Acts = [Level(150)] });
        Skill skill = Caster(SkillId(new SkillAddBuffMeta { BuffResId = buff }, res => res.CdMs = 900));
        skill.TryCastSkill();
        Assert.Equal([SkillState.Using, SkillState.Using, SkillState.Cooldown], Trace(3, () => skill.State));
    }

    [Fact]
    public void APassiveBuffPausesWhileItIsForbidden()
    {
        Entity owner = Caster(SkillId(new SkillBuffMeta { BuffId = Endless(Root()) })).Entity;
        Assert.Equal([true], Trace(1, () => IsRooted(owner)));
        owner.Abnormity.Add(EntityAbnormityType.ForbidPassiveBuffSkill);
        Assert.Equal([false], Trace(1, () => IsRooted(owner)));
        owner.Abnormity.Remove(EntityAbnormityType.ForbidPassiveBuffSkill);
        // Lifting the ban does not bring the buff back at once: the first update still finds the
        // owner free, the second finds it rooted.
        Assert.Equal([false, true], Trace(2, () => IsRooted(owner)));
    }

    /// <summary>
    /// All three cooldowns last 9000 ms, or 120 updates, so a second cast within three updates can
    /// come only from the refresher. It restores the equipment skill once, not the unit's own, and
    /// then waits for its own cooldown.
    /// </summary>
    [Fact]
    public void ARefresherGivesOneChargeBackToASkillOfItsSource()
    {
        Skill own = Caster(SkillId(new SkillFunctionMeta(), res => res.CdMs = 9000));
        ComSkill skills = own.Entity.Skill;
        Skill item =
            skills.AddSkill(SkillId(new SkillFunctionMeta(), res => (res.CdMs, res.SkillSrc) = (9000, SkillSource.Equipment)), true);
        skills.AddSkill(SkillId(new SkillRefreshSkillCdMeta { SkillSrc = SkillSource.Equipment }, res => res.CdMs = 9000), true);
        Board.Step();

        // Each reading really casts both skills, so the list depends on the order of the calls.
        Assert.Equal([(true, true), (false, true), (false, false)], Trace(3, () => (own.TryCastSkill(), item.TryCastSkill())));
    }

    [Fact]
    public void AnAuraOfTheWholeBoardReachesNewcomersAndEndsWithItsOwner()
    {
        var aura = new SkillAurasMeta { Camp = CampType.EnemyCamp, Filter = Filters(new TfAliveMeta()), BuffResId = Endless(Root()) };
        Entity owner = Caster(SkillId(aura)).Entity;
        Board.Step();
        // The last unit arrives after the aura has started and is found rooted without another
        // update.
        Entity[] units = [Hero, Foe, Board.Unit(7, 7, TestBoard.EnemyCamp)];
        Assert.Equal([false, true, true], units.Select(IsRooted));

        owner.Unit.GoDie(DeathReason.Logic, null);
        Board.Step(3);
        Assert.DoesNotContain(units, IsRooted);
    }

    /// <summary>
    /// The buff is added again on the second and fourth updates although it is endless, so
    /// listeners to BuffAddDelg hear of each pulse. Foe stands outside the radius of 1 and gets
    /// nothing.
    /// </summary>
    [Fact]
    public void AnAuraWithARadiusPulsesEverySecondFrame()
    {
        Caster(SkillId(new SkillAurasMeta { Radius = Fix(1), BuffResId = Endless() }), 2, 1);
        int pulses = 0;
        Hero.Buff.BuffAddDelg += (_, _, _) => pulses++;

        Assert.Equal([0, 1, 1, 2], Trace(4, () => pulses));
        Assert.Empty(Foe.Buff.BuffList);
    }
}
