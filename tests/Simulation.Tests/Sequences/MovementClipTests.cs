/*
 * Checks clips that move entities: dashes, walks, approaches, jumps, arcs, following and copying.
 * Hero starts at (1.5, 1.5) and Foe at (5.5, 1.5), the centres of their cells. Tests run a clip,
 * sample the position after each 75 ms frame and compare it with a worked-out path. Several also
 * check that the entity is free to move again or which piece holds a cell.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class MovementClipTests : EffectTest
{
    /// <summary>
    /// The last frame is not shortened. 225 ms is three frames of 1.0 each; 200 ms gives 3 × 75 /
    /// 200 = 1.125 a frame, and three frames make 3.375.
    /// </summary>
    [Theory]
    [InlineData(225, 3.0)]
    [InlineData(200, 3.375)]
    public void ADashOvershootsUnlessItLastsWholeFrames(int durationMs, double distance)
    {
        Run(Clip(new FcMoveEntityMeta { Ent = 0, Offset = new() { Fixed = Vec(3, 0) } }, 0, durationMs));
        Assert.Equal([false, false, true], Trace(3, () => Hero.Abnormity.CheckSelfCanMove()));
        Assert.Equal(Vec(1.5 + distance, 1.5), Hero.Trans.Pos);
    }

    [Fact]
    public void APieceThatIsThrownOffTheBoardWalksBack()
    {
        Entity fighter = Fighter(Sword());
        Start(Sequence(Clip(new FcMoveEntityMeta { Ent = 0, Offset = new() { Fixed = Vec(-7, -4) } }, 0, 75)), Block(fighter));
        Board.Step();
        fighter.Unit.AiRunning = true;
        Board.Step(100);
        // Foe must have lost at least 100 health, which shows that the fighter came back and
        // struck.
        Assert.InRange(Hp(Foe), 0, 900);
    }

    [Fact]
    public void AWalkCanGoByTheUnitsOwnSpeed()
    {
        Hero.Attr.InitAttrAttr(AttrType.MoveSpeed, Fix(1.5));
        Run(Clip(new FcDirMoveMeta { Ent = 0, Speed = new(Fix(1)), SpeedRatio = true }, 0, -1));
        // The ratio 1 times the unit's speed 1.5 is 0.1125 for each 75 ms frame.
        Assert.Equal([1_612_500, 1_725_000], Trace(2, () => Hero.Trans.Pos.x));
    }

    [Fact]
    public void AnEvenApproachEndsOnItsDestinationWhenLessThanAStepIsLeft()
    {
        Run(Clip(new FcMoveToTargetMeta { Ent = 0, Pos = new() { Fixed = Vec(2.5, 1.5) }, UniformSpeed = true }, 0, -1));
        // Each frame covers 0.075. After 13 frames 2.475 is reached, and a full step would
        // overshoot to 2.55, so the last one is cut to 2.5. Hero is then free, though the clip has
        // no end time.
        Assert.Equal([2_400_000, 2_475_000, 2_500_000], Trace(14, () => Hero.Trans.Pos.x)[^3..]);
        Assert.True(Hero.Abnormity.CheckSelfCanMove());
    }

    [Fact]
    public void ATimedApproachArrivesWhenItsTimeIsOver()
    {
        Run(Clip(new FcMoveToTargetMeta { Ent = 0, Pos = FsVecParam.PositionOf(FsParamIndex.Param1) }, 0, 300));
        long[] path = Trace(4, () => Hero.Trans.Pos.x);
        // Steps may fall short of the even path by up to 1000 millionths but never pass it; the
        // last lands exactly on Foe.
        Assert.All(path.Index(), step => Assert.InRange(step.Item - Fix(2.5 + step.Index), -1000, 0));
        Assert.Equal(Foe.Trans.Pos, Hero.Trans.Pos);
    }

    [Fact]
    public void AJumpTakesItsCellAtOnceAndLandsOnIt()
    {
        Entity cell = Board.Cell(1, 5);
        Start(Sequence(Clip(new FcJumpToGridMeta(), 0, 300)), Block(Hero, cell));
        // Checked before the first step: the cell is taken when the jump starts, not when it
        // lands.
        Assert.Same(Hero, cell.GetComponent<ComGrid>().OccupyEntity);
        Assert.Equal([(2.5, 84_375), (3.5, 98_437), (4.5, 28_126), (5.5, 0)],
            Trace(4, () => (Hero.Trans.Pos.y / 1e6, Hero.Trans.HeightPos)));
    }

    /// <summary>
    /// Foe keeps the cell in both cases. A clip that starts with its sequence still puts Hero on
    /// the cell's centre, x 5.5, while one that starts at 75 ms leaves Hero where it was.
    /// </summary>
    [Theory]
    [InlineData(0, 5.5)]
    [InlineData(75, 1.5)]
    public void AMoveOntoATakenCellGetsOneUpdateWhenItStartsInsideAFrame(int startMs, double endX)
    {
        Start(Sequence(Clip(new FcMoveToGridMeta(), startMs, 300)), Block(Hero, Board.Cell(5, 1)));
        Board.Step(6);
        Assert.Equal((Vec(endX, 1.5), Foe), (Hero.Trans.Pos, Board.Cell(5, 1).GetComponent<ComGrid>().OccupyEntity));
    }

    [Fact]
    public void AnArcPassesItsMiddleAndKeepsItsLastEnd()
    {
        var middle = new FsVecParam { Fixed = Vec(3.5, 3.5) };
        var end = FsVecParam.PositionOf(FsParamIndex.Param1);
        var measure = new FcCurveComputeMeta { Ent = 0, MidPos = middle, EndPos = end, SamplingCount = 2, StoreLenth = 0 };
        FsParam param = Run(Clip(measure), Clip(new FcCurveMoveEntityMeta { Ent = 0, MidPos = middle, EndPos = end }, 0, 300)).Param;
        // Two samples measure two chords, from the start to the middle and on to the end, each
        // about 2.828 long.
        Assert.Equal(2 * 2_828_000, param.GetLong(0));
        // The end is read from Foe's slot, so the arc has to finish on the last position known
        // before Foe went.
        Foe.DestroySelf();
        Vector2d[] path = Trace(4, () => Hero.Trans.Pos);
        Assert.Equal((Vec(3.5, 3.5), Vec(5.5, 1.5)), (path[1], path[3]));
    }

    [Fact]
    public void ARootedEntityEndsThePlacingAndHoldsItsFollower()
    {
        Entity third = Board.Unit(7, 7);
        Give(Foe, Endless(Root()));
        // Placing goes slot by slot and ends at the rooted Foe, so the third entity stays put
        // although it is not rooted itself.
        Tick(new FcSetEntityPosMeta { Ent = 0, Cnt = new(3), CheckForbidMove = true }, Hero, Foe, third);
        Run(Clip(new FcFollowEntityMeta { CheckForbidMove = true }, 0, -1));
        Assert.Equal((Vec(0, 0), Vec(5.5, 1.5), Vec(7.5, 7.5)), (Hero.Trans.Pos, Foe.Trans.Pos, third.Trans.Pos));

        Foe.Buff.Clear();
        Board.Step();

        Assert.Equal(Foe.Trans.Pos, Hero.Trans.Pos);
    }

    /// <summary>
    /// With Move, Foe copies Hero's step once and the copy is not passed back. With All, each copy
    /// sets off the other clip until the nesting limit ends it with one error; Foe takes every
    /// second level, so it moves MaxNesting / 2 times.
    /// </summary>
    [Theory]
    [InlineData(TransformType.Move, 1, 0)]
    [InlineData(TransformType.All, BattleArea.MaxNesting / 2, 1)]
    public void EntitiesThatCopyEachOthersMovesComeToRest(TransformType kinds, int copies, int errors)
    {
        Run(Clip(new FcCopyTransformChangeMeta { Ent = 0, Tgt = FsParamIndex.Param1, TransType = kinds }, 0, -1),
            Clip(new FcCopyTransformChangeMeta { Ent = FsParamIndex.Param1, Tgt = 0, TransType = kinds }, 0, -1));
        Hero.Trans.ChangePosition(Vec(0, 0.1), TransformType.Move, null);
        Assert.Equal((Vec(5.5, 1.5 + (0.1 * copies)), errors), (Foe.Trans.Pos, Board.TakeErrors().Length));
    }
}
