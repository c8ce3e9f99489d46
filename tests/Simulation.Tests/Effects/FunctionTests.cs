/*
 * Effect functions are tested one at a time: damage, health, buffs, branches, cooldowns, switches
 * and drops. Exec runs a record from Hero on Foe unless told otherwise, and results are read as
 * health, marks or buff state. Board.CountDraws measures how many random numbers a call uses,
 * since that number is part of the expected behaviour. Two wider tests close the class: one runs
 * the known function types on mixed pairs of entities, the other demands that a warmed-up fight
 * allocates no memory.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class FunctionTests : EffectTest
{
    [Fact]
    public void DamageScalesOnlyWithBothItsFieldsAndFeedsTheOwnerOfItsDealer()
    {
        Board.Hit(null, Hero, 500);
        Entity trap = Board.Create(Vec(0, 0), TestBoard.OwnCamp);
        trap.DirectOwner = Hero;
        var hit = new FnDamageMeta { Value = Fix(2), AttrType = AttrType.AttackPoint, HpStealRatio = Fix(0.5) };
        Exec(hit, trap);
        hit.AttrSource = EntitySelection.ExecuterOwner;
        Exec(hit, trap);
        // Without AttrSource the value is a flat 2: Foe drops to 998 and Hero, owner of the trap,
        // gains half, 501. With the owner as source it is 2 times 100 attack: Foe falls by 200 to
        // 798 and Hero gains 100, 601.
        Assert.Equal((601, 798), (Hp(Hero), Hp(Foe)));
    }

    [Fact]
    public void SharesOfHealthAreSwappedAndALossMaySpareTheLastOfIt()
    {
        Hero.Attr.InitAttrAttr(AttrType.MaxHp, Fix(2000));
        Board.Hit(null, Hero, 1500);
        Board.Hit(null, Foe, 200);
        Exec(typeof(FnHpExchange));
        // Hero stood at 500 of 2000 and Foe at 800 of 1000. Swapping the shares gives Hero 80% of
        // 2000, which is 1600, and Foe 25% of 1000, which is 250.
        Assert.Equal((1600, 250), (Hp(Hero), Hp(Foe)));

        Exec(new FnReduceHpMeta { Value = Fix(9999), CanKill = false });
        // HpAttr.Value is the raw fixed-point number, so 1 is the smallest amount above zero, a
        // millionth of a health point, and not one whole point.
        Assert.Equal((1, true), (Foe.Unit.HpAttr.Value, Foe.Unit.IsAlive));
    }

    [Fact]
    public void ARemovalThatIsAimedAtACellLeavesTheBoardWhole()
    {
        // The target is a cell of the board itself, which must outlive a function that destroys
        // its target.
        Exec(new FnDestroyMeta { Ent = EntitySelection.Target }, target: Board.Cell(0, 0));
        Board.Step();
        Assert.True(Board.Cell(0, 0).IsActiveEntity());
    }

    [Fact]
    public void EachBranchTakesOneOfItsLists()
    {
        // The setup puts Foe on the borders the cases probe: buff level 2, given by Hero, 150 ms
        // old after two steps, and health at exactly half. Each case expects 1 for the first list,
        // -1 for the other and 0 when neither runs, as with a component that is missing.
        uint buff = Board.Add(new BuffRes { Acts = [Level(0), Level(0)] });
        Give(Foe, buff, Hero, level: 2);
        Board.Hit(null, Foe, 500);
        Board.Step(2);
        (FunctionRes[] yes, FunctionRes[] no) = (Mark(1), Mark(-1));
        (object Branch, int Marks)[] cases =
        [
            (new FnRandomMeta { Prob = Fix(1), TFuncs = yes, FFuncs = no }, 1),
            (new FnRandomMeta { Prob = 0, TFuncs = yes, FFuncs = no }, -1),
            (new FnFilterMeta { Res = Foes(), TFuncs = yes, FFuncs = no }, 1),
            (new FnCheckBuffMeta { BuffId = buff, Src = EntitySelection.Target, TFuncs = yes, FFuncs = no }, -1),
            (new FnCheckBuffLvlMeta { BuffId = buff, FnLvl = [new() { Fn = no }, new() { Lvl = 2, Fn = yes }] }, 1),
            (new FnCheckBuffLvlMeta { BuffId = buff, FnLvl = [new() { Fn = yes }], FnDef = no }, -1),
            (new FnCheckBuffTimeMeta { BuffId = buff, TimeMs = 150, GeFuncs = yes, LFuncs = no }, 1),
            (new FnCheckBuffTimeMeta { TimeMs = 0, GeFuncs = yes, LFuncs = no }, -1),
            (new FnCheckComEnableMeta { ComType = nameof(ComUnit), TFuncs = yes, FFuncs = no }, 1),
            (new FnCheckComEnableMeta { ComType = nameof(ComSkill), TFuncs = yes, FFuncs = no }, 0),
            (new FnCheckDistanceMeta { Dist = Fix(4), LEFuncs = yes, GFuncs = no }, 1),
            (new FnCheckHpMeta { Ratio = Fix(0.5), LFuncs = yes, GeFuncs = no }, -1),
        ];

        Assert.All(cases, entry =>
        {
            // Marks pile up from case to case, so only the difference counts. The random branch
            // must draw once even when its chance is 0 or 1.
            int before = Marks(Foe);
            int draws = Board.CountDraws(() => Exec(entry.Branch));
            Assert.Equal((entry.Marks, entry.Branch is FnRandomMeta ? 1 : 0), (Marks(Foe) - before, draws));
        });
    }

    [Fact]
    public void AStackBurstsAtItsLevelAndThenItsCarrierIsImmune()
    {
        uint stack = Board.Add(new BuffRes { Acts = [Level(0), Level(0), Level(0)] });
        var mark = new FnIncBuffLvlAndTriggerMeta { BuffResId = stack, ImmuneBuffResId = Endless(), Fn = Mark() };
        // The buff has three levels. The third run reaches the last one, removes the stack, runs
        // Fn and gives the immunity, so the fourth run changes nothing.
        Assert.Equal([(1, 0), (2, 0), (0, 1), (0, 1)], Trace(4, () =>
        {
            Exec(mark);
            return (Foe.Buff.GetBuff(stack)?.Lvl ?? 0, Marks(Foe));
        }));
    }

    [Fact]
    public void ARemovalRunsItsFunctionsOnlyWhenTheBuffWent()
    {
        uint buff = Endless();
        Give(Foe, buff, Hero);
        Give(Foe, buff, Foe);
        var removal = new FnRemoveBuffMeta { BuffResId = buff, FnRmv = Mark() };
        Exec(removal);
        // Foe carries the buff from two sources. The default removal leaves it present, so FnRmv
        // must not run.
        Assert.Equal((true, 0), (Foe.Buff.HasBuff(buff), Marks(Foe)));

        removal.SourceType = EntitySelection.None;
        Exec(removal);
        Exec(removal);
        // With no source named, the buff goes completely and FnRmv runs once; the last call finds
        // nothing to remove and adds no mark.
        Assert.Equal((false, 1), (Foe.Buff.HasBuff(buff), Marks(Foe)));
    }

    /// <summary>
    /// A time takes precedence over the share: 600 ms off 6000 leaves 5400, and only a time of 0
    /// falls back to 25%, leaving 4500. A mask that does not match the skill's source leaves all
    /// 6000.
    /// </summary>
    [Theory]
    [InlineData(0, SkillSource.Unit, 4500)]
    [InlineData(600, SkillSource.Unit, 5400)]
    [InlineData(600, SkillSource.Equipment, 6000)]
    public void ACooldownIsShortenedByATimeOrElseByAShare(int timeMs, SkillSource mask, int leftMs)
    {
        Skill skill = Caster(SkillId(new SkillFunctionMeta(), res => res.CdMs = 6000));
        skill.TryCastSkill();
        Exec(new FnReduceSkillCdMeta { Slots = [0], TimeMs = timeMs, Ratio = Fix(0.25), SkillMask = mask }, skill.Entity);
        Assert.Equal(leftMs, skill.CdLeftTimeMs);

        Exec(new FnResetSkillMeta(), skill.Entity);
        Assert.Equal(SkillState.Ready, skill.State);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void SwitchingOffIsCountedUnlessItMayNotOverlap(bool noOverlap, int switchesOn)
    {
        var control = new FnComCtrlMeta { ComType = nameof(ComPhysics2D), NoOverlap = noOverlap };
        Exec(control);
        Exec(control);
        control.State = true;
        for (int i = 0; i < switchesOn; i++)
        {
            // Checking before each switch-on proves that the component does not return early: two
            // counted switch-offs need two switch-ons, while NoOverlap drops the second
            // switch-off.
            Assert.False(Foe.Physics2D.Enabled);
            Exec(control);
        }

        Assert.True(Foe.Physics2D.Enabled);
    }

    /// <summary>
    /// Choosing from the list costs one draw per drop, 3 in all. A radius adds two more for each
    /// place, so 3 times 3 makes 9.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 9)]
    public void DropsDrawTheirPlaceOnlyWithinARadius(double radius, int draws)
    {
        uint id = EntityId();
        Assert.Equal(draws, Board.CountDraws(
            () => Exec(new FnDropEntityMeta { RandList = [new() { Id = id }], DropCnt = 3, Radius = Fix(radius) })));
        Assert.Equal(3, AllOf(id).Count(drop => drop.Trans.Pos.Distance(Hero.Trans.Pos) <= Fix(radius)));
    }

    [Fact]
    public void EveryFifthRollForEquipmentDropsSomething()
    {
        // The empty entry outweighs the real one a billion to one, so by chance alone nothing
        // would practically ever drop. The counter climbs to 4 and falls to 0 on the fifth roll,
        // which therefore has to be forced.
        var drop = new FnDropEquipmentMeta { RandList = [new() { Weight = 1_000_000_000 }, new() { Id = 7, Weight = 1 }] };
        Assert.Equal([1, 2, 3, 4, 0, 1], Trace(6, () =>
        {
            // The forced roll uses one draw like the others, which keeps the random stream in
            // step.
            Assert.Equal(1, Board.CountDraws(() => Exec(drop)));
            return Board.Area.EquipEmptyDropCount;
        }));
    }

    [Fact]
    public void EveryFunctionRunsFromItsDefaultsWithAndWithoutEntities()
    {
        Entity[] entities = [null, Board.Cell(0, 0), Caster(SkillId(typeof(SkillEmpty))).Entity, Fighter(Sword())];
        foreach (Type type in TypeFactory.GetTypes(typeof(Function)))
        {
            // Four candidates give 16 ordered pairs, including null on either side and an entity
            // acting on itself. Nothing is asserted because an exception is the failure; the board
            // is not reset, so effects of earlier functions stay in place.
            foreach ((Entity executor, Entity target) in entities.SelectMany(first => entities, (first, second) => (first, second)))
            {
                Function.ExecFunction(Functions(type), Board.Area, executor, target);
            }
        }
    }

    [Fact]
    public void FightingWithSkillsBulletsAndSearchesAllocatesNothingOnceWarm()
    {
        // Value = 1 is a raw fixed-point number, a millionth of a point, as is the fighter's
        // attack below. Such tiny damage keeps the targets alive through all the rounds.
        var search = new FnAreaRandomMeta { Distance = Fix(9), TFuncs = Functions(new FnDamageMeta { Value = 1 }) };
        uint bullet = BulletId(new ResComBounceBullet { MoveSpeed = Fix(20), HitFunctions = Functions(search) });
        SkillTargetFinderRes finder = Typed<SkillTargetFinderRes>(new StfRandomUnitMeta { Filter = Foes() });
        var shot = new SkillFunctionMeta { Fn = Functions(new FnCreateBulletMeta { BulletResId = bullet, BulletCount = 2 }) };
        Skill skill = Caster(SkillId(shot, res => (res.Finder, res.PreCastTimeMs) = (finder, 75)));
        Fighter(Sword()).Attr.InitAttrAttr(AttrType.AttackPoint, 1);
        long Play()
        {
            // The counter covers only the calling thread, so the measurement holds as long as the
            // simulation runs on it.
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 10; i++)
            {
                Assert.True(skill.TryCastSkill());
                Board.Step(30);
            }

            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // The first round fills pools and caches and compiles the methods; its result is dropped,
        // and only the second must be 0.
        Play();
        Assert.Equal(0, Play());
    }
}
