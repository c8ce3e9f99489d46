/*
 * Tests how far a deed moves the progress of a task's condition. Match builds a settled match from
 * fixed figures, and Advance applies a deed to a new level 9 player whose progress stands at 6.
 * One test goes the other way: it collects the conditions in the server's tables and checks that
 * each is moved by at least one deed.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.Server.Tests;

public sealed class ConditionsTests : ServerTest
{
    /// <summary>
    /// The figures differ from each other, so that a condition which reads the wrong one gives a
    /// wrong sum.
    /// </summary>
    private static readonly MatchFigures Figures = new()
    {
        RoundsWon = 12, LongestStreak = 5, Level = 7, StarUps = 4, EquipmentJoined = 2, Interest = 30, Bought = [101100, 101100, 407100, 1],
    };

    /// <summary>
    /// Para holds the goal of 20 and then a detail such as the place to reach. Sums are added: 6 +
    /// 12 rounds won is 18, and 6 + 30 interest stops at the goal of 20. Best values are compared
    /// instead: a streak of 5 leaves 6 as it is, and level 7 raises it to 7.
    /// </summary>
    [Theory]
    [InlineData(CONDTYPE.INDIVIDUAL_TEAMING_PVP, 0, "", 7)]
    [InlineData(CONDTYPE.INDIVIDUAL_TEAMING_PVP, 0, "4", 6)]
    [InlineData(CONDTYPE.TEAMING_PVP, 0, "", 6)]
    [InlineData(CONDTYPE.ACCUMULATIVE_RANK, 4, "1", 7)]
    [InlineData(CONDTYPE.ACCUMULATIVE_RANK, 3, "", 6)]
    [InlineData(CONDTYPE.ACCUMULATIVE_ROUND_WIN, 0, "", 18)]
    [InlineData(CONDTYPE.ROUND_STREAK_WIN, 0, "", 6)]
    [InlineData(CONDTYPE.CHESS_PLAYER_LEVEL, 0, "", 7)]
    [InlineData(CONDTYPE.ACCUMULATIVE_BUY_CHESS, 0, "", 9)]
    [InlineData(CONDTYPE.ACCUMULATIVE_BUY_CHESS_RACE, 109, "", 7)]
    [InlineData(CONDTYPE.ACCUMULATIVE_BUY_CHESS_PROFESSION, 109, "", 6)]
    [InlineData(CONDTYPE.ACCUMULATIVE_BUY_CHESS_QUALITY, 0, "", 8)]
    [InlineData(CONDTYPE.ACCUMULATIVE_GAIN_GOLD_INTEREST, 0, "", 20)]
    [InlineData(CONDTYPE.ACCOUNT_LEVEL, 0, "", 9)]
    [InlineData(CONDTYPE.ACCUMULATIVE_LOGIN, 0, "", 6)]
    public void AFourthPlaceInARankedMatchMovesSixOfTwentyTo(CONDTYPE type, int which, string mode, uint expected) =>
        Assert.Equal(expected, Advance(new Cond { Type = type, Para = { 20, which }, Mode = mode }, Match(PVPMODE.VEXMOOR_RANK)));

    /// <summary>
    /// The last place never counts, even if the condition asks for the first four and only four
    /// camps play. With eight camps, as in the test above, place 4 does count.
    /// </summary>
    [Theory]
    [InlineData(1u, 4, 7u)]
    [InlineData(2u, 4, 7u)]
    [InlineData(2u, 1, 6u)]
    [InlineData(3u, 4, 7u)]
    [InlineData(4u, 4, 6u)]
    public void OfFourPairsAllButTheLastAreAmongTheFirst(uint place, int which, uint expected) => Assert.Equal(expected, Advance(
        new Cond { Type = CONDTYPE.ACCUMULATIVE_RANK, Para = { 20, which } }, Match(PVPMODE.MELEE, camps: 4) with { Place = place }));

    [Fact]
    public void CustomAndDesertedMatchesCountForNothing()
    {
        var played = new Cond { Type = CONDTYPE.INDIVIDUAL_TEAMING_PVP, Para = { 20 } };
        Assert.Equal(6u, Advance(played, Match(PVPMODE.CUSTOM)));
        Assert.Equal(6u, Advance(played, Match(PVPMODE.VEXMOOR) with { IsDeserted = true }));
    }

    [Fact]
    public void EachConditionOfTheTablesIsMovedBySomeDeed()
    {
        Tables tables = Server.Get<Tables>();
        Conditions conditions = Server.Get<Conditions>();
        // All pieces of the tables are bought, so that a condition on a certain kind of piece
        // finds one.
        MatchFigures figures = Figures with { Bought = [.. tables.Get<ChessInfo>().Datas.Select(piece => piece.Id)] };
        Cond[] used = [.. tables.All.SelectMany(ConditionsOf).Where(condition => condition.Type != CONDTYPE.CONDTYPE_NULL)];
        // Without this check an empty collection would let the test pass without testing anything.
        Assert.NotEmpty(used);

        // ToArray runs the lazy query inside Read, while the player is at hand.
        string[] idle = Server.Read(Server.Join(level: 9).Id, player => used
            .Where(condition => !DeedsFor(condition).Any(deed => conditions.Advance(player, condition, progress: 0, deed) > 0))
            .Select(condition => condition.ToString()).Distinct().ToArray());

        Assert.True(idle is [], $"No deed moves these. Give Conditions a case for each, and the deeds of this test what it counts: {string.Join(", ", idle)}");

        IEnumerable<Deed> DeedsFor(Cond condition) =>
        [
            .. Enum.GetValues<PVPMODE>().Select(mode => Match(mode) with { Place = 1, Figures = figures }),
            new DayVisited(), new PictureShared(), new WheelTurned(1), new ScreenVisited((uint)condition.Para.ElementAtOrDefault(1)),
            new TasksFinished(CONDTYPE.ACCUMULATIVE_NEW_PLAYER_TASK, 1),
            new TasksFinished(CONDTYPE.COMPLETE_CURRENT_WEEK_CHALLENGE, 1),
            new TasksFinished(CONDTYPE.COMPLETE_SEASON_CHALLENGE, 1),
        ];
    }

    /// <summary>
    /// Walks through a message and its parts by reflection and stops at each Cond. Map fields are
    /// skipped. A part that is not set is null, matches neither pattern and gives nothing.
    /// </summary>
    private static IEnumerable<Cond> ConditionsOf(IMessage message) => message is Cond condition
        ? [condition]
        : message.Descriptor.Fields.InDeclarationOrder()
            .Where(field => field.FieldType == FieldType.Message && !field.IsMap)
            .Select(field => field.Accessor.GetValue(message))
            .SelectMany(value => value is IList list ? list.OfType<IMessage>() : value is IMessage part ? [part] : [])
            .SelectMany(ConditionsOf);

    /// <summary>
    /// Only the number of camps matters in the standings, so they stay empty. The seat is alone in
    /// its match, which is why a condition on team play is not moved.
    /// </summary>
    private static MatchSettled Match(PVPMODE mode, int camps = 8)
    {
        var seat = new PvpPlayerData { Camp = 1 };
        var standings = new CSDTPvpCampResult { Camp = { Enumerable.Range(0, camps).Select(_ => new CSDTCampData()) } };
        return new MatchSettled(new RelayMatch(1, mode, [seat]), seat, Place: 4, standings, Figures);
    }

    private uint Advance(Cond condition, Deed deed)
    {
        Conditions conditions = Server.Get<Conditions>();
        return Server.Read(Server.Join(level: 9).Id, player => conditions.Advance(player, condition, progress: 6, deed));
    }
}
