/*
 * Checks the life of a buff: sources and levels, timing, removal, forbids and immunities. Tests
 * register a BuffRes on the board, give it to Hero, advance the board in frames of 75 ms, and read
 * attack, marks or the buff list, with attack starting from 100. Many cases change the buff list
 * while it is being processed, so they guard the order in which actions stop, events fire and
 * entries are removed.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class BuffTests : EffectTest
{
    [Fact]
    public void AStrongerSourceCoversAWeakerOneUntilItRunsOut()
    {
        uint id = Board.Add(new BuffRes { Acts = [Level(1000, PlusAttack(10)), Level(500, PlusAttack(20))] });
        Give(Hero, id, Hero);
        Assert.Equal([110, 110, 110, 110], Trace(4, () => Attack(Hero)));

        Give(Hero, id, Foe, 2);
        Assert.Equal(120, Attack(Hero));
        // The stronger level lasts 500 ms, so it still holds after six frames (450 ms) and ends on
        // the seventh. The weaker one kept counting while covered: its 1000 ms, begun four frames
        // earlier, run out on the tenth.
        Assert.Equal([120, 120, 120, 120, 120, 120, 110, 110, 110, 100], Trace(10, () => Attack(Hero)));
        Assert.False(Hero.Buff.HasBuff(id));
    }

    [Theory]
    [InlineData(1000, 40, new[] { 1050, 2025, 3000 })]
    [InlineData(500, 27, new[] { 525, 1050, 1500, 2025 })]
    [InlineData(50, 3, new[] { 75, 150, 225 })]
    [InlineData(-1, 20, new int[0])]
    public void PeriodicEffectsKeepTheirScheduleThroughRefreshes(int intervalMs, int frames, int[] expected)
    {
        uint id = Board.Add(new BuffRes { EffectIntervalMs = intervalMs, Acts = [Level(9000, new BaFunctionMeta { Fn = Mark() })] });
        Give(Hero, id);
        // Giving the buff again after each frame must not push the next effect back. Effects fall
        // on the first frame at or after each multiple of the interval: for 500 ms that is 525,
        // 1050, 1500 and 2025. An interval shorter than a frame fires once per frame, and -1 not
        // at all.
        Board.Area.AfterEachFrame(() => Give(Hero, id));
        Assert.Equal(expected, MarkTimes(Hero, frames));
    }

    [Fact]
    public void AnEndlessNewestSourceKeepsOlderOnesAlive()
    {
        uint id = Board.Add(new BuffRes { Acts = [Level(0, PlusAttack(10)), Level(150, PlusAttack(20))] });
        Give(Hero, id, Foe, 2);
        Give(Hero, id, Hero);
        // Ten frames go far beyond Foe's 150 ms, but his stronger level stays because the newest
        // source, Hero's, is endless.
        Board.Step(10);
        Assert.Equal(120, Attack(Hero));

        // Returns false because Hero's source still holds the buff; removing that last source
        // returns true.
        Assert.False(Hero.Buff.RemoveBuff(id, Foe));
        Assert.Equal(110, Attack(Hero));
        Assert.True(Hero.Buff.RemoveBuff(id, Hero));
        Assert.Equal(100, Attack(Hero));
    }

    [Fact]
    public void TimesCanBeRestartedAndLengthenedUpToALimit()
    {
        uint id = Board.Add(new BuffRes { Acts = [Level(300)] });
        Buff buff = Give(Hero, id);
        Board.Step(2);
        Hero.Buff.RefreshBuffTime(id, Hero);
        // Foe is not a source of this buff, so his extension changes nothing.
        Hero.Buff.ExtensionBuffTime(id, Foe, 5000, 0);
        Assert.Equal(300, buff.LeftTimeMs);
        // The extension asks for 5000 ms, but the limit holds the time left at 450.
        Hero.Buff.ExtensionBuffTime(id, Hero, 5000, 450);
        Assert.Equal((450, 150), (buff.LeftTimeMs, buff.LastTimeMs));
    }

    [Fact]
    public void TheLevelAboveTheTopEndsTheBuffAndRunsItsFunctions()
    {
        uint id = Board.Add(new BuffRes { FullLvlFn = Mark(), Acts = [Level(0, PlusAttack(1)), Level(0, PlusAttack(2))] });
        (double, int) Raise()
        {
            Hero.Buff.IncBuffLevel(id, 0, Foe);
            return (Attack(Hero), Marks(Hero));
        }

        // The first raise creates the buff at level one. The third would pass the top level, so it
        // ends the buff, returning attack to 100, and runs FullLvlFn once.
        Assert.Equal([(101, 0), (102, 0), (100, 1)], [Raise(), Raise(), Raise()]);
        // The buff is gone by now, so counting starts afresh, and the third call reaches the
        // threshold of 3.
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => Hero.Buff.IncBuffLevelAndTrigger(id, 0, Foe, 3)));
    }

    [Fact]
    public void ACleanseUndoesEveryBuffWhenAStopFunctionRemovesAnEarlierOne()
    {
        uint p = Board.Add(new BuffRes { BuffType = BuffType.Positive, Acts = [Level(0, PlusAttack(10))] });
        var removeP = new BaFunctionMeta { Stop = true, Fn = Functions(new FnRemoveBuffMeta { BuffResId = p }) };
        uint q = Board.Add(new BuffRes { BuffType = BuffType.Negative, Acts = [Level(0, removeP)] });
        uint r = Board.Add(new BuffRes { BuffType = BuffType.Negative, Acts = [Level(0, Root())] });
        Array.ForEach([p, q, r], id => Give(Hero, id));
        var removed = new List<uint>();
        Hero.Buff.BuffRemoveDelg += buff => removed.Add(buff.ResId);

        // Removing q runs its stop function, which takes p out from before it in the list. A loop
        // going by plain index would then step over r.
        Hero.Buff.ClearRemovableBuffs(BuffTypeMask.Negative);

        // The event for q comes before that for p, which is positive and goes only through q's
        // stop function.
        Assert.Equal([q, p, r], removed);
        Assert.Empty(Hero.Buff.BuffList);
        Assert.Equal((100, false), (Attack(Hero), IsRooted(Hero)));
    }

    [Fact]
    public void ABuffThatRemovesItselfAsItRunsOutLeavesItsNeighbourAlone()
    {
        var removeSelf = new BaFunctionMeta { Stop = true, Fn = Functions(new FnRemoveBuffMeta { BuffResId = 50 }) };
        Give(Hero, Board.Add(new BuffRes { ResId = 50, Acts = [Level(75, removeSelf, PlusAttack(10))] }));
        Give(Hero, Board.Add(new BuffRes { Acts = [Level(300, Root())] }));

        // The first buff runs out on frame one and asks for its own removal while stopping. The
        // root must still last its full four frames, so the wrong entry must not be taken from the
        // list.
        Assert.Equal([(100, true), (100, true), (100, true), (100, false)], Trace(4, () => (Attack(Hero), IsRooted(Hero))));
    }

    [Fact]
    public void ABuffThatRenewsItselfAsItStopsRunsOnceAtATimeAndCannotHangADeath()
    {
        var renew = new BaFunctionMeta { Stop = true, Fn = Functions(new FnAddBuffMeta { BuffResId = 50 }) };
        Give(Hero, Board.Add(new BuffRes { ResId = 50, Removable = false, Acts = [Level(150, PlusAttack(10), renew)] }));
        // Six frames cover three runs of 150 ms. Attack stays at 110 throughout, so a renewal
        // neither leaves a gap nor stacks.
        Assert.All(Trace(6, () => Attack(Hero)), attack => Assert.Equal(110, attack));

        // Death clears the buffs, and this one adds itself again as it stops. Clearing must give
        // up on it with a logged error instead of looping forever.
        Hero.Unit.GoDie(DeathReason.Logic, null);

        Assert.Empty(Hero.Buff.BuffList);
        Assert.Equal(100, Attack(Hero));
        Assert.Single(Board.TakeErrors());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(75)]
    public void ABuffThatKillsItsOwnerLeavesNothingBehind(int intervalMs)
    {
        int shown = 0;
        Hero.Buff.BuffAddDelg += (_, _, _) => shown = 1;
        Hero.Buff.BuffRemoveDelg += _ => shown = 0;
        var lethal = new BaDamageMeta { Value = Fix(5000) };
        // The lethal action sits between two others: the bonus before it has to be undone, and the
        // one after it must not stay on a dead unit. With interval 0 the owner dies while the buff
        // is still being added, so a late add event would leave shown at 1.
        Give(Hero, Board.Add(new BuffRes { EffectIntervalMs = intervalMs, Acts = [Level(0, PlusAttack(1), lethal, PlusAttack(10))] }), Foe);
        Board.Step();

        Assert.Equal((false, 100, 0), (Hero.Unit.IsAlive, Attack(Hero), shown));
        Assert.Empty(Hero.Buff.BuffList);
    }

    [Fact]
    public void AForbidStopsOnlyFlaggedActionsAndNests()
    {
        uint onlyRoot = Endless(Root());
        uint mixed = Endless(Root(), PlusAttack(10));
        Give(Hero, onlyRoot);
        Give(Hero, mixed);
        Hero.Buff.AddForbid(BuffActionFlag.Ctrl);
        Give(Hero, Endless(new BaForbidBuffActionFlagMeta()));
        // Two forbids are in place, one direct and one from the buff, so lifting one still keeps
        // control effects out.
        Hero.Buff.RemoveForbid(BuffActionFlag.Ctrl);
        Give(Hero, Endless(new BaHitFlyMeta()));

        // A buff left with no permitted action is removed, while the mixed one stays for its
        // attack bonus.
        Assert.Equal((false, true), (Hero.Buff.HasBuff(onlyRoot), Hero.Buff.HasBuff(mixed)));
        Assert.Equal((110, false, false), (Attack(Hero), IsRooted(Hero), Hero.Buff.HasActionFlag(BuffActionFlag.Ctrl)));
    }

    [Fact]
    public void AStoppedCurveNoLongerTouchesItsAttribute()
    {
        Hero.Attr.InitAttrAttr(AttrType.MoveSpeed, Fix(4));
        var slow = new BaChangeAttrCurveMeta { AttrType = AttrType.MoveSpeed, Curve = Ramp(-2, 0) };
        // The attack bonus keeps the buff alive after its slow is stopped, so a curve still
        // running would show up below.
        Give(Hero, Board.Add(new BuffRes { BuffType = BuffType.Negative, Acts = [Level(300, slow, PlusAttack(1))] }));
        // A quarter of the way from -2 to 0 the curve takes 1.5 off the speed of 4.
        Assert.Equal([2.5], Trace(1, () => Value(Hero, AttrType.MoveSpeed)));

        Hero.Buff.AddForbid(BuffActionFlag.SlowDown);

        Assert.Equal([4, 4, 4, 4], Trace(4, () => Value(Hero, AttrType.MoveSpeed)));
    }

    [Theory]
    [InlineData(BuffType.Negative, true, false)]
    [InlineData(BuffType.Negative, false, true)]
    [InlineData(BuffType.Positive, true, true)]
    public void AnImmunityRefusesOnlyRemovableBuffsOfItsTypes(BuffType type, bool removable, bool admitted)
    {
        Give(Hero, Endless(new BaIgnoreBuffMeta { Fn = Mark() }));
        Buff buff = Give(Hero, Board.Add(new BuffRes { BuffType = type, Removable = removable }), Foe);
        // A refused buff comes back as null and runs the immunity's function, leaving one mark.
        Assert.Equal((admitted, admitted ? 0 : 1), (buff != null, Marks(Hero)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ForbiddingBuffsCleansesAndLastsNoLongerThanItsOwnBuff(bool removable)
    {
        uint bonus = Endless(PlusAttack(10));
        Give(Hero, bonus);
        Give(Hero, Board.Add(new BuffRes { Removable = removable, Acts = [Level(75, typeof(BaForbidBuff))] }));
        Assert.Equal(100, Attack(Hero));
        // A removable forbid falls to its own cleanse, so the bonus is admitted again; an
        // unremovable one goes on refusing it.
        Assert.Equal(removable, Give(Hero, bonus) != null);

        Board.Step();

        // The counter must return to exactly zero either way, whether the buff was cleansed early
        // or ran out.
        Assert.Equal(0, Hero.Abnormity.Get(EntityAbnormityType.ForbidNormalBuff));
    }

    [Fact]
    public void AnEntityThatIsBeingTakenApartGetsNoMoreBuffs()
    {
        // The destroy trigger tries to add a buff to the entity during its own teardown, and the
        // step afterwards would bring up errors from one that got in.
        var lastAct = new ResDestroyTrigger { Functions = Functions(new FnAddBuffMeta { BuffResId = Endless(new BaHitFlyMeta()) }) };
        Board.Create(Vec(0, 0), TestBoard.OwnCamp, lastAct).DestroySelf();
        Board.Step();
        Assert.Empty(Board.TakeErrors());
    }

    [Fact]
    public void ADisabledOwnerFreezesItsBuffs()
    {
        uint id = Board.Add(new BuffRes { EffectIntervalMs = 300, Acts = [Level(400, new BaFunctionMeta { Fn = Mark() })] });
        Give(Hero, id);
        Hero.Enabled = false;
        // Eight frames are 600 ms, past the 400 ms duration, yet the buff is not removed while its
        // owner is disabled.
        Board.Step(8);
        Assert.True(Hero.Buff.HasBuff(id));

        Hero.Enabled = true;
        Board.Step();

        // The first enabled frame ends the overdue buff, and the effect missed at 300 ms is not
        // made up for.
        Assert.Equal((false, 0), (Hero.Buff.HasBuff(id), Marks(Hero)));
    }
}
