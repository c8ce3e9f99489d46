/*
 * Checks components that act on time: timers, triggers, touches, auras, curves, switches and
 * recorders. Each test builds an entity with the component, usually through Thing, and runs frames
 * of 75 ms. Trace steps first and then samples, so its first value belongs to the end of frame
 * one; MarkTimes gives the milliseconds at which marks arrive. Events can only happen on frame
 * ends, which is why expected times are multiples of 75.
 */
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

/// <summary>Components that act as the frames go by.</summary>
public class TimedComponentTests : EffectTest
{
    /// <summary>
    /// A mark at 500 is passed in the frame ending at 525, while 1500 falls exactly on a frame end.
    /// With no interval the clip fires once; with no delay it fires on creation too. Marks at 1900
    /// and 1950 share one frame and give one entry.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, 0, new[] { 1050 })]
    [InlineData(0, 500, 1, new[] { 525, 1050, 1500, 2025 })]
    [InlineData(1000, 500, 0, new[] { 1050, 1500, 2025 })]
    [InlineData(1900, 50, 0, new[] { 1950, 2025 })]
    public void ATimerFiresInTheFrameThatPassesItsMark(int delayMs, int intervalMs, int atOnce, int[] times)
    {
        Entity entity = Thing(new ResTimer { Clips = [new() { DelayMs = delayMs, ItvlMs = intervalMs, Func = Mark() }] });

        Assert.Equal(atOnce, Marks(entity));
        Assert.Equal(times, MarkTimes(entity, 27));
    }

    [Fact]
    public void ATimerMovedOnFiresOnceAndMovedBackFiresAgain()
    {
        Entity entity = Thing(new ResTimer { Clips = [new() { DelayMs = 500, ItvlMs = 500, Func = Mark() }] });
        // The jump passes four marks but fires once. Going back to 1900 puts the mark at 2000
        // ahead again, and it is passed two frames later, at 2050.
        entity.GetComponent<ComTimer>().AddTimeOffset(2000);
        entity.GetComponent<ComTimer>().AddTimeOffset(-100);

        Assert.Equal(1, Marks(entity));
        Assert.Equal([150], MarkTimes(entity, 4));
    }

    [Fact]
    public void ATriggerMovesOnWhenItsBuffAndSequenceAreOver()
    {
        uint root = Board.Add(new BuffRes { Acts = [Level(300, Root())] });
        uint wait = Sequence(Clip(new FcAbnormityMeta(), 0, 300));
        TriggerItem[] states = [new() { Next = 1 }, new() { BuffId = root, Next = 2 }, new() { SeqId = wait, Next = 3 }, new()];
        ComTrigger trigger = Thing(new ResTrigger { States = states }).GetComponent<ComTrigger>();

        // State 0 has nothing to wait for and is left before the first sample. The buff and the
        // sequence last 300 ms each, which is four frames, with one more allowed for the change.
        Assert.Matches("^1{4,5}2{4,5}3+$", string.Concat(Trace(14, () => trigger.State)));
    }

    [Fact]
    public void AnUnbreakableStateYieldsOnlyToBeingSwitchedOff()
    {
        TriggerItem[] states = [new(), new() { Fns = Mark(), BuffId = Endless(Root()), CanBreak = false }];
        Entity entity = Thing(new ResTrigger { States = states });
        ComTrigger trigger = entity.GetComponent<ComTrigger>();
        // 7 lies outside the states and is ignored, 1 is entered, and 0 is refused because state 1
        // cannot be broken.
        Array.ForEach([7, 1, 0], index => trigger.Trigger(Foe, index, checkBreak: true));
        Assert.Equal((1, 1, true), (trigger.State, Marks(Foe), IsRooted(entity)));

        trigger.AddDisable();
        Board.Step();
        // -1 means that no state is active; the buff of the state just left goes with it.
        Assert.Equal((-1, false), (trigger.State, IsRooted(entity)));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void ATouchIsServedOnEnteringOrOnceUntilForgotten(bool once, int served)
    {
        Entity trap = Trap(new() { Items = [new() { Fn = Mark(), TriggerOnce = once }] });
        foreach (Vector2d place in new[] { Foe.Trans.Pos, Vec(3, 6), Foe.Trans.Pos })
        {
            trap.Trans.Pos = place;
            Board.Step(3);
        }

        Assert.Equal(served, Marks(Foe));
        // The trap still touches Foe, so forgetting him serves him again at once, without a new
        // frame.
        trap.GetComponent<ComCollisionFunction>().ClearTriggerTargets();
        Assert.Equal(served + 1, Marks(Foe));
    }

    [Fact]
    public void ARepeatingTouchCarriesItsRemainderOver()
    {
        Trap(new() { Items = [new() { Fn = Mark() }], Repeat = true, RepeatItvlsMs = 200 }).Trans.Pos = Foe.Trans.Pos;

        // The first touch serves at 75 and its frame already counts. At 225 the 200 ms are passed
        // with 25 over, at 450 with 50 over, and at 600 exactly; without the remainder the last
        // would come at 675.
        Assert.Equal([75, 225, 450, 600], MarkTimes(Foe, 8));
    }

    [Fact]
    public void AnAuraReachesWhoFitsEverySecondFrameAndCanChangeItsLevel()
    {
        AurasItem[] levels =
        [
            new() { Radius = Fix(9), Camp = CampCheckType.EnemyCamp, BuffResId = Endless(Root()) },
            new() { Radius = Fix(1), BuffResId = Endless(PlusAttack(5)), RefreshTimeMs = 75 },
        ];
        Entity aura = Board.Create(Hero.Trans.Pos, OwnCamp, new ResAuras { Items = levels });
        Assert.Equal([(false, false), (false, true)], Trace(2, () => (IsRooted(Hero), IsRooted(Foe))));

        // The second level names no camp, so it reaches Hero, while Foe stands outside its radius
        // of 1.
        aura.GetComponent<ComAuras>().CurAurasIndex = 1;
        Board.Step();
        Assert.Equal((105, 100), (Attack(Hero), Attack(Foe)));
    }

    [Fact]
    public void ACurveReplacesItsOwnLastValue()
    {
        Entity entity =
            Thing(new ResAttrCurve { Curves = [new() { AttrType = AttrType.Armor, AttrParam = AttrParam.Add1, Curve = Ramp(0, 1) }] });
        double[] values = Trace(15, () => Math.Round(Value(entity, AttrType.Armor), 3));

        // Index 3 is the fourth frame, 300 ms, hence 0.3. Adding each value without taking back
        // the last would already give 0.75 there.
        Assert.Equal([0.3, 0.6, 1, 1], [values[3], values[7], values[13], values[14]]);
    }

    [Fact]
    public void RotationRestsWhileRooted()
    {
        Entity top = Thing(new ResMetaRotation { RotSpeed = 3_141_592 });
        Board.Step(2);
        top.Abnormity.Add(EntityAbnormityType.ForbidMove);
        Board.Step();

        // One frame turns 3,141,592 * 0.075, cut to 235,619. The third frame adds nothing.
        Assert.Equal(2 * 235_619, top.Trans.Angle);
    }

    /// <summary>
    /// Each phase of 225 ms is three frames, but the change shows in the sample of the third, so
    /// the first phase has only two. A delay of 300 ms adds four frames to it.
    /// </summary>
    [Theory]
    [InlineData(false, 0, "00111000111")]
    [InlineData(true, 0, "11000111000")]
    [InlineData(true, 300, "11111100011")]
    public void ASwitchTurnsAnotherComponentOnAndOff(bool startsOn, int delayMs, string expected)
    {
        var cycle = new ResComStateSwitch { ComType = nameof(ComBuff), InitState = startsOn, DisableTimeMs = 225, EnableTimeMs = 225 };
        ComResData[] components = Components(typeof(ComTransform), new ResComBuff { BuffIds = [Endless(Root())] }, cycle);
        var info = new EntityCreateInfo { ResId = Board.Add(new EntityRes { ComMetas = components }) };
        info.AddMeta(new DynComStateSwitch { DelayMs = delayMs });
        Entity entity = Board.Area.EntityMgr.CreateEntity(info);

        Assert.Equal(expected, string.Concat(Trace(11, () => IsRooted(entity) ? 1 : 0)));
    }

    /// <summary>
    /// 150 ms are two frames, from step 6 back to 4, and 74 ms are less than one and change
    /// nothing. Asking for too much gives the oldest record: step 1, or step 3 when only 225 ms are
    /// kept.
    /// </summary>
    [Theory]
    [InlineData(5000, 150, 4)]
    [InlineData(5000, 9000, 1)]
    [InlineData(225, 9000, 3)]
    [InlineData(5000, 74, 6)]
    public void RecordersGoBackAsFarAsTheyRemember(int historyMs, int backMs, int step)
    {
        Entity unit = Board.Unit(
            0, 7, OwnCamp, null, new ResAttrRecorder { AttrTypes = [AttrType.Mp, AttrType.Hp], TimeMs = historyMs },
            new ResTransformRecorder { TimeMs = historyMs });
        for (int i = 1; i <= 6; i++)
        {
            unit.Unit.HpAttr.SetBaseValue(Fix(i), null);
            (unit.Trans.Pos, unit.Trans.Angle) = (Vec(i, 7), i);
            // The last values are set without a frame after them, so step 6 is the present, not a
            // record.
            Board.Step(i < 6 ? 1 : 0);
        }

        unit.GetComponent<ComAttrRecorder>().RevertAttr(backMs);
        unit.GetComponent<ComTransformRecorder>().RevertAttr(backMs);
        Assert.Equal((step, Vec(step, 7), step), (Hp(unit), unit.Trans.Pos, unit.Trans.Angle));
    }

    [Fact]
    public void ARevivalForgetsTheRecordedPast()
    {
        Entity unit = Board.Unit(0, 7, OwnCamp, null, new ResAttrRecorder { AttrTypes = [AttrType.Hp] });
        unit.Unit.GoDie(DeathReason.Logic, null);
        Board.Step(3);
        unit.Unit.Revive(Fix(1));
        // Without the reset this would bring back health recorded while the unit was dead.
        unit.GetComponent<ComAttrRecorder>().RevertAttr(150);

        Assert.Equal(1000, Hp(unit));
    }

    [Fact]
    public void FunctionsRunWhenAnEntityIsSetUpAndTakenApart()
    {
        FunctionRes[] markOwner =
            Functions(new FnChangeAttrMeta { Tgt = EntitySelection.ExecuterOwner, AttrType = AttrType.Armor, Val = Fix(1) });
        Entity entity = Thing(new ResInitFunction { Fns = Mark(5) }, new ResDestroyTrigger { Functions = markOwner });
        entity.DirectOwner = Hero;
        entity.DestroySelf();

        Assert.Equal(5, Marks(entity));
        // The owner is set after creation but before the destruction, whose functions run in the
        // next frame.
        Assert.Equal([75], MarkTimes(Hero, 2));
    }

    private Entity Thing(params object[] components) => Board.Create(Vec(3, 6), OwnCamp, components);

    /// <summary>
    /// The collider is what notices units, so the touch function needs this body beside it.
    /// </summary>
    private Entity Trap(ResCollisionFunction meta) => Thing(new ResMetaPhysics2D { TargetMask = PhysicsLayer.Unit }, meta);
}
