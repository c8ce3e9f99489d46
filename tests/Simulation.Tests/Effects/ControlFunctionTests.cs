/*
 * Single control functions are run through Exec, and the tests check what they do to buffs, bound
 * entities, timers, triggers, bullets, weapon clips and skills. Unless a test names others, Hero
 * executes and Foe is the target. Records are registered first, entities are created from them,
 * and the outcome is read from marks, positions or component state. Several tests deliberately run
 * functions without stepping the board, so the effect has to come within the call itself.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class ControlFunctionTests : EffectTest
{
    [Fact]
    public void ABuffIsGivenAtAnothersLevelRestartedAndLengthened()
    {
        uint Timed() => Board.Add(new BuffRes { Acts = [Level(900), Level(900)] });
        (uint model, uint copy) = (Timed(), Timed());
        Give(Foe, model, level: 2);
        // The new buff takes its level from the model buff that Foe carries, which is why it ends
        // up at 2 and the model must be given first.
        Exec(new FnAddBuffByBuffLevelMeta { CheckBuffResId = model, BuffResId = copy });
        Board.Step(4);
        Exec(new FnRefreshBuffMeta { BuffResId = copy });
        // The refresh puts the time back to 900 ms; adding 900 would make 1800, and MaxTimeMs
        // holds it at 1500.
        Exec(new FnBuffExtensionMeta { BuffResId = copy, ExtensionTimeMs = 900, MaxTimeMs = 1500 });
        Assert.Equal((2, 1500), (Foe.Buff.GetBuff(copy).Lvl, Foe.Buff.GetBuff(copy).LeftTimeMs));
    }

    [Fact]
    public void ABinderIsTheExecutorsAndHoldsItsTargetWhileTheDeadAreNoGoal()
    {
        Entity charm = Board.Create(Vec(0, 0), TestBoard.OwnCamp, new ResMetaBinder());
        Exec(new FnBindEntityMeta { Ent = EntitySelection.Target }, charm, Hero);
        Assert.Same(Hero, Tick(new FcGetBindEntityMeta(), charm).GetEntity(1));

        Exec(new FnChangePosMeta(), target: Board.Cell(2, 6));
        Foe.Unit.GoDie(DeathReason.Logic, null);
        Exec(new FnChangePosMeta());
        // Neither move names the charm, so its place shows that it went along with Hero to cell
        // (2, 6). The second move aims at the dead Foe and must change nothing.
        Assert.Equal(Vec(2.5, 6.5), charm.Trans.Pos);
    }

    [Fact]
    public void AShiftedTimerFiresWhatItSkipsAndATriggerEntersItsState()
    {
        var timer = new ResTimer { Clips = [new() { DelayMs = 5000, Func = Mark() }] };
        // The trigger starts in its empty first state; entering the second, index 1, runs Mark(10)
        // on Hero, who set it off.
        Entity trap = Board.Create(Vec(0, 0), TestBoard.OwnCamp, timer, new ResTrigger { States = [new(), new() { Fns = Mark(10) }] });
        // No frame is stepped: the jump of 5000 ms itself has to fire the clip it passes over.
        Exec(new FnChangeTimerOffsetMeta { TimeMs = 5000 }, trap);
        Exec(new FnTriggerMeta(), target: trap);

        Assert.Equal((1, 10), (Marks(trap), Marks(Hero)));
        Assert.True(TargetFilter.Check(Filters(new TfTriggerStateMeta { ValidIdx = [1] }), Board.Area, null, trap));
    }

    [Fact]
    public void ABulletThatSetsItselfOffExplodesOnce()
    {
        var again = new FnBulletExplodeMeta { Tgt = EntitySelection.Target };
        // The explosion comes before the mark in the list, so the bullet is told to explode again
        // while already exploding. That inner call must be ignored, or the mark would be left more
        // than once.
        var blast = new ResTraceBullet { DestroyFunctions = [.. Functions(again), .. Mark()] };
        Entity mine = Board.Create(Vec(0, 0), TestBoard.OwnCamp, blast);
        Exec(again, mine);
        Assert.Equal((1, true), (Marks(Foe), mine.Destroyed));
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 0)]
    public void AClipIsRefilledAtOnceOrEmptiedFirst(bool immediately, int left)
    {
        Entity fighter = Fighter(Sword(res => res.ClipItemCount = 3));
        Board.Step(12);
        Exec(new FnResetMagazineClipMeta { Immediately = immediately }, target: fighter);
        // Health of 900 shows that the fighter has already struck, so the clip had been used.
        // Refilling at once gives 3, while the other way leaves 0 until a reload.
        Assert.Equal((900, left), (Hp(Foe), fighter.WeaponCtrl.CurrentWeapon.LeftItemCount));
    }

    /// <summary>
    /// A chance of 1 skips the random draw, but a chance of 0 still makes one. Changing that would
    /// shift the later random numbers of a fight.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(0, 1, 0)]
    public void APlayersSkillIsSetOffWithoutACastAndDrawsUnlessThatIsCertain(double chance, int draws, int marks)
    {
        uint skill = SkillId(new SkillFunctionSeqMeta { FcId = Sequence(Clip(new FcExecFunctionMeta { Target = 0, Fns = Mark() })) });
        Entity caster = Board.Area.EntityMgr.CreateEntity(new EntityCreateInfo
        {
            ResId = EntityId(new SkillResMeta { ActiveSkills = [skill] }),
            OwnerPlayer = new BattlePlayer(),
        });
        var trigger = new FnTriggerSkillMeta { SkillResId = skill, TriggerProbability = Fix(chance) };

        Assert.Equal(draws, Board.CountDraws(() => Exec(trigger, caster)));
        // The stored count stays at 1 even where the skill's function ran, so setting it off
        // spends no charge.
        Assert.Equal((marks, 1), (Marks(caster), caster.Skill.Skills[0].CurStoreCount));
    }
}
