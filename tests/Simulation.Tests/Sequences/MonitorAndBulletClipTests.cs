/*
 * Checks clips that watch for events, wait for them, sense entities or fire bullets. Tests start a
 * sequence, cause the event by hand or by stepping the board in 75 ms frames, and then read
 * parameter slots or the marks that actions leave on Foe. Marks are counted, so a test sees both
 * which action ran and how often.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class MonitorAndBulletClipTests : EffectTest
{
    /// <summary>
    /// The weights 1 and 10 keep the actions apart in one total: 2 or 20 would betray a repeat, and
    /// 11 that both ran.
    /// </summary>
    private static readonly FsAction Yes = MarkAction(1);
    private static readonly FsAction No = MarkAction(10);

    [Fact]
    public void MonitorsSumDamageAndSeeKillsUntilTheyStop()
    {
        FunctionSeq sequence = Run(
            Clip(new FcMonitorDamagelMeta { DmgType = DamageType.Real }, 0, -1),
            Clip(new FcMonitorKillMeta { StoreIdx = FsParamIndex.Param2, Action = new() { Ccs = Order(FsClipCtrlType.StopFunctionSeq) } },
                0, -1),
            Clip(new FcMonitorSufferMeta { DmgStoreIdx = FsParamIndex.Param2 }, 0, -1));
        Board.Hit(Foe, Hero, 7);
        Board.Hit(Hero, Foe, 5, 0, DamageType.Magical);
        Board.Hit(Hero, Foe, 10);
        Board.Hit(Hero, Foe, 2000);
        Board.Hit(Hero, Hero, 1);
        // Slot 0 has the last counted hit and slot 1 the sum, 10 + 2000; the magical 5 is filtered
        // out. The kill stops the sequence after its own damage is counted, so Hero's hit on
        // itself changes nothing. Slot 2 holds a number and an entity side by side.
        Assert.Equal([Fix(2000), Fix(2010), Fix(7)], Longs(sequence.Param, 0, 3));
        Assert.Same(Foe, sequence.Param.GetEntity(2));
    }

    [Fact]
    public void NewEntitiesAreSeenOnlyWhileTheClipRuns()
    {
        Run(Clip(new FcMonitorNewEntityMeta { Funcs = Mark() }, 0, 75));
        // The clip is already active when Run returns, so this unit is seen; one step later its 75
        // ms are over.
        Entity early = Board.Unit(2, 2);
        Board.Step();
        Assert.Equal((1, 0), (Marks(early), Marks(Board.Unit(3, 3))));
    }

    [Theory]
    [InlineData("hit", true)]
    [InlineData("hit", false)]
    [InlineData("move", true)]
    [InlineData("move", false)]
    [InlineData("group", true)]
    [InlineData("group", false)]
    [InlineData("disabled", true)]
    [InlineData("disabled", false)]
    [InlineData("condition", true)]
    [InlineData("condition", false)]
    public void AWaitRunsExactlyOneOfItsActions(string awaited, bool comes)
    {
        // Declared before the switch because the group case captures it; the lambda reads it only
        // when happen is called, after the assignment below.
        FunctionSeq sequence = null;
        TargetFilterRes[] rooted = Filters(new TfAbnormityMeta { Type = EntityAbnormityType.ForbidMove });
        (object meta, Action happen) = awaited switch
        {
            "hit" => (new FcWaitSufferMeta { DmgType = DamageType.Magical, SAction = Yes, FAction = No },
                () => Board.Hit(Foe, Hero, 1, 0, comes ? DamageType.Magical : DamageType.Physical)),
            "move" => (new FcWaitPosChangeMeta { Mask = TransformType.Move, SAction = Yes, FAction = No },
                () => Hero.Trans.ChangePosition(Vec(0.1, 0), comes ? TransformType.Move : TransformType.Warp, null)),
            "group" => (new FcWaitGrouppStateMeta { GroupIds = [99, 2], State = true, SAction = Yes, FAction = No },
                () => sequence.SetGroupState(comes ? 2 : 1, true)),
            "disabled" => (
                new FcWaitEntityStateMeta { Index = 0, CheckType = EntityCheckType.Enable, Value = false, Success = Yes, Fail = No },
                () => Hero.Enabled = !comes),
            _ => ((object, Action))(new FcWaitConditionMeta { Cond = rooted, SAction = Yes, FAction = No },
                () => Give(comes ? Foe : Hero, Endless(Root()))),
        };
        sequence = Run(Clip(meta, 0, 300));
        // If comes is false, the event is a near miss, such as a warp instead of a move, and the
        // fail action is due when the 300 ms run out. The second call and six steps, 450 ms, show
        // that nothing runs again.
        happen();
        happen();
        Board.Step(6);
        Assert.Equal(comes ? 1 : 10, Marks(Foe));
    }

    /// <summary>
    /// Without Loop the sensor acts once, on entering. With it, the action can only fall on a 75 ms
    /// frame, hence the uneven gaps of one or two frames. Nothing follows 675 ms, where the clip
    /// ends, although 14 frames are watched.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 75 })]
    [InlineData(true, new[] { 150, 225, 375, 450, 525, 675 })]
    public void ASensorActsOnEnteringOrAtIntervals(bool loop, int[] expected)
    {
        var sensor = new FcCreateSensorMeta
        {
            Radius = new(Fix(4)),
            Mask = PhysicsLayer.Unit,
            Cct = CampCheckType.EnemyCamp,
            Loop = loop,
            EntStoreIdx = FsParamIndex.Param1,
            Action = Yes,
        };
        Start(Sequence(Clip(sensor, 0, 675)), Block(Hero));
        Assert.Equal(expected, MarkTimes(Foe, 14));
    }

    /// <summary>
    /// A fan puts bullets on both edges: 1 radian for 3 bullets is a step of 0.5, from -0.5,
    /// written as 5,783,184, to 0.5. On a full circle the edges would coincide, so 4 bullets are a
    /// quarter, 1,570,796, apart and centred on 0.
    /// </summary>
    [Theory]
    [InlineData(3, 1_000_000, new long[] { 5_783_184, 0, 500_000 })]
    [InlineData(4, 6_283_184, new long[] { 3_926_990, 5_497_786, 785_398, 2_356_194 })]
    public void AVolleyFansOutOrSharesTheFullCircle(int size, long spread, long[] angles)
    {
        var volley = new FcDirBulletMeta
        {
            EntResId = Bullet(new ResDirBullet()),
            BulletCnt = new(size),
            Angle = new() { Rad = spread },
            Dist = new(Fix(3)),
            StoreIndex = FsParamIndex.Param1,
        };
        Entity[] bullets = Entities(Tick(volley, Hero), 1, size);

        // A bullet takes its angle from its axis, which costs a little precision.
        Assert.All(bullets.Zip(angles), pair =>
        {
            Assert.InRange(pair.First.Trans.Direction.Distance(Vector2d.CreateRotation(pair.Second)), 0, 10_000);
            Assert.Equal((Hero, 3), (pair.First.DirectOwner, Value(pair.First, AttrType.AttackDistance)));
        });
    }

    [Fact]
    public void ABulletCanBeWatchedToItsHit()
    {
        var shot = new FcTargetBulletMeta { EntResId = Bullet(new ResTraceBullet()), StoreIndex = FsParamIndex.Param2 };
        var watch = new FcMonitorBulletHitMeta { Ent = FsParamIndex.Param2, Act = Yes };
        // The shot comes first, so slot 2 holds the bullet when the watch starts.
        Run(Clip(shot), Clip(watch, 0, -1));
        Assert.Single(MarkTimes(Foe, 20));
    }

    [Fact]
    public void AShotAtAPointThatWasTriggeredDoesNotFireAgainInItsOwnTime()
    {
        int bullets = 0;
        Board.Area.EntityMgr.EntityCreateCallback += _ => bullets++;
        var shot = new FcPosBulletMeta { EntResId = Bullet(new ResDirBullet()), Target = new() { Fixed = Vec(1, 1) } };
        FunctionSeq sequence = Run(Clip(shot, 150, group: 1));
        sequence.SetGroupState(1, true);
        sequence.TriggerClip(1);
        // Four steps, 300 ms, pass the clip's own start at 150 ms, where a second bullet would
        // appear.
        Board.Step(4);
        Assert.Equal(1, bullets);
    }

    private FsIdParam Bullet(ResMetaBullet flight)
    {
        flight.MoveSpeed = Fix(5);
        return new() { Id = Board.Add(new EntityRes { ComMetas = Components(typeof(ComTransform), typeof(ComPhysics2D), flight) }) };
    }
}
