/*
 * Drives a BaseFrameSynchr by hand and checks which frames its time stamps permit, when commands
 * run and how their senders are answered. AddTimeStamp raises DestFrame and may bring a command;
 * Step or a draw then runs frames up to it. Await registers callbacks that write to _answers, and
 * Return delivers a command and runs its frame. Other tests cover the smoothed clock and catching
 * up.
 */
using static Vexmoor.Simulation.CommandExecResult;

namespace Vexmoor.Simulation.Tests;

public class ClockTests : HostTest
{
    private readonly BattleSession _session;
    private readonly BaseFrameSynchr _clock;
    /// <summary>
    /// Holds the answers in the order they came; xUnit builds a new instance for each test, so it
    /// starts empty.
    /// </summary>
    private readonly List<(uint Id, CommandExecResult Result)> _answers = [];

    public ClockTests()
    {
        _session = Start<BaseFrameSynchr>();
        _clock = (BaseFrameSynchr)_session.Context.FrameSynchr;
    }

    /// <summary>
    /// A stamp without a command permits one frame less than its time, keeping that frame free for
    /// a command still to come: 900 / 75 = 12, so 11. A command takes the next frame not yet
    /// permitted, so the one stamped 850 runs in 12, although its time lies in frame 11.
    /// </summary>
    [Fact]
    public void EveryCommandGetsAFrameOfItsOwnAfterAllThatMayHaveRun()
    {
        List<int> ranIn = [], allowed = [];
        foreach ((int timeMs, int commands) in new[] { (0, 0), (100, 2), (200, 2), (900, 0), (850, 1), (1500, 0) })
        {
            for (int i = 0; i < Math.Max(commands, 1); i++)
            {
                // A stamp without commands is still sent once, with null, to move the time on.
                _clock.AddTimeStamp(timeMs, commands == 0 ? null : new Deed(() => ranIn.Add(_clock.CurrentFrame)));
            }

            allowed.Add(_clock.DestFrame);
            // The target of 999 is far out of reach, so DestFrame is what stops the run.
            _session.Context.TryUpdateToFrame(999);
        }

        Assert.Equal([1, 2, 3, 4, 12], ranIn);
        Assert.Equal([0, 2, 4, 11, 12, 19], allowed);
        Assert.Equal((19, false), (_clock.CurrentFrame, _clock.Step()));
    }

    /// <summary>
    /// An answer to 9 shows that 7 and 8 were passed over. Both callbacks for 9 are called, and 10
    /// goes on waiting.
    /// </summary>
    [Fact]
    public void CommandsOvertakenByALaterOneTimeOut()
    {
        Await(7, 8, 9, 9, 10);
        Return(new CommandRoundReady { ClientSeqId = 9, PlayerID = 1, PlayerControlID = 1 });

        Assert.Equal([(7u, CommandExecResult.Timeout), (8u, CommandExecResult.Timeout), (9u, Success), (9u, Success)], _answers);
        Assert.Equal(20u, _clock.GenerateClientSeqId());
    }

    /// <summary>
    /// The sender decides about the answer, not the player controlled: player 1 is answered when
    /// acting for 2, but not when 2 acts for 1. The command takes effect in all three cases.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(1, 2, true)]
    [InlineData(2, 1, false)]
    public void EachOfTheHostsCommandsIsAnsweredWhicheverBoardIsShown(uint sender, uint controlled, bool isAnswered)
    {
        Await(5);
        Return(new CommandRoundReady { ClientSeqId = 5, PlayerID = sender, PlayerControlID = controlled });

        Assert.Equal(isAnswered ? [(5u, Success)] : [], _answers);
        Assert.True(_session.Context.PlayerMgr.GetPlayer(controlled).IsReady);
    }

    [Fact]
    public void ACommandWithoutAnAnswerTimesOutOnce()
    {
        Await(1);
        Clock.Advance((float)BaseFrameSynchr.AnswerSeconds);
        Await(2);
        Draw(_session, 1);
        Assert.Equal([(1u, CommandExecResult.Timeout)], _answers);

        // The late command for 1 must not call its callback again, while 2, registered after the
        // wait, is still answered.
        Return(new CommandRoundReady { ClientSeqId = 1, PlayerID = 1, PlayerControlID = 1 });
        Return(new CommandRoundReady { ClientSeqId = 2, PlayerID = 1, PlayerControlID = 1 });
        Assert.Equal([(1u, CommandExecResult.Timeout), (2u, Success)], _answers);
    }

    [Fact]
    public void ACommandOrCallbackThatThrowsCostsNobodyTheirAnswer()
    {
        // This callback is registered first, so its exception would keep the second one from its
        // answer if it were not caught.
        _clock.AddCommandCallback(1, (_, _) => throw new InvalidOperationException());
        Await(1);
        Return(new Deed(() => throw new InvalidOperationException()) { ClientSeqId = 1, PlayerID = 1, PlayerControlID = 1 });

        Assert.Equal([(1u, Fail)], _answers);
        Assert.Equal(2, TakeExceptions());
    }

    /// <summary>
    /// The clock runs from 1 s to 12 s. The stamp of 2 s pulls it back to 3.6, not all the way;
    /// SyncSmoothTime sets it to 2 s, and 2000 / 75 gives frame 26.
    /// </summary>
    [Fact]
    public void TheSmoothedClockRunsOnBetweenStampsAndFollowsALateOneSlowly()
    {
        _clock.AddTimeStamp(1000);
        Clock.Advance(11);
        Assert.Equal(12, _clock.SmoothTime, 3);

        _clock.AddTimeStamp(2000);
        Assert.Equal(3.6, _clock.SmoothTime, 3);
        _clock.SyncSmoothTime();
        Assert.Equal(26, _clock.SmoothCurFrame);
    }

    /// <summary>
    /// The stamp permits frame 140. Five seconds are 66 whole frames, so two draws reach 132; the 8
    /// frames left are too few for speeding up.
    /// </summary>
    [Fact]
    public void AMatchFarBehindCatchesUpInSlicesOfFiveSeconds()
    {
        _clock.AddTimeStamp(141 * 75);
        Clock.Advance(-9);
        List<(int, bool)> steps = [];
        for (int i = 0; i < 3; i++)
        {
            Draw(_session, 1);
            steps.Add((_clock.CurrentFrame, IsSpeedingUp));
        }

        Assert.Equal([(66, true), (132, true), (132, false)], steps);
    }

    [Fact]
    public void AFightCatchesUpNoFurtherThanTheMatch()
    {
        BattleArea board = _session.Context.BattleAreaList[0];
        for (int seconds = 6; board.RunStartFrame == 0; seconds += 6)
        {
            _clock.AddTimeStamp(seconds * 1000);
            Draw(_session, 3);
        }

        Assert.InRange(board.CurrentFrame, board.RunStartFrame, _clock.CurrentFrame);
    }

    private void Await(params uint[] ids) =>
        Array.ForEach(ids, id => _clock.AddCommandCallback(id, (_, result) => _answers.Add((id, result))));

    /// <summary>
    /// A stamp of 0 is enough, because a command is given a frame beyond those already permitted.
    /// </summary>
    private void Return(IFrameCommand command)
    {
        _clock.AddTimeStamp(0, command);
        _clock.Step();
    }

    /// <summary>
    /// Runs a piece of test code as a command, so a test can note the frame or throw from inside
    /// Exec.
    /// </summary>
    private sealed class Deed(Action act) : FrameCommand
    {
        public override CommandExecResult Exec(BattleContext context)
        {
            act();
            return Success;
        }
    }
}
