/*
 * Feeds a MatchLedger directly, without server or clock, with eliminations, ends and desertions,
 * and checks the places and figures it gives out. Each test builds a fresh ledger of four seats,
 * the last a robot, and the order of the calls matters because each settled camp uses up a place.
 * A robot takes a place but yields no result of its own.
 */
namespace Vexmoor.Server.Tests;

public sealed class MatchLedgerTests
{
    private const uint NoIndex = uint.MaxValue;

    [Theory]
    [InlineData(1u, 0u, 3u, 4u)]
    [InlineData(0u, 0u, 4u, 3u)]
    [InlineData(77u, 1u, 4u, 3u)]
    public void NoPlaceIsGivenTwiceWhateverTheReportsSay(uint firstIndex, uint secondIndex, uint firstPlace, uint secondPlace)
    {
        MatchLedger ledger = Ledger(campSize: 1);

        Assert.Equal(firstPlace, ledger.TakeElimination(Out(1, firstIndex)).Single().Place);
        Assert.Equal(secondPlace, ledger.TakeElimination(Out(2, secondIndex)).Single().Place);

        // The end names a camp that is out as the winner, and one that does not exist.
        MatchSettled last = ledger.TakeEnd(new CSReqPvpEnd { CampResult = Ranked(1, 9, 4, 3) }).Single();
        // Camps 1 and 9 are passed over, so the robot's camp 4 comes first and camp 3 second;
        // Single holds because the robot gets no result.
        Assert.Equal(("u3", 2u), (last.Seat.Id, last.Place));
        Assert.Equal([0u, 1, 2, 3], last.Standings.Camp.Select(camp => camp.Rank));
        Assert.Empty(ledger.Desert(_ => 0));
    }

    [Fact]
    public void ACampIsSettledWhenItsLastPlayerIsOut()
    {
        MatchLedger ledger = Ledger(campSize: 2);

        // Seat 4 still plays for camp 2, so nothing is settled yet, and the unusable index does no
        // harm.
        Assert.Empty(ledger.TakeElimination(Out(3, NoIndex)));
        MatchSettled withBot = ledger.TakeElimination(Out(4, 0)).Single();
        Assert.Equal(("u3", 2u, true), (withBot.Seat.Id, withBot.Place, withBot.IsTeamed));
    }

    [Fact]
    public void DesertersTakeTheLastOpenPlaces()
    {
        MatchLedger ledger = Ledger(campSize: 1);
        ledger.TakeElimination(Out(1, 0));

        // Place 4 is gone, so the two people left get 2 and 3, and first place stays with the
        // robot.
        Assert.Equal([(2u, true), (3u, true)], ledger.Desert(_ => 0).Select(result => (result.Place, result.IsDeserted)));
    }

    [Fact]
    public void NamesComeFromTheSeatsAndFiguresAreBounded()
    {
        var boast = new CSDTPvpPlayerStat
        {
            Id = "u1", UsrName = "forged", MMR = 9000, Round = 60, WinRound = 50, ChessPlayerLvl = 99, ChessList = { 1, 101100, 7 },
        };
        var round = new CSDTRoundItem
        {
            WinType = WINTYPE.WINTYPE_WIN,
            BuyChessList = { [101100] = uint.MaxValue, [102100] = uint.MaxValue },
            UpgradeStarChessList = { [101200] = uint.MaxValue, [102200] = 1 },
        };
        MatchSettled result = Ledger(campSize: 1, possibleRounds: 2).TakeEnd(new CSReqPvpEnd
        {
            CampResult = new() { Camp = { new CSDTCampData { Camp = 1, PlayerStat = { boast } } } },
            Stat = new() { PlayerRound = { ["u1"] = new CSDTRound { List = { Enumerable.Repeat(round, 500) } } } },
        })[0];

        CSDTPvpPlayerStat line = result.Standings.Camp[0].PlayerStat.Single();
        Assert.Equal(("name1", 100u), (line.UsrName, line.MMR));
        Assert.Equal([101100u], line.ChessList);
        MatchFigures figures = result.Figures;
        // Of 500 reported wins only the two possible rounds count, and the purchases end at 80
        // entries although each round claims uint.MaxValue of them.
        Assert.Equal((2u, 2u, 24u, 80), (figures.RoundsWon, figures.LongestStreak, figures.StarUps, figures.Bought.Count));
    }

    private static MatchLedger Ledger(uint campSize, uint possibleRounds = 100)
    {
        // Camps are numbered from 1: with a campSize of 2, seats 1 and 2 give camp 1, and seats 3
        // and 4 give camp 2.
        IEnumerable<PvpPlayerData> seats = new uint[] { 1, 2, 3, 4 }.Select(i => new PvpPlayerData
        {
            Id = $"u{i}", UsrName = $"name{i}", MMR = 100, Index = i, Camp = (i - 1) / campSize + 1, IsRobot = i == 4,
        });
        return new(new RelayMatch(1, PVPMODE.VEXMOOR, [.. seats]), new ReportedFigures(new HashSet<uint> { 101100 }, () => possibleRounds));
    }

    private static CSDTPlayerFinish Out(uint seat, uint deathIndex) => new() { PlayerIndex = seat, DeathIndex = deathIndex };

    private static CSDTPvpCampResult Ranked(params uint[] camps) =>
        new() { Camp = { camps.Select(camp => new CSDTCampData { Camp = camp }) } };
}
