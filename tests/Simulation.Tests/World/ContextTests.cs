/*
 * Runs a TimedContext through its phases and fights to check the order of events, the tolerance of
 * faults and that the pace of updates changes nothing. Begin creates the two-player match with
 * seed 1 and records phase changes in _phases; RunTo stamps enough time and then lets the context
 * update to a frame. The match may not pass its stamps, but fights may run ahead of it, so their
 * events have to wait for the match to reach their frame.
 */
using static Vexmoor.Simulation.RoundPhase;
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public class ContextTests : HostTest
{
    private readonly List<(int Round, RoundPhase Phase, int Frame)> _phases = [];

    [Fact]
    public void TheTestModeWalksItsPhasesAndEndsOnce()
    {
        TimedContext context = Begin();
        int ends = 0;
        List<int> roundsLeft = [];
        context.FinishCallback += () => ends++;
        context.RoundFinishCallback += () => roundsLeft.Add(context.CurRound);
        // The target lies far beyond the end, yet the clock stops at 600, the frame of GameOver.
        RunTo(context, 9999);

        Assert.Equal(
            [(1, RoundStart, 0), (1, Prepare, 40), (1, BattleStart, 60), (1, Battle, 100),
             (2, RoundStart, 300), (2, Prepare, 340), (2, BattleStart, 360), (2, Battle, 400), (2, GameOver, 600)],
            _phases);
        Assert.Equal([1, 2], roundsLeft);
        Assert.Equal((1, 600), (ends, context.FrameSynchr.CurrentFrame));
    }

    [Fact]
    public void HandlersOnlyMoveTheDestination()
    {
        UseRules(mode => mode.FirstRoundStartDelayTimeMs = 0);
        TimedContext context = Begin();
        // The handler runs during the change from Prepare to BattleStart and names another
        // destination. The context makes one change, to GameOver, so BattleStart is not reported
        // at all.
        context.LeavingPreparation = () => context.ChangePhase(GameOver);
        RunTo(context, 99);

        Assert.Equal([(1, RoundStart, 0), (1, Prepare, 0), (1, GameOver, 20)], _phases);
    }

    [Fact]
    public void AFaultInOneFrameDoesNotHoldTheMatch()
    {
        TimedContext context = Begin();
        context.LeavingPreparation = () =>
        {
            // Removed before the throw, so that only the first attempt in frame 60 fails. The next
            // frame tries again, hence 61 and one logged exception.
            context.LeavingPreparation = null;
            throw new InvalidOperationException();
        };
        RunTo(context, 70);

        Assert.Equal(((1, BattleStart, 61), 1), (_phases[^1], TakeExceptions()));
    }

    [Fact]
    public void PiecesOnTwoBoardsSeekEachOtherFightAndDieAlikeAtAnyPace()
    {
        var ledger = new DigestLedger();
        // The pace is how many frames the match is allowed per update, from one at a time to the
        // whole match of 600.
        foreach (int pace in new[] { 1, 7, 66, 600 })
        {
            TimedContext context = Begin();
            ledger.Watch(context);
            List<(uint, WINTYPE, int, int)> results = [];
            // The last value is the event's frame less the match's current one. It must be 0 at
            // each pace, however far the fight has run ahead.
            context.PostAreaEventCallback += evt =>
                results.Add((evt.Area.Id, ((BattleAreaResultEvent)evt).Param.Result,
                    evt.Area.ResultParam.EnemyLeftCnt, evt.Frame - context.FrameSynchr.CurrentFrame));
            context.Opponents = area => [Piece(111, 2, 0, 0), Piece(111, 2, 7, 3)];
            context.BattleAreaList[0].AddChessmans(1, [Piece(125, 3, 0, 0), Piece(124, 3, 5, 2)]);
            context.BattleAreaList[1].AddChessmans(2, [Piece(101, 1, 0, 0)]);
            while (!context.Finished)
            {
                RunTo(context, context.FrameSynchr.CurrentFrame + pace);
            }

            // Two boards in two rounds give four results, and both rounds end alike on a board, so
            // two distinct ones remain.
            Assert.Equal(4, results.Count);
            Assert.Equal([(1u, WINTYPE.WINTYPE_WIN, 0, 0), (2u, WINTYPE.WINTYPE_FAIL, 2, 0)], results.Distinct().Order());
        }

        ledger.AssertRunsAgree();
    }

    [Fact]
    public void AnEventThatIsNotDueHoldsBackThoseBehindIt()
    {
        TimedContext context = Begin();
        BattleArea area = context.BattleAreaList[0];
        RunTo(context, 8);
        // The match stands at frame 8, so the event for 8 need not wait and drops at 8 x 75 = 600
        // ms. The event for 12 was recorded before the one for 10 and holds it back, so both drop
        // at 900 ms.
        foreach (int frame in new[] { 12, 10, 8 })
        {
            context.RecordBattleAreaEvent(new BattleAreaDropEquipmentEvent { Area = area, Frame = frame, EquipmentId = (uint)frame });
        }

        RunTo(context, 20);

        Assert.Equal([(1u, 8u, 600), (2u, 12u, 900), (3u, 10u, 900)],
            area.GroundEquipments.Select(item => (item.DropId, item.EquipmentId, item.DropTimeMs)));
    }

    [Fact]
    public void FightsRunAheadOfAMatchThatWaitsForItsStamps()
    {
        TimedContext context = Begin();
        BattleArea area = context.BattleAreaList[0];
        RunTo(context, 100);
        // No new stamp is added, so the match stays at 100 while the fight runs to its end in
        // frame 127. The board is not readable until the match gets there, as its state belongs to
        // a later moment.
        context.TryUpdateToFrame(200);
        Assert.Equal(
            (100, 127, BattleAreaState.Finish, false), (context.FrameSynchr.CurrentFrame, area.CurrentFrame, area.State, area.IsReadable));

        RunTo(context, 127);
        Assert.True(area.IsReadable);
    }

    [Fact]
    public void TheSeedShufflesTheRankingAndThenSeedsEachBoard()
    {
        TimedContext context = Begin();
        FastRandom twin = new(), board = new();
        twin.InitSeed(1);
        // The context takes four draws in all: the shuffle comes first, and the fourth seeds the
        // second board. A further draw during the setup would change both seeds.
        long[] draws = [twin.NextRandom(), twin.NextRandom(), twin.NextRandom(), twin.NextRandom()];
        board.InitSeed((ulong)draws[3]);

        Assert.Equal((twin.CurrentSeed, board.CurrentSeed), (context.Random.CurrentSeed, context.BattleAreaList[1].Random.CurrentSeed));
    }

    [Theory]
    [InlineData(BattleMode.Vexmoor, typeof(VexmoorContext))]
    [InlineData(BattleMode.VexmoorTeam, typeof(VexmoorTeamContext))]
    [InlineData(BattleMode.Max, typeof(EmptyBattleContext))]
    public void EachModeHasOneContext(BattleMode mode, Type expected) =>
        Assert.IsType(expected, BattleContext.Create(mode, BattleConfig.Instance.VexmoorModeCustom[0]));

    [Fact]
    public void LoadingThatFailsIsLoggedAndLeavesAMatchThatDoesNothing()
    {
        BattleCreateInfo info = BotMatch.Create(2, seed: 1);
        // The tables are emptied after the info was built, so it is the loading of the session
        // that fails.
        BattleMetas.Use(new BattleMetas());
        BattleSession session = Start(new BattleSession(info));
        Draw(session, 10);
        Assert.Equal((false, 0), (session.IsLoaded, session.Context.FrameSynchr.CurrentFrame));

        // A session that failed to load must still be unloaded, which clears the current context
        // and the preloading flag.
        session.Unload();
        Assert.Equal((1, null, false), (TakeExceptions(), BattleContext.Current, Warmupper.IsPreLoading));
    }

    private static ChessmanCardData Piece(uint card, uint star, int x, int y) =>
        new() { Res = Card(card, star).Res, State = ChessmanCardState.InBattle, PosX = x, PosY = y };

    private static void RunTo(BattleContext context, int frame)
    {
        ((BaseFrameSynchr)context.FrameSynchr).AddTimeStamp((frame + 1) * 75);
        context.TryUpdateToFrame(frame);
    }

    private TimedContext Begin()
    {
        BattleCreateInfo info = BotMatch.Create(2, seed: 1, idle: true);
        var context = new TimedContext(info.ModeConfig);
        // Hooked up before the session starts, as the first phase is already reported in frame 0.
        context.PhaseChangeCallback += (round, phase) => _phases.Add((round, phase, context.FrameSynchr.CurrentFrame));
        Start(new BattleSession(info, context));
        return context;
    }
}
