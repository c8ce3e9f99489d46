/*
 * Checks the ranking of teams and the reports about eliminated players. Damage goes through
 * ProcessDecPlayerHp where an elimination is wanted; the ranking test sets the health directly and
 * asks for the new order itself. The reports are built from the context afterwards, so the frame
 * reached by then matters.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public class StandingsTests
{
    /// <summary>
    /// The order lists the teams' first places, and they start with 30, 30 and 10 health. Equal
    /// health passes nobody, so 30 stays third and 10 stays ahead of the other 10. A fall to 9
    /// crosses two places but is announced once.
    /// </summary>
    [Theory]
    [InlineData(2, 30, "012", 0)]
    [InlineData(2, 31, "201", 1)]
    [InlineData(0, 10, "102", 1)]
    [InlineData(0, 9, "120", 1)]
    public void ATeamPassesOnlyThoseItStrictlyBeats(int place, int health, string order, int moves)
    {
        using var match = new TestMatch(players: 3);
        BattlePlayerManager manager = match.Context.PlayerMgr;
        List<BattleTeam> teams = [.. manager.RankedTeamList];
        teams[0].PlayerList[0].Hp = 30;
        teams[1].PlayerList[0].Hp = 30;
        teams[2].PlayerList[0].Hp = 10;
        int heard = 0;
        manager.RankListChangeCallback += () => heard++;
        teams[place].PlayerList[0].Hp = health;
        manager.UpdateRankByAttr(teams[place], BattlePlayerAttrType.Hp, asc: false);

        Assert.Equal((order, moves), (string.Concat(manager.RankedTeamList.Select(team => teams.IndexOf(team))), heard));
    }

    [Fact]
    public void TheReportOfAnEliminationHoldsTheStandingsOfThatMoment()
    {
        using var match = new TestMatch(players: 3, seats: info => info.PlayerList[2].IsComputer = true);
        match.Advance(41);
        BattlePlayer loser = match.Players[1];
        OnBoard(match.First, 0, 0, Card(101));
        OnBoard(match.First, 1, 0, Card(102));
        match.Context.ProcessDecPlayerHp(match.Players[2], 1);
        // The second blow hits a player who is already out and must neither add a death nor push
        // the health below 0.
        match.Context.ProcessDecPlayerHp(loser, 500);
        match.Context.ProcessDecPlayerHp(loser, 500);
        CSDTPlayerFinish report = BattleReports.PlayerFinish(match.Context, loser).PlayerFinish;

        // The first elimination among three players has death index 0 and takes place 3.
        Assert.Equal((2u, 0u, 41u, 3), (report.PlayerIndex, report.DeathIndex, report.FrameIndex, BattleReports.PlaceOf(match.Context, 0)));
        Assert.Equal(
            [(1u, 0u, WINTYPE.WINTYPE_WIN, 100u, false),
                (3u, 1u, WINTYPE.WINTYPE_FAIL, 99u, false), (2u, 2u, WINTYPE.WINTYPE_FAIL, 0u, true)],
            report.CampResult.Camp.Select(camp => (camp.Camp, camp.Rank, camp.WinType, camp.PlayerStat[0].Hp, camp.PlayerStat[0].IsDeath)));
        Assert.Equal([Id(101)], report.CampResult.Camp[0].PlayerStat[0].ChessList);
        // 41 frames of 75 ms are 3.075 seconds, which are rounded up to 4.
        Assert.Equal(4u, report.CampResult.Camp[2].PlayerStat[0].SurviveTime);
        // The third player is a computer and gets no entry here.
        Assert.Equal(["1", "2"], report.Stat.PlayerRound.Keys);
    }

    /// <summary>
    /// Player 2 is the one eliminated, so a report about it stands. Player 1 is still alive in
    /// frame 9, which the match has passed, so that report contradicts it. Frame 10 is where the
    /// match stands now, and nothing can be said against it yet.
    /// </summary>
    [Theory]
    [InlineData(1, 9, true)]
    [InlineData(1, 10, false)]
    [InlineData(2, 9, false)]
    public void AClientPastAnEliminationThatItNeverSawIsOutOfStep(uint player, uint frame, bool outOfStep)
    {
        using var match = new TestMatch(players: 3);
        match.Context.ProcessDecPlayerHp(match.Players[1], 100);
        match.Advance(10);

        Assert.Equal(
            outOfStep, BattleReports.Contradicts(match.Context, new CSDTPlayerFinish { PlayerIndex = player, FrameIndex = frame }));
    }
}
