/*
 * Checks how a FunctionSeq moves through time: how it starts, updates and stops clips, switches
 * groups, jumps, nests and returns to its pool. One Board.Step advances a sequence by 75 ms at
 * normal pace, and the expected times follow from that grid. Probe clips write their callbacks
 * into _calls in order, while mark actions leave a number on an entity that Marks reads back. Line
 * builds a resource whose neighbouring clips of one priority take turns.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class SequenceRunnerTests : EffectTest
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so the list starts empty.
    /// </summary>
    private readonly List<string> _calls = [];

    [Fact]
    public void ALineRunsItsClipsInTurnAndThenStopsTheSequence()
    {
        FunctionSeq sequence = Start(Line(Probe("a", 0, 100), Probe("b", 100, 100)));
        Assert.Equal([true, true, false], Trace(3, () => sequence.Running));
        // At 150, a, due to end at 100, gets a last update and stops, and b starts in the same
        // frame with 150 - 100 = 50 as its own time. At 225, b, due to end at 200, does likewise
        // and the sequence stops.
        Assert.Equal(["a start", "a 75", "a 150", "a stop", "b start", "b 50", "b 125", "b stop"], _calls);
    }

    [Fact]
    public void OnlyNeighboursOfOnePriorityShareALineAndUnknownClipsAreLeftOut()
    {
        FunctionClipRes[] clips = [Probe("a", 0, 0), new() { Priority = 7 }, Probe("b", 0, 0), Probe("c", 0, 0), Probe("d", 0, 0)];
        clips[3].Priority = 2;
        // a and b share a line because the unknown clip between them is dropped without splitting
        // it. c has priority 2 and stands alone, and d cannot rejoin a and b because c lies
        // between them.
        Assert.Equal([2, 1, 1], Start(Line(clips)).ClipLines.Select(line => line.ClipList.Count));
    }

    [Fact]
    public void GroupsSwitchedFromOutsideActAtOnceAndAMissedWindowIsSkipped()
    {
        FunctionSeq sequence = Run(Probe("a", 0, -1, group: 1), Probe("b", 0, 75, group: 2));
        Board.Step();
        sequence.SetGroupState(1, true);
        // The time is now 75 and b's window from 0 to 75 has closed, so enabling its group starts
        // nothing.
        sequence.SetGroupState(2, true);
        Board.Step();
        sequence.SetGroupState(1, false);
        // Enabling the group again does not restart a: the expected calls hold a single start.
        sequence.SetGroupState(1, true);
        Board.Step();
        Assert.Equal(["a start", "a 150", "a stop"], _calls);
    }

    [Fact]
    public void TheLogicTimeStaysContinuousWhenItsPaceChanges()
    {
        FunctionSeq sequence = Run(Clip(new FcSetTimeScaleMeta { Scale = new(Fix(0.5)) }, 300), Clip(new FcWaitMeta(), 0, -1));
        // The pace halves at 300, so the next frame adds 37.5, cut to 337. Time that has already
        // passed is not rescaled; the endless wait clip keeps the sequence running.
        Assert.Equal([75, 150, 225, 300, 337], Trace(5, () => sequence.CurrentLogicTimeMs));
    }

    [Theory]
    [InlineData(ModifyTimeType.Custom, 1150)]
    [InlineData(ModifyTimeType.ToClipStart, 100)]
    [InlineData(ModifyTimeType.ToClipEnd, 600)]
    [InlineData(ModifyTimeType.ToSequenceStart, 0)]
    public void AClipMakesTheTimeJump(ModifyTimeType type, int expected)
    {
        FunctionSeq sequence = Run(Clip(new FcModifyTimeMeta { Type = type }, 100, 500));
        // Two frames bring the time to 150, inside the clip's window from 100 to 600. From there
        // Custom lands 1000 further on, and the other types go to 100, 600 and 0.
        Board.Step(2);
        Assert.Equal(expected, sequence.CurrentLogicTimeMs);
    }

    [Fact]
    public void AStopActionThatStopsItsSequenceRunsOnce()
    {
        // The action marks Foe and stops the very sequence that runs it. Stopping a sequence stops
        // its clips, so the wait clip must not fire the action a second time. The probe gets no
        // update at 75 because the stop comes before its turn.
        var action = new FsAction { Fn = Mark(), Ccs = Order(FsClipCtrlType.StopFunctionSeq) };
        Run(Clip(new FcWaitMeta { Action = action }, 0, 75), Probe("a", 0, -1));
        Board.Step(3);
        Assert.Equal(1, Marks(Foe));
        Assert.Equal(["a start", "a stop"], _calls);
    }

    [Fact]
    public void AStoppedSequenceIsRecycledByTheNextPassAndTheLastOneIsReusedFirst()
    {
        uint id = Sequence(Clip(typeof(FcFinish)));
        PoolObjectHandle<FunctionSeq> first = Start(id);
        FunctionSeq second = Start(id);
        // A stopped sequence stays reachable through its handle until the next step returns it to
        // the pool; after that the handle is empty.
        Assert.False(first.Value.Running);
        Board.Step();
        Assert.False(first.HasValue);
        // Both sequences are back in the pool by now, and second, not first, is the one handed
        // out.
        Assert.Same(second, Start(id));
        Assert.Null(Start(4711));
    }

    [Fact]
    public void AReusedBlockReadsLikeANewOne()
    {
        FsParam used = Tick(new FcStoreResIdMeta { StoreIndex = FsParamIndex.Param5 });
        Board.Step(2);
        var item = new FcIntComputeItem { Arg1 = new(7) { Type = IntParamType.SelectedInt, Index1 = FsParamIndex.Param3 }, StoreIndex = 0 };

        FsParam param = Tick(new FcIntComputeMeta { Items = [item] });

        Assert.Same(used, param);
        // Nothing has set Param3 in this run, so the item falls back on the argument's own 7
        // instead of reading 0 from the slot.
        Assert.Equal(7, param.GetLong(0));
    }

    /// <summary>
    /// Due times move up to the next frame: with an interval of 100, the trigger for 100 fires at
    /// 150, for 200 at 225 and for 300 at 300. A count of 3 is spread over the 1000 ms as 0, 500
    /// and 1000, seen at 0, 525 and 1050. The frame that ends the clip, 1050, fires even with a
    /// count of 0.
    /// </summary>
    [Theory]
    [InlineData(IntParamType.None, 0, 100, new[] { 0, 150, 225, 300, 450, 525, 600, 750, 825, 900, 1050 })]
    [InlineData(IntParamType.FixedInt, 3, 0, new[] { 0, 525, 1050 })]
    [InlineData(IntParamType.FixedInt, 1, 0, new[] { 0, 1050 })]
    [InlineData(IntParamType.FixedInt, 0, 0, new[] { 1050 })]
    public void AContinuousTriggerFiresAtMostOnceAFrame(IntParamType type, int count, int intervalMs, int[] expected)
    {
        Run(Clip(new FcContinuousTriggerMeta { TriggerCnt = new(count) { Type = type }, ItvlMs = intervalMs, Action = MarkAction() }, 0,
            1000));
        // Marks already present when Run returns stand for time 0. Arguments are evaluated from
        // left to right, so they are counted before MarkTimes adds the later ones.
        Assert.Equal(expected, Enumerable.Repeat(0, Marks(Foe)).Concat(MarkTimes(Foe, 20)));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void NestedSequencesGetTheirOwnTargetsAndMayEndWithTheirClip(bool destroyOnEnd, int marks)
    {
        Entity third = Board.Unit(3, 3);
        uint inner = Sequence(Clip(new FcExecFunctionMeta { Fns = Mark() }, 75), Clip(new FcExecFunctionMeta { Fns = Mark() }, 300));
        var start = new FcExecFuncSeqMeta { Id = inner, Ent1 = FsParamIndex.Param1, Cnt = new(3), DestroyOnEnd = destroyOnEnd };
        Start(Sequence(Clip(start, 75, 75)), Block(Hero, Foe, null, third));
        // The inner sequence starts at 75 and reaches its own 75 within the same step, so the
        // first mark is there after one frame.
        Assert.Equal([1], Trace(1, () => Marks(third)));
        Board.Step(6);
        // The outer clip ends at 150, before the inner clip due at 300, so DestroyOnEnd costs the
        // second mark. Hero in slot 0 lies outside the run, and the null slot is passed over.
        Assert.Equal((0, marks, marks), (Marks(Hero), Marks(Foe), Marks(third)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(75)]
    public void ASequenceThatStartsItselfCannotHangTheFrame(int startMs)
    {
        // A sequence also advances in the frame that starts it, so a start at 75 would recurse
        // within one frame just as a start at 0 does. The runner has to cut this off and report
        // one error.
        Board.Add(new FunctionSeqRes { ResId = 50, Clips = [Clip(new FcExecFuncSeqMeta { Id = 50, Cnt = new(2) }, startMs)] });
        Start(50);
        Board.Step(3);
        Assert.Single(Board.TakeErrors());
    }

    [Fact]
    public void AGroupThatTriggersItselfIsCutShort()
    {
        FsClipCtrlItem[] trigger = Order(FsClipCtrlType.TriggerClips, 1);
        Run(Clip(new FcClipCtrlMeta { Ccs = trigger }), Clip(new FcClipCtrlMeta { Ccs = trigger }, group: 1));
        Assert.Single(Board.TakeErrors());
    }

    [Fact]
    public void AConditionBranchesForEachEntityOfARun()
    {
        Entity friend = Board.Unit(3, 3);
        var isEnemy = new FcCommonFilterMeta
        {
            Filter = Filters(new TfCampMeta { Camp = CampType.EnemyCamp }),
            Success = MarkAction(1),
            Fail = MarkAction(10),
        };
        uint id = Sequence(Clip(new FcMultiEntityTriggerMeta { Cnt = new(2) }), Clip(isEnemy, group: 1));
        FsParam param = Start(id, Block(Hero, Foe, friend)).Param;
        // Foe passes and gets 1; friend fails and gets 10. Slot 1 must hold Foe after the round
        // for friend too.
        Assert.Equal((1, 10, Foe), (Marks(Foe), Marks(friend), param.GetEntity(1)));
    }

    [Fact]
    public void ARandomChoiceEnablesTheGroupThatItDraws()
    {
        // Worked out before Run, because the clip's own draw moves the seed on. An even draw means
        // group 1 and an odd one group 2, and the mark left behind equals the group's number.
        int chosen = 1 + (int)(FastRandom.RandomWithSeed(Board.Area.Random.CurrentSeed) % 2);
        Run(Clip(new FcRandomClipCtrlMeta { Groups = [1, 2] }),
            Clip(new FcExecFunctionMeta { Fns = Mark(1) }, group: 1), Clip(new FcExecFunctionMeta { Fns = Mark(2) }, group: 2));
        Assert.Equal(chosen, Marks(Foe));
    }

    private FunctionClipRes Probe(string name, int startMs, int durationMs, int group = 0)
    {
        FunctionClipRes res = Clip(typeof(ProbeClip), startMs, durationMs, group);
        // The delegate captures the name and the list, so one clip type serves for all probes.
        res.Meta = new ProbeMeta { Report = call => _calls.Add($"{name} {call}") };
        return res;
    }

    public sealed class ProbeMeta
    {
        public Action<object> Report;
    }

    public sealed class ProbeClip : FunctionClip<ProbeMeta>
    {
        protected override void OnStart() => Meta.Report("start");

        /// <summary>
        /// The time counts from the clip's own start, not from the sequence's.
        /// </summary>
        protected override void OnUpdate(int timeMs) => Meta.Report(timeMs);

        protected override void OnStop() => Meta.Report("stop");
    }
}
