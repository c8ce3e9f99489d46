/*
 * Sets what the server computes for a match against what the players' games report, and checks
 * that the computed outcome decides. Sit brings people into one ranked match, Fall and EndMatch
 * change what happens in it, and ReportFall and ReportEnd send a game's claims, whose answers show
 * whether the match has come that far. Results are read as the single final status of a player,
 * and differences between games are looked up in the log and cleared.
 */
using Vexmoor.Simulation;

namespace Vexmoor.Server.Tests;

/// <summary>People and bots at a table. The server knows what becomes of each, whatever their games say.</summary>
public sealed class VerdictTests : ServerTest
{
    private const uint Rating = 1000;
    private const int First = 56;
    private const int Last = -42;

    /// <summary>In the match itself, and in the making of its last standings.</summary>
    public static TheoryData<Action<BattleContext>> Faults =>
    [
        match => ((BaseFrameSynchr)match.FrameSynchr).PreFrameAction = () => throw new InvalidOperationException("A fault."),
        match =>
        {
            match.PlayerMgr.PlayerList[^1].Stat.RoundStats.Add(null!);
            match.SendFinishSignal();
        },
    ];

    [Fact]
    public void WhoHidesTheirFallAndThenClaimsToHaveWonIsEighth()
    {
        ScriptedPlayer[] table = Sit(people: 2);
        (ScriptedPlayer honest, ScriptedPlayer liar) = (table[0], table[1]);
        // The liar is out in the match itself, but their game never reports it.
        liar.Fall();
        foreach ((int index, PvpPlayerData bot) in honest.Match.Players.Where(seat => seat.IsRobot).Index())
        {
            liar.Battle!.Request(new CSReqRoundReport { Round = (uint)index + 2 });
            // The bots still play, so each report of their fall is refused.
            Assert.Equal(RESULT.FAIL, ReportFall(liar, bot.Id, (uint)index));
        }

        ReportFall(liar, honest.Id, deathIndex: 6);
        Assert.Equal(RESULT.FAIL, ReportEnd(liar));
        honest.EndMatch(place: 1);
        // The same claim succeeds once the match is over. Success means only that an end has come:
        // the liar is still paid as eighth.
        Assert.Equal(RESULT.SUCCESS, ReportEnd(liar));

        Assert.Equal((First, Last), (ResultOf(honest).MMRChangeOne, ResultOf(liar).MMRChangeOne));
        ForgetDifferences([liar]);
    }

    [Fact]
    public void TwoCannotTalkTheThirdOut_AndNobodyWinsByAWord()
    {
        ScriptedPlayer[] table = Sit(people: 3);
        Server.Pass(5);
        // Both liars tell the same story, so this also shows that a majority of the games does not
        // decide.
        Assert.All(table[1..], liar => Assert.Equal((RESULT.FAIL, RESULT.FAIL), (ReportFall(liar, table[0].Id, 0), ReportEnd(liar))));
        Server.Pass(30);

        Assert.All(table, player => Assert.Empty(player.Take<CSNtfPvpStatus>()));
        Assert.DoesNotContain(table[0].Battle!.Notices, notice => notice.Head.MsgId is CSMsgID.NTF_PLAYER_FINISH or CSMsgID.NTF_PVP_END);
        // Being refused a new match shows that the player still counts as playing this one.
        Assert.Equal(RESULT.TEAM_PVPING, table[1].Try(new CSReqPvp()));
        ForgetDifferences(table[1..]);
    }

    [Fact]
    public void EachGameIsToldWhenItHasComeThatFar()
    {
        ScriptedPlayer[] table = Sit(people: 2);
        (ScriptedPlayer ann, ScriptedPlayer bob) = (table[0], table[1]);
        ann.Fall();
        bob.EndMatch(place: 1);
        // The match is over for the server, but neither game has reported getting there, so
        // neither is told yet.
        Assert.Equal((0, 0), (HeardBy(ann), HeardBy(bob)));

        ReportFall(ann, ann.Id, 0);
        Assert.Equal((1, 0), (HeardBy(ann), HeardBy(bob)));
        ReportEnd(bob);
        bob.Battle!.Request(new CSReqRoundReport { Round = 2 });
        ann.Battle!.Request(new CSReqRoundReport { Round = 1 });
        // Bob's end and later round release two notices to him, while Ann, who reports only round
        // 1, hears nothing beyond her own fall.
        Assert.Equal((1, 2), (HeardBy(ann), HeardBy(bob)));
        ForgetDifferences(table);
    }

    [Fact]
    public void AMatchThatEverybodyHasLeftIsComputedToItsEnd_AndTakesNobodyBack()
    {
        ScriptedPlayer[] table = Sit(people: 3);
        Server.Pass(60);
        table[0].Fall();
        // Taken while the first player is still there, as a contrast to the empty awards of those
        // who are away when the match ends.
        Assert.NotEmpty(ResultOf(table[0]).Award);
        Array.ForEach(table, player => player.LogOut());
        Server.Pass(290);
        table[1].LogIn();
        // After 290 the match still holds its players, and logging in does not put off its end: 11
        // more make 301.
        Assert.Equal(RESULT.TEAM_PVPING, table[1].Try(new CSReqPvp()));

        Server.Pass(11);
        table[2].LogIn();
        // The rating changes for those who left as well, but they get no award.
        Assert.All(table[1..], player => Assert.True(ResultOf(player) is { Award: [], MMRChangeOne: not 0 }));
        Assert.Equal(RESULT.SUCCESS, table[1].Try(new CSReqPvp()));
        // The finished match can no longer be entered, even by one of its own players.
        Assert.Throws<ScriptException>(() => table[2].EnterMatch(table[2].Match.PvpId));
    }

    [Fact]
    public void AServerThatStopsComputesWhatOnlyBotsStillPlay()
    {
        // This test stops the host halfway, so it uses a server of its own.
        using var server = new TestServer(new TestServerOptions { HasSockets = true });
        ScriptedPlayer ann = server.Join();
        ann.Do(new CSReqPvp());
        ann.EnterMatch();
        ann.Fall();
        string history = Path.Combine(server.Get<PublicFiles>().Folder, "History");
        // One file is already there once Ann is out, while the bots play on.
        Assert.Single(Directory.GetFiles(history));

        server.Host!.Dispose();
        // Stopping must carry the match on until every camp is marked dead, and some history file
        // has to show that.
        Assert.Contains(Directory.GetFiles(history), file => PvpHistoryData.Parser.ParseFrom(File.ReadAllBytes(file))
            .CampResult.Camp.All(camp => camp.PlayerStat[0].IsDeath));
    }

    [Theory]
    [MemberData(nameof(Faults))]
    public void AMatchWithAFaultEndsAsItStands_AndHoldsUpNoOther(Action<BattleContext> fault)
    {
        ScriptedPlayer ann = Sit(people: 1)[0], bob = Sit(people: 1)[0];
        Server.ChangeMatch(ann.Match.PvpId, fault);

        Server.Pass(0.1);
        // The faulty match still gives full standings of eight camps, within a single short step.
        Assert.Equal(8, ResultOf(ann).CampResult.Camp.Count);
        // Exactly one exception is logged, so the fault is not met again on later frames.
        Assert.Equal(1, Logged.Entries.RemoveAll(entry => entry.Type == LogType.Exception));
        bob.EndMatch(place: 1);
        Assert.Equal(First, ResultOf(bob).MMRChangeOne);
    }

    /// <summary>
    /// Counts both kinds of notice together, so a fall and the end of the match add up to two.
    /// </summary>
    private static int HeardBy(ScriptedPlayer player) =>
        player.Battle!.Notices.Count(notice => notice.Head.MsgId is CSMsgID.NTF_PLAYER_FINISH or CSMsgID.NTF_PVP_END);

    private static CSNtfPvpStatus ResultOf(ScriptedPlayer player) => player.Take<CSNtfPvpStatus>().Single(status => status.Status != 0);

    private static RESULT ReportFall(ScriptedPlayer reporter, string fallenId, uint deathIndex) =>
        reporter.Battle!.Request(new CSReqPlayerFinish
        {
            PvpId = reporter.Match.PvpId,
            PlayerFinish = new()
            {
                PlayerIndex = reporter.Match.Players.Single(seat => seat.Id == fallenId).Index, DeathIndex = deathIndex, CampResult = new(),
            },
        }).ErrCode;

    /// <summary>An end that the reporter has won.</summary>
    private static RESULT ReportEnd(ScriptedPlayer reporter)
    {
        // True sorts before false when descending, which puts the reporter first, and the stable
        // sort keeps the others in seat order. Ranks then count from zero.
        IEnumerable<PvpPlayerData> best = reporter.Match.Players.OrderByDescending(seat => seat.Id == reporter.Id);
        return reporter.Battle!.Request(new CSReqPvpEnd
        {
            PvpId = reporter.Match.PvpId,
            CampResult = new() { Camp = { best.Select((seat, rank) => new CSDTCampData { Camp = seat.Camp, Rank = (uint)rank }) } },
        }).ErrCode;
    }

    /// <summary>
    /// Everybody asks for a match before anybody enters one, and the check on a single PvpId makes
    /// sure that they share a table.
    /// </summary>
    private ScriptedPlayer[] Sit(int people)
    {
        ScriptedPlayer[] table = [.. Enumerable.Range(0, people).Select(_ => Server.Join(level: 4))];
        foreach (ScriptedPlayer player in table)
        {
            Server.Change(player.Id, account => account.SetRating(Rating));
            player.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK });
        }

        Assert.Single(table.Select(player => player.EnterMatch().PvpId).Distinct());
        return table;
    }

    /// <summary>Each game that reports another match is named in the log, once.</summary>
    private void ForgetDifferences(ScriptedPlayer[] apart)
    {
        IEnumerable<uint> seats = apart.Select(player => player.Match.Players.Single(seat => seat.Id == player.Id).Index);
        List<LogEntry> logged = Logged.Entries.FindAll(entry => entry.Text.Contains("out of step"));
        // The space after the number keeps seat 1 from also matching a seat such as 10.
        Assert.All(seats, seat => Assert.Single(logged, entry => entry.Text.Contains($"the game of player {seat} ")));
        // Clears all the entries found, including those about players who were not passed in.
        Logged.Entries.RemoveAll(logged.Contains);
    }
}
