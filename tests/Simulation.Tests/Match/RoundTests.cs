/*
 * Checks the course of a match: phase timing, waiting for absent players, income, fights, pairing
 * and going out. RunTo moves a match forward to a given round and phase, and where a test stops
 * matters: RoundStart shows the last fight settled but the new income unpaid, while Prepare shows
 * the income paid. Tests often plant gold, health or pieces at such a stop, run on and compare.
 * Each test creates and disposes of its own match, as the rules and seats differ.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public class RoundTests
{
    [Fact]
    public void IdlePlayersWalkThePhasesByTime()
    {
        using var match = new TestMatch();
        List<int> frames = [];
        match.Context.PhaseChangeCallback += (_, _) => frames.Add(match.Frame);
        match.Advance(560);

        // A round takes 280 frames, split by its phases into 40, 134, 40 and 66. The second round
        // repeats the first, shifted by 280.
        Assert.Equal([40, 174, 214, 280, 320, 454, 494, 560], frames);
        Assert.All(match.Players, player => Assert.Equal(100, player.Hp));
    }

    [Fact]
    public void BotsAreReadyASecondIntoThePreparationOnceTheHumansAre()
    {
        // The bots setting fills the seats with computers; the callback then makes the first one
        // human.
        using var match = new TestMatch(players: 3, bots: true, seats: info => info.PlayerList[0].IsComputer = false);
        match.Advance(45);
        match.First.IsReady = true;
        // Preparation begins at frame 40. At frame 53 the bots still wait, at 54 they are ready,
        // and at 55 the next phase starts.
        match.Advance(8);
        Assert.False(match.Players[1].IsReady);

        match.Advance();
        Assert.True(match.Players[1].IsReady);
        match.Advance();
        Assert.Equal((RoundPhase.BattleStart, 55), (match.Context.CurPhase, match.Context.PhaseStartFrame));
    }

    /// <summary>
    /// The player drops out in round 7. If he was not ready, round 7 is the first of the three and
    /// 9 the last; if he was, that round needed no waiting and the count runs from 8 to 10.
    /// </summary>
    [Theory]
    [InlineData(false, 9)]
    [InlineData(true, 10)]
    public void AnOfflinePlayerIsWaitedForInThreeRounds(bool wasReady, int lastRoundWaited)
    {
        using var match = new TestMatch();
        match.RunTo(7, RoundPhase.Prepare);
        match.First.IsReady = wasReady;
        match.First.IsOnline = false;
        for (int round = 8; round <= 11; round++)
        {
            match.RunTo(round, RoundPhase.Prepare);
            match.Players[1].IsReady = true;
            // One frame is enough to tell: with the other player ready, the phase ends at once
            // unless the absent one is still waited for.
            match.Advance();
            Assert.Equal(round <= lastRoundWaited, match.Context.CurPhase == RoundPhase.Prepare);
        }
    }

    [Fact]
    public void NeitherDoBotsWaitLongerForAnOfflinePlayer()
    {
        // Seats 1 and 2 are human, 3 and 4 are bots.
        using var match = new TestMatch(4, bots: true, seats: info => info.PlayerList.ForEach(seat => seat.IsComputer = seat.ID > 2));
        match.RunTo(2, RoundPhase.Prepare);
        match.First.IsOnline = false;
        for (int round = 3; round <= 6; round++)
        {
            match.RunTo(round, RoundPhase.Prepare);
            match.Players[1].IsReady = true;
            // Twenty frames give the bots time to become ready, so only the wait for the absent
            // player can hold the phase. He left unready in round 2, which makes 4 the last round
            // waited.
            match.Advance(20);
            Assert.Equal(round < 5, match.Context.CurPhase == RoundPhase.Prepare);
        }

        // With nobody left who plays, the bots take their time.
        match.Players[1].IsOnline = false;
        // By round 11 the wait for both absent humans has run out, so what holds the phase here is
        // the bots' own pace.
        match.RunTo(11, RoundPhase.Prepare);
        match.Advance(20);
        Assert.Equal(RoundPhase.Prepare, match.Context.CurPhase);
    }

    /// <summary>
    /// A negative streak counts defeats. The rows pay 2, 7 and 10 gold; the last one ends on the
    /// cap of 100.
    /// </summary>
    [Theory]
    [InlineData(9, 0, 11)]
    [InlineData(47, 3, 54)]
    [InlineData(60, -9, 70)]
    [InlineData(97, 5, 100)]
    public void IncomeIsInterestBaseAndStreak(int gold, int streak, int expected)
    {
        using var match = new TestMatch();
        // Gold and streak are set before the payout, which has happened by the time Prepare is
        // reached.
        match.RunTo(2, RoundPhase.RoundStart);
        (match.First.Gold, match.First.RoundResultCombo) = (gold, streak);
        match.RunTo(2, RoundPhase.Prepare);

        Assert.Equal((expected, 1), (match.First.Gold, match.First.Exp));
    }

    [Fact]
    public void LearningStopsAtTheTopLevel()
    {
        // One point below the top, a lesson for 5 gold brings the experience to 32, where it
        // stops. The second lesson is refused and costs nothing, so 45 gold remain.
        using var match = new TestMatch();
        (match.First.Gold, match.First.Exp) = (50, 31);

        Assert.Equal(CommandExecResult.Success, match.First.DoLearning());
        Assert.Equal(CommandExecResult.OverLimit, match.First.DoLearning());
        Assert.Equal((45, 32, 6), (match.First.Gold, match.First.Exp, match.First.MatchLevel));
    }

    [Fact]
    public void AFightPaysTheWinnerHurtsTheLoserAndIsReported()
    {
        using var match = new TestMatch();
        (BattlePlayer winner, BattlePlayer loser) = (match.Players[0], match.Players[1]);
        OnBoard(winner, 3, 2, Card(101, 2, A));
        // Stopping at RoundStart shows the fight's own effect. The winner is one gold ahead, and
        // the loser, with no pieces, is down 2 health.
        match.RunTo(2, RoundPhase.RoundStart);

        Assert.Equal((100, 6, 1), (winner.Hp, winner.Gold, winner.RoundResultCombo));
        Assert.Equal((98, 5, -1), (loser.Hp, loser.Gold, loser.RoundResultCombo));
        CSDTRoundItem report = loser.Stat.ToCsRoundStat().List[0];
        Assert.Equal((100u, 98u, "1", 1u), (report.OldHp, report.Hp, report.TargetPlayerId, report.Rank));
        // The loser's report lists the winner's board, with the cell as the winner placed it and
        // not mirrored.
        Assert.Equal(new Contest { ChessId = Id(101, 2), X = 3, Y = 2, Equip = { A } }, Assert.Single(report.TargetContest));
    }

    [Fact]
    public void BeastsPayGoldAndPartsButLeaveStreaksAlone()
    {
        using var match = new TestMatch(rules: FullGame);
        OnBoard(match.First, 3, 3, Card(125, 2));
        match.RunTo(2, RoundPhase.RoundStart);

        // The winning streak stays 0, unlike after a fight between players, and so does that of
        // the player who lost health.
        Assert.Equal((7, 0, 2), (match.First.Gold, match.First.RoundResultCombo, match.First.EquipmentList.Count));
        Assert.Equal(2, match.First.LastRoundStat.KillRewardNum);
        Assert.Equal((38, 0), (match.Players[1].Hp, match.Players[1].RoundResultCombo));
    }

    [Fact]
    public void TiredDamageHalvesHealthAndFellsTheWeakerFirst()
    {
        using var match = new TestMatch(players: 4, rules: mode => mode.LoseHpRound = 1);
        int[] health = [100, 3, 1, 1];
        // Indexed by player id, which starts at 1.
        match.Players.ForEach(player => match.Context.ProcessDecPlayerHp(player, 100 - health[player.ID - 1]));
        match.RunTo(1, RoundPhase.Prepare);

        // Halves are rounded down: 100 becomes 50, 3 becomes 1, and 1 becomes 0, which puts two
        // players out.
        Assert.Equal([50, 1, 0, 0], match.Players.Select(player => player.Hp));
        // Reversing the order of falling gives places three and four: whoever fell first is ranked
        // last.
        Assert.Equal(match.Context.FinishPlayerList.Select(player => player.Team).Reverse(), match.Context.PlayerMgr.RankedTeamList[2..]);
        Assert.Equal(2, match.Context.PlayerRoundEnemyInfoList.Count);
    }

    [Fact]
    public void EverybodyMeetsOneOtherBoardAndNeverTheSameTwiceRunning()
    {
        using var match = new TestMatch(players: 8);
        BattlePlayer last = null;
        for (int round = 1; round <= 15; round++)
        {
            match.RunTo(round, RoundPhase.Prepare);
            List<PlayerRoundEnemyInfo> seats = match.Context.PlayerRoundEnemyInfoList;
            // Eight different opponents among the seats mean that each player's board is visited
            // by somebody else. Seats that face themselves are left out of the count.
            Assert.Equal(8, seats.Where(seat => seat.Enemy != seat.Player).DistinctBy(seat => seat.Enemy).Count());
            // Only the first seat is followed from round to round. Before round 1 there is no
            // earlier opponent, so the check passes on null.
            Assert.NotSame(last, seats[0].Enemy);
            last = seats[0].Enemy;
        }

        // The pairing already made for this round is cleaned at once, on both sides.
        match.First.DoGiveUp(true);
        Assert.DoesNotContain(match.Context.PlayerRoundEnemyInfoList, seat => seat.Player == match.First || seat.Enemy == match.First);
    }

    [Fact]
    public void WhoGivesUpBeforeTheFightKeepsTheBoardForTheRoundAndReportsNoTime()
    {
        using var match = new TestMatch(players: 3);
        OnBoard(match.First, 0, 0, Card(101));
        match.RunTo(1, RoundPhase.BattleStart);
        int copies = match.CopiesInPool;
        match.First.DoGiveUp(true);
        Assert.Single(match.First.OwnPieces);

        match.RunTo(2, RoundPhase.RoundStart);
        // The one piece and the five shop cards return only after the round, six copies in all. At
        // RoundStart the others have not yet drawn new shops, which would blur the count.
        Assert.Equal(copies + 6, match.CopiesInPool);
        Assert.Equal(0u, Assert.Single(match.First.Stat.ToCsRoundStat().List).Time);
    }

    /// <summary>By dusk all fall at once, the champion too.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData(RoundPhase.RoundStart, false)]
    [InlineData(RoundPhase.Prepare, false)]
    [InlineData(RoundPhase.BattleStart, false)]
    public void WhoeverGoesOutIsListedWithTheLastPieces(RoundPhase? givesUpIn, bool isTeam)
    {
        // Null means that nobody gives up: health is set to 1, and the halving from round 2 on
        // puts everyone out together. Otherwise the first player gives up in the phase named, and
        // the others, with plenty of health, play on.
        using var match = new TestMatch(players: 4, rules: mode =>
        {
            mode.LoseHpRound = 2;
            mode.BattleModelType = isTeam ? BattleMode.VexmoorTeam : mode.BattleModelType;
        });
        match.Players.ForEach(player => OnBoard(player, 0, 0, Card(101)));
        match.RunTo(2, givesUpIn ?? RoundPhase.RoundStart);
        if (givesUpIn == null)
        {
            match.Players.ForEach(player => player.SetHp(1));
            match.RunToEnd(pace: 1);
        }
        else
        {
            match.First.DoGiveUp(true);
            // Running on to the next RoundStart lets the round of the surrender be settled, so the
            // result has to remember pieces that may have left the board.
            match.RunTo(3, RoundPhase.RoundStart);
        }

        Assert.True(match.First.IsFinish);
        // Only health lost to dusk counts as tired out; giving up does not.
        Assert.All(match.Players, player => Assert.Equal(givesUpIn == null, player.IsTiredOut));
        Assert.All(match.Context.CollectResultData().TeamResult.SelectMany(camp => camp.PlayerStat),
            line => Assert.Equal([Id(101)], line.ChessList));
    }

    [Fact]
    public void AMatchWithoutItsRulesIsRefused() =>
        Assert.Throws<InvalidDataException>(() => new VexmoorContext(new BattleModeConfigBase()));
}
