/*
 * Plays matches between bots, collects the last board of every player, and lets each line-up of
 * the book fight the boards of its own size. The line-ups are read first, in an application and
 * services that are shut down again before the matches start. Each row of the table counts one
 * line-up's wins, draws and losses.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// The book's line-ups against the last boards of bots that had as many pieces. A line-up gets the same stars as its enemy, the most for
/// its cheapest pieces, and neither side has equipment.
/// </summary>
public sealed class LineUpBench : IBench
{
    private const int Matches = 24;

    public string Name => "line-ups";

    public string Summary => "how often the book's line-ups beat the boards of bots";

    public void Run()
    {
        List<GenreData> combinations = ReadCombinations();
        BuiltRecords.Load();
        List<uint[]> boards = [];
        // The seeds are fixed at 1 to 24, so every run asks for the same matches.
        for (int seed = 1; seed <= Matches; seed++)
        {
            MatchRun.Play(new MatchSettings(8, seed, false, 0), match => boards.AddRange(match.PlayerMgr.PlayerList.Select(LastBoard)));
        }

        Table.Print([["line-up", "wins", "draws", "losses"], .. combinations.Select(combination => Measure(combination, boards))]);
    }

    /// <summary>
    /// Rounds without pieces are passed over; a player who had none in any round would make Last
    /// throw.
    /// </summary>
    private static uint[] LastBoard(BattlePlayer player) =>
        [.. player.Stat.RoundStats.Last(round => round.SelfContest.Count > 0).SelfContest.Select(piece => piece.ChessId)];

    private static List<GenreData> ReadCombinations()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        try
        {
            GameServices.Start();
            CfgDataMgr.Instance.GetLineUpDatas(out List<LineUpData> lineUps);
            return [.. lineUps.SelectMany(lineUp =>
                CfgDataMgr.Instance.GetGenreInfoById(lineUp.RaceId, out IReadOnlyList<GenreData>? found) ? found : [])];
        }
        finally
        {
            GameServices.Stop();
        }
    }

    private static string[] Measure(GenreData combination, List<uint[]> boards)
    {
        // Cheapest first, to be paired below with the enemy's stars from most to fewest. Qualities
        // 1, 2, 3 against enemy stars 1, 3, 2 receive 3, 2, 1.
        List<ChessmanCardRes> own = [.. PieceRow.Parse(combination.ChessList).OrderBy(piece => piece.Quality)];
        List<WINTYPE> results = [];
        // A line-up that finds no board of its size gets a row of zeros.
        foreach (uint[] board in boards.Where(board => board.Length == own.Count))
        {
            List<ChessmanCardRes> enemy = [.. board.Select(id => ChessmanCardResManager.Instance.GetResByEntityId(id)!)];
            IEnumerable<uint> stars = enemy.Select(piece => piece.CardLvl).ToList();
            // The seed is the number of the fight, starting at 1 for each line-up, so a change in
            // one line-up does not shift the seeds of another.
            using var fight = new Skirmish(Field(own, stars.OrderDescending()), Field(enemy, stars), (ulong)results.Count + 1);
            results.Add(fight.Run().Result);
        }

        WINTYPE[] columns = [WINTYPE.WINTYPE_WIN, WINTYPE.WINTYPE_DRAW, WINTYPE.WINTYPE_FAIL];
        return [combination.Name, .. columns.Select(column => $"{results.Count(result => result == column)}")];
    }

    /// <summary>
    /// Writes each piece as name:star, joined by commas, for LineUp.Parse. Zip would silently drop
    /// pieces without a star, so both sequences must be equally long.
    /// </summary>
    private static List<ChessmanCardData> Field(List<ChessmanCardRes> pieces, IEnumerable<uint> stars) =>
        LineUp.Parse(string.Join(',', pieces.Zip(stars, (piece, star) => $"{piece.EntityRes.Name}:{star}")));
}
