/*
 * Checks the clips that compute on a sequence's parameter slots: arithmetic, rotation, selectors,
 * copying, shuffling and interpolation. Tests give a clip its arguments or a filled parameter
 * block, run it through the EffectTest helpers and read the slots back. Fixed-point values are
 * longs in millionths, so 1,500,000 is 1.5, and a board step lasts 75 ms.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class ComputeClipTests : EffectTest
{
    /// <summary>
    /// Division cuts towards zero: 1 / 3 gives 333,333 and -7 / 2 gives -3. Dividing by zero gives
    /// 0, a negative Lerp weight counts as 0, and long.MinValue comes back unchanged where plain C#
    /// division by -1 or Math.Abs would throw.
    /// </summary>
    [Theory]
    [InlineData(ComputeOperator.Multiply, 1_500_000, 2_500_000, 0, 3_750_000)]
    [InlineData(ComputeOperator.MultiplyInt, 3, 4, 0, 12)]
    [InlineData(ComputeOperator.Divide, 1_000_000, 3_000_000, 0, 333_333)]
    [InlineData(ComputeOperator.Divide, 1, 0, 0, 0)]
    [InlineData(ComputeOperator.DivideInt, -7, 2, 0, -3)]
    [InlineData(ComputeOperator.DivideInt, long.MinValue, -1, 0, long.MinValue)]
    [InlineData(ComputeOperator.Abs, long.MinValue, 0, 0, long.MinValue)]
    [InlineData(ComputeOperator.Lerp, 10_000_000, 20_000_000, 250_000, 12_500_000)]
    [InlineData(ComputeOperator.Lerp, 10, 20, -500_000, 10)]
    [InlineData(ComputeOperator.Random, 5, 5, 0, 5)]
    public void FixedPointArithmeticNeverThrowsOrDraws(ComputeOperator opt, long a, long b, long c, long expected)
    {
        var item = new FcComputeItem { Opt = opt, Arg1 = new(a), Arg2 = new(b), Arg3 = new(c), StoreIndex = 0 };
        // A random item with no store slot must not draw, and neither may one with equal bounds: a
        // needless draw would shift the random numbers that follow.
        var unstored = new FcComputeItem { Opt = ComputeOperator.Random, Arg2 = new(10) };
        Assert.Equal(0, Board.CountDraws(() => Assert.Equal(expected, Tick(new FcComputeMeta { Items = [item, unstored] }).GetLong(0))));
    }

    /// <summary>
    /// Integer items are not scaled, so 3 × 4 is 12, and overflow wraps instead of throwing. Lerp
    /// without a third argument yields its first.
    /// </summary>
    [Theory]
    [InlineData(ComputeOperator.Lerp, -3, -4, -3)]
    [InlineData(ComputeOperator.Multiply, 3, 4, 12)]
    [InlineData(ComputeOperator.Plus, int.MaxValue, 1, int.MinValue)]
    [InlineData(ComputeOperator.Divide, int.MinValue, -1, int.MinValue)]
    [InlineData(ComputeOperator.Divide, 5, 0, 0)]
    public void IntegerArithmeticWraps(ComputeOperator opt, int a, int b, int expected)
    {
        var item = new FcIntComputeItem { Opt = opt, Arg1 = new(a), Arg2 = new(b), StoreIndex = 0 };
        Assert.Equal(expected, Tick(new FcIntComputeMeta { Items = [item] }).GetLong(0));
    }

    [Fact]
    public void TheClipForEveryFrameRotatesLikeTheOneShotClip()
    {
        FcVecComputeItem[] items =
            [new() { Opt = VecComputeOperator.Rotate, Vec1 = new() { Fixed = Vec(1, 0) }, Long2 = new(Fix(90)), StoreIndex = 0 }];
        FsParam once = Run(Clip(new FcVecComputeMeta { Items = items })).Param;
        FsParam always = Run(Clip(new FcRealtimeVecComputeMeta { Items = items }, 0, 300)).Param;
        // One more frame would turn the vector further if the running clip worked on its own
        // result. The expected angle is 90 × 17,453 millionths of a radian, slightly under half of
        // pi.
        Board.Step();
        Assert.All([once, always], param => Assert.Equal(Vector2d.CreateRotation(1_570_770), param.GetVector(0)));
    }

    /// <summary>
    /// Rounding takes halves away from zero, so -2.5 becomes -3. Slot 2 is never set and yields the
    /// selector's own 9.
    /// </summary>
    [Theory]
    [InlineData(IntParamType.SelectedLongRoundToInt, 3, -3)]
    [InlineData(IntParamType.SelectedLongFloorToInt, 2, -3)]
    [InlineData(IntParamType.SelectedLongCeilToInt, 3, -2)]
    public void IntegerSelectorsRoundAndFallBack(IntParamType type, int positive, int negative)
    {
        FsParam param = Block();
        param.SetLong(0, Fix(2.5));
        param.SetLong(1, Fix(-2.5));
        var selector = new FsIntParam(9) { Type = type };
        Assert.Equal([positive, negative, 9], [selector.GetInt(param, 0), selector.GetInt(param, 1), selector.GetInt(param, 2)]);
    }

    [Fact]
    public void ADirectionBetweenEntitiesStepsOnlyItsSecondSlot()
    {
        FsParam param = Block(Hero, Foe, Board.Unit(1, 4));
        var selector = new FsDirParam { Type = DirParamType.Select1Select2Offset };
        // Indexes 0 and 1 look from slot 0 to slots 1 and 2. Index 2 would need slot 3, which is
        // empty, and gives (1, 0).
        Assert.Equal([Vec(1, 0), Vec(0, 1), Vec(1, 0)], Enumerable.Range(0, 3).Select(i => selector.GetDir(param, i)));
    }

    /// <summary>
    /// Slots 1 to 3 go to 2 to 4. Copying upwards one by one would spread the 1 over the run; as a
    /// block it arrives as 1, 2, 3. The reset spans slots 5 to 9, but slot 6 must stay absent.
    /// </summary>
    [Fact]
    public void OverlappingRunsAreCopiedAsABlockAndAResetDoesNotGrowThem()
    {
        FsParam param = Block();
        Array.ForEach([5, 3, 2, 1], slot => param.SetLong(slot, slot));
        var copy = new FcCopyParamMeta { SrcIdx = FsParamIndex.Param1, StoreIdx = FsParamIndex.Param2, Cnt = new(3) };
        Start(Sequence(Clip(copy), Clip(new FcResetParamMeta { StartIdx = FsParamIndex.Param5, Cnt = new(5) })), param);
        Assert.Equal([0, 1, 1, 2, 3, 0], Longs(param, 0, 6));
        Assert.False(param.TryGetLong(FsParamIndex.Param6, out _));
    }

    /// <summary>
    /// The twin takes the seed before the clip runs and repeats its swaps. A partner is drawn from
    /// the whole run of five, not from the slots still left, so another shuffle would order the
    /// same seed differently. Equal seeds at the end prove the number of draws.
    /// </summary>
    [Fact]
    public void AShuffleDrawsOnceForEachSlotOverTheWholeRun()
    {
        Entity[] cells = [.. Enumerable.Range(0, 5).Select(x => Board.Cell(x, 0))];
        var twin = new FastRandom();
        twin.InitSeed(Board.Area.Random.CurrentSeed);
        FsParam param = Tick(new FcParamDisorderMeta { Type = FsParamType.Entity, Cnt = new(5) }, cells);
        for (int i = 0; i < 5; i++)
        {
            long other = twin.NextRandom() % 5;
            (cells[i], cells[other]) = (cells[other], cells[i]);
        }

        Assert.Equal(cells, Entities(param, 0, 5));
        Assert.Equal(twin.CurrentSeed, Board.Area.Random.CurrentSeed);
    }

    [Fact]
    public void AnInterpolatedSlotEndsExactlyOnItsEnd()
    {
        // The frames fall at 75, 150 and 225 of 200 ms: 0.375, 0.75, then held at the end value.
        FsParam param = Run(Clip(new FcLongParamLerpMeta { End = new(Fix(1)) }, 0, 200)).Param;
        Assert.Equal([375_000, 750_000, 1_000_000], Trace(3, () => param.GetLong(0)));
    }

    /// <summary>
    /// A shuffle draws once a slot, so the draws reveal the capped count. The copy is a second run
    /// with the same count and a very high target slot, yet one error is logged for both.
    /// </summary>
    [Fact]
    public void AHugeCountIsCappedAndReportedOnce()
    {
        var count = new FsIntParam(int.MaxValue);
        Assert.Equal(FunctionSeqManager.MaxCount, Board.CountDraws(() => Tick(new FcParamDisorderMeta { Cnt = count })));
        Tick(new FcCopyParamMeta { Cnt = count, StoreIdx = (FsParamIndex)2_000_000_000 });
        Assert.Single(Board.TakeErrors());
    }
}
