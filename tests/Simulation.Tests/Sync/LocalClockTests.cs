/*
 * Compares how the local, replay, editor and tester clocks move a session on as it is drawn. Start
 * picks the synchroniser by type and Draw feeds it time; the tests then read the frame reached and
 * the answers to commands. They also cover pauses, a stopped match and the repeatability of a
 * whole game.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>The synchronisers that make their own stamps.</summary>
public class LocalClockTests : HostTest
{
    /// <summary>
    /// Each row adds up to 30 s, or 400 updates of 75 ms, of which the last is held back. The range
    /// allows one frame less for rounding in the sum of the float steps.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 300)]
    [InlineData(1 / 60f, 1800)]
    [InlineData(0.0004f, 75_000)]
    public void ALocalMatchKeepsTimeAtAnyFrameRate(float seconds, int frames)
    {
        BattleSession session = Start<LocalFrameSynchr>();
        Draw(session, frames, seconds);

        Assert.InRange(session.Context.FrameSynchr.CurrentFrame, 398, 399);
    }

    /// <summary>
    /// The first draw of 0.16 s reaches frame 1. Each command sent during the pause then gets a
    /// frame of its own, 2 to 4, while the 400 paused draws add none; the smoothed time stops at 4
    /// * 0.075 = 0.3 s.
    /// </summary>
    [Fact]
    public void ALocalCommandRunsInALaterFrameEvenDuringAPause()
    {
        BattleSession session = Start<LocalFrameSynchr>();
        Draw(session, 1, 0.16f);
        session.Context.FrameSynchr.IsPaused = true;
        List<int> frames = [];
        for (int i = 0; i < 3; i++)
        {
            FrameCommandHelper.Send(FrameCommandHelper.CreatHostCommand<CommandRoundReady>(), (command, _) =>
                frames.Add(command.ExecFrame));
        }

        // Nothing runs inside Send itself: the callbacks wait for the next draw.
        Assert.Empty(frames);

        Draw(session, 400);
        Assert.Equal([2, 3, 4], frames);
        Assert.Equal((4, 0.3f), (session.Context.FrameSynchr.CurrentFrame, session.Context.FrameSynchr.SmoothTime));
    }

    [Fact]
    public void AFightGoesOnAfterAPauseFromWhereItStood()
    {
        BattleSession session = Start<LocalFrameSynchr>();
        IFrameSynchr clock = session.Context.FrameSynchr;
        BattleArea area = session.Context.BattleAreaList[0];
        while (!area.IsRunning)
        {
            Draw(session, 1);
        }

        int frame = area.CurrentFrame;

        clock.IsPaused = true;
        Draw(session, 400);
        clock.IsPaused = false;
        Draw(session, 1);
        // The paused time must not be caught up, which would carry the fight far beyond two frames
        // in this single draw.
        Assert.InRange(area.CurrentFrame, frame, frame + 2);
    }

    [Fact]
    public void AStoppedMatchRefusesCommandsAtOnce()
    {
        Start<LocalFrameSynchr>().StopGame();
        // Null stands for no answer yet, so the check also shows that the callback came without a
        // draw.
        CommandExecResult? answer = null;
        FrameCommandHelper.Send(FrameCommandHelper.CreateLockPlayerCommand<CommandRefreshShop>(), (_, result) => answer = result);

        Assert.Equal(CommandExecResult.Fail, answer);
    }

    /// <summary>
    /// The frames advance, yet the host stays unready: the command sent before the draws has no
    /// effect.
    /// </summary>
    [Fact]
    public void AReplayFollowsTheClockAndTakesNoCommands()
    {
        BattleSession session = Start<ReplayFrameSynchr>();
        FrameCommandHelper.Send(FrameCommandHelper.CreatHostCommand<CommandRoundReady>());
        Draw(session, 32);

        Assert.Equal((9, false), (session.Context.FrameSynchr.CurrentFrame, session.Context.HostPlayer.IsReady));
    }

    /// <summary>
    /// CanStep is true because the stamp permits frames, but drawing does not use them and the
    /// frame stays 0.
    /// </summary>
    [Fact]
    public void TheEditorsClockNeverSteps()
    {
        BattleSession session = Start<EditorModeFrameSynchr>();
        var clock = (BaseFrameSynchr)session.Context.FrameSynchr;
        clock.AddTimeStamp(1000);
        Draw(session, 10);

        Assert.Equal((true, 0), (clock.CanStep(), clock.CurrentFrame));
    }

    [Fact]
    public void TheTesterPlaysTheSameWholeMatchEveryTime()
    {
        TestMatch.UseRules(TestMatch.FullGame);
        var ledger = new DigestLedger();
        for (int run = 0; run < 2; run++)
        {
            BattleSession session = Start<TesterFrameSynchr>();
            // The ledger has to watch from before the first draw, or the start of the run would be
            // missing from the comparison.
            ledger.Watch(session.Context);
            while (session.IsRunning)
            {
                Draw(session, 1, 0.017f);
            }

            BattlePlayerRoundStat[] rounds = [.. session.Context.PlayerMgr.PlayerList.SelectMany(player => player.Stat.RoundStats)];
            // Without a kill the two runs could agree merely because nothing happened in them.
            Assert.Contains(rounds, round => round.KillNum > 0);
        }

        // Both runs go into the same ledger, so they can be compared only after the loop.
        ledger.AssertRunsAgree();
    }
}
