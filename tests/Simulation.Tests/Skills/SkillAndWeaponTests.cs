/*
 * Runs weapons, cooldowns, bullets, random rolls and damage changes on a test board and checks the
 * exact update or value at which each takes effect, one update being 75 ms. A test builds a
 * resource, gives it to a unit or bullet and reads the outcome through MarkTimes or Trace. The two
 * sweeps at the end take their types from TypeFactory instead, so a newly registered type joins
 * them by itself; both get their casters from Caster.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class SkillAndWeaponTests : EffectTest
{
    [Theory]
    [InlineData(1, 0.5, 15)]
    [InlineData(9, 0, 6)]
    public void AWeaponStrikesInWholeUpdatesAndNeverFasterThanEverySixFrames(double speed, double lands, int frames)
    {
        WeaponRes weapon = Typed<WeaponRes>(new WeaponMeleeMeta { Tricks = [new() { AtkTimeRatio = Fix(lands), AtkFuncs = Mark() }] });
        var unit = new ResMetaChessmanUnit { MaxMp = 0 };
        Entity fighter = Board.Unit(4, 1, TestBoard.OwnCamp, unit, new ResMetaWeaponCtrl { WeaponList = [Board.Add(weapon)] });
        // Adds speed - 1, so the first row changes nothing and the second adds 8. Even then the
        // hits stay 6 updates, or 450 ms, apart.
        fighter.Attr.ChangeAttr(AttrType.AttackSpeed, AttrParam.Add1, Fix(speed - 1), null);

        List<int> hits = MarkTimes(Foe, 70);

        // Fewer than two hits would leave no gaps, and the check below would pass on an empty
        // list.
        Assert.True(hits.Count >= 4);
        Assert.All(hits.Zip(hits.Skip(1)), pair => Assert.Equal(frames * 75, pair.Second - pair.First));
    }

    /// <summary>
    /// The length is cooldownMs * ratio / 75, rounded up to a whole update: 1000 * 0.8 = 800 ms is
    /// 10.67 updates, so the 11th ends it.
    /// </summary>
    [Theory]
    [InlineData(1000, 1, 14)]
    [InlineData(1000, 0.8, 11)]
    [InlineData(5000, 0.7, 47)]
    public void ACooldownEndsInTheUpdateThatFillsTheCharge(int cooldownMs, double ratio, int update)
    {
        SkillRes res = Typed<SkillRes>(new SkillFunctionMeta());
        res.CdMs = cooldownMs;
        Skill skill = Caster(res).Skill.GetSkillBySlot(0);
        skill.Entity.Attr.InitAttrAttr(AttrType.SkillCDRatio, Fix(ratio));
        skill.ResetState(enterCd: true);

        // The update that fills the charge no longer reads as Cooldown, hence one less. The 60
        // readings must outlast the longest row, 47.
        Assert.Equal(update - 1, Trace(60, () => skill.State).Count(state => state == SkillState.Cooldown));
    }

    /// <summary>
    /// At speed 5 the bullet covers 0.375 in an update, so 3.6 takes 9.6 of them. After nine it is
    /// 0.225 away, less than one more step, and that already counts as a hit.
    /// </summary>
    [Fact]
    public void ATracingBulletHitsOneStepBeforeItWouldArrive()
    {
        Entity bullet = Board.Create(Foe.Trans.Pos - Vec(3.6, 0), TestBoard.OwnCamp,
            new ResTraceBullet { MoveSpeed = Fix(5), HitFunctions = Mark() });
        var launch = BulletDynamicData.CreateBulletData(bullet, Foe.Unit);
        bullet.Bullet.InitBullet(ref launch);

        Assert.Equal([9 * 75], MarkTimes(Foe, 12));
    }

    /// <summary>
    /// The bullet is launched by a function here, not set up by hand as in the test above.
    /// Assert.Single demands one hit: none means it lost its target, two that it survived the
    /// first.
    /// </summary>
    [Fact]
    public void AMissileThatLeavesSidewaysStillFindsItsTarget()
    {
        var missile = new ResComNavigationBullet
        {
            MoveSpeed = Fix(4),
            MaxSpeed = Fix(6),
            Acceleration = Fix(2),
            Traceability = Fix(0.4),
            LaunchingAngleDir = Fix(1.5),
            HitFunctions = Mark(),
        };
        uint id = Board.Add(new EntityRes { ComMetas = Components(typeof(ComTransform), missile) });
        Function.ExecFunction(Functions(new FnCreateBulletMeta { BulletResId = id }), Board.Area, Hero, Foe);

        Assert.Single(MarkTimes(Foe, 40));
    }

    [Fact]
    public void ARollAmongThoseNearIsToppedUpFromThoseWhoFailed()
    {
        Entity[] units = [Hero, Foe, Board.Unit(2, 2), Board.Unit(3, 3)];
        List<Entity> order = [];
        // Mark shows up as a change of armour, so this delegate records the order in which the
        // units are reached.
        Array.ForEach(units, unit => unit.Unit.ArmorAttr.ValueUpdateDelg += (_, _, _) => order.Add(unit));
        // Four successes are asked of four units, so those who fail the roll must be added for the
        // count to be met.
        FunctionRes[] roll = Functions(new FnAreaRandomMeta { Distance = Fix(9), MinSuccessCount = 4, TFuncs = Mark() });
        // Seeding right before the roll keeps draws made during the set-up from shifting the
        // expected order.
        Board.Area.Random.InitSeed(1);

        Assert.Equal(8, Board.CountDraws(() => Function.ExecFunction(roll, Board.Area, Hero, Foe)));
        Assert.Equal([units[1], units[3], units[0], units[2]], order);
    }

    /// <summary>
    /// The part taken off is rounded, with halves going up: 10 loses 2.5, so 3, and leaves 7; 5
    /// loses 1.25, so 1, and leaves 4; 1 loses 0.25, so nothing.
    /// </summary>
    [Fact]
    public void ASynergyRoundsWhatItTakesOffAPlayersLoss()
    {
        IdentityEffectRes step = Typed<IdentityEffectRes>(new IeChangeChessmanPlayerMeta { PlayerDecHpValue = Fix(-0.25) });
        int Softened(int loss)
        {
            step.EftInstance.ModifyPlayerDamage(1, step, ref loss);
            return loss;
        }

        Assert.Equal([7, 6, 4, 4, 2, 1], ((int[])[10, 8, 6, 5, 3, 1]).Select(Softened));
    }

    [Fact]
    public void EveryFunctionFilterAndSorterBearsMissingAndOddEntities()
    {
        foreach (Type type in TypeFactory.GetTypes(typeof(Function)))
        {
            WithAllPairs(type, (one, other) => Function.ExecFunction(Functions(type), Board.Area, one, other));
        }

        foreach (Type type in TypeFactory.GetTypes(typeof(TargetFilter)))
        {
            WithAllPairs(type, (one, other) => TargetFilter.Check(Filters(type), Board.Area, one, other));
        }

        foreach (Type type in TypeFactory.GetTypes(typeof(TargetSorter)))
        {
            // Sorters are not given a null: Hero or Foe takes the place of the missing entity.
            WithAllPairs(type, (one, other) => Typed<TargetSorterRes>(type).GetSortKey(one ?? Hero, other ?? Foe));
        }
    }

    [Fact]
    public void EverySkillRunsWithEveryFinder()
    {
        foreach (Type kind in TypeFactory.GetTypes(typeof(Skill)))
        {
            foreach (Type finder in TypeFactory.GetTypes(typeof(SkillTargetFinder)))
            {
                SkillRes res = Typed<SkillRes>(kind);
                res.MpCost = 0;
                res.PreCastTimeMs = 75;
                res.PreCastFlag = SkillPreCastFlag.CheckTarget | SkillPreCastFlag.LookAtTarget;
                res.Finder = Typed<SkillTargetFinderRes>(finder);
                Entity caster = Caster(res);
                // The answer is ignored on purpose, since a skill that finds no target may refuse;
                // what counts is that no error is reported.
                caster.Skill.TryCastSkill();
                Board.Step(3);
                caster.DestroySelf();
                Board.Step();
                // Errors are collected after each pairing, so the message names the skill and
                // finder that caused them.
                Assert.All(Board.TakeErrors(), error => Assert.Fail($"{kind.Name} with {finder.Name}: {error}"));
            }
        }
    }

    private Entity Caster(SkillRes skill) =>
        Board.Unit(2, 2, TestBoard.OwnCamp, null, new SkillResMeta { ActiveSkills = [Board.Add(skill)] });

    /// <summary>
    /// Tries use on all 16 ordered pairs of a caster, an enemy unit, an entity created without unit
    /// data, and null. The four are shared by the pairs, so a type that kills or removes one meets
    /// it again in that state. They are destroyed afterwards to give the next type a fresh set.
    /// </summary>
    private void WithAllPairs(Type type, Action<Entity, Entity> use)
    {
        Entity[] entities =
            [Caster(Typed<SkillRes>(typeof(SkillEmpty))), Board.Unit(3, 3, TestBoard.EnemyCamp),
                Board.Create(Vec(1, 5), TestBoard.OwnCamp), null];
        foreach ((Entity one, Entity other) in from one in entities from other in entities select (one, other))
        {
            if (Record.Exception(() => use(one, other)) is { } fault)
            {
                Assert.Fail($"{type.Name}: {fault}");
            }
        }

        Array.ForEach(entities, entity => entity?.DestroySelf());
        Board.Step();
    }
}
