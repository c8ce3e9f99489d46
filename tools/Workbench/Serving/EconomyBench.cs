/*
 * Estimates what a new account earns in a season by feeding the results of simulated matches to a
 * test server. Run loads the battle records, gathers a pool of games from seeded matches and hands
 * the same pool to PlaySeason twice, without the pass and with it. A day there goes in a fixed
 * order: matches, the wheel, tasks of the first days, tasks and levels of the pass, then the
 * clock. The two claim dictionaries live through the whole season and feed both the daily rows and
 * the closing lists of hard tasks.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// Two new accounts, one of them with the Golden Pass, play three matches a day through a whole season and claim what they can.
/// Each match is what one of the bots did in a simulated one. They spend only on one turn of the wheel.
/// </summary>
public sealed class EconomyBench : IBench
{
    private const int SimulatedMatches = 12;
    private const int MatchesADay = 3;
    private const int SeasonDays = 90;
    private const uint FairWheel = 1;

    private static readonly int[] ReportedDays = [1, 7, 14, 30, 60, SeasonDays];
    private static readonly string[] Counted = ["candy", "donuts", "coins", "fair-ticket", "task-card"];

    public string Name => "economy";

    public string Summary => "what a new player earns in a season";

    public void Run()
    {
        BuiltRecords.Load();
        List<Game> games = [];
        for (int seed = 1; seed <= SimulatedMatches; seed++)
        {
            // The games are drawn out within the callback, while the match's context is at hand. A
            // match adds one game for each team in its result.
            MatchRun.Play(new MatchSettings(Players: 8, seed, Idle: false, Mode: 0), context => games.AddRange(GamesOf(context)));
        }

        Console.WriteLine($"A player's match: {games.Average(game => game.Line.Round):F0} rounds, "
            + $"{games.Average(game => game.Line.WinRound):F0} of them won, "
            + $"{games.Average(game => game.Rounds.List.Sum(round => round.BuyChessList.Values.Sum(count => count))):F0} pieces bought.");
        PlaySeason(games, isGolden: false);
        PlaySeason(games, isGolden: true);
    }

    /// <summary>
    /// Rank counts from zero, so the winner's 0 becomes place 1. The same rank indexes
    /// RankedTeamList, which pairs the result line with the round statistics of the same team. The
    /// first player stands for the team.
    /// </summary>
    private static IEnumerable<Game> GamesOf(BattleContext context) => context.CollectResultData().TeamResult.Select(camp => new Game(
        camp.Rank + 1, camp.PlayerStat[0], context.PlayerMgr.RankedTeamList[(int)camp.Rank].PlayerList[0].Stat.ToCsRoundStat()));

    private static void PlaySeason(List<Game> games, bool isGolden)
    {
        var firstNoon = new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);
        using var server = new TestServer(new TestServerOptions { Start = firstNoon });
        ScriptedPlayer player = server.Join("Ann");
        // The fixed seed and the single draw for each match give both seasons the same sequence of
        // games, so the pass is what sets them apart.
        var dice = new Random(1);
        // Maps a task's id to the day of its claim, while passClaims maps one to the number of
        // claims, as some pass tasks come again.
        Dictionary<uint, int> firstDaysClaimed = [];
        Dictionary<uint, int> passClaims = [];
        List<string[]> rows = [["day", "level", "rating", "pass level", "first days", .. Counted, "chests", "things"]];
        // Zero means that the top was not reached, which works because days count from 1.
        int topDay = 0;
        bool hasTurned = false;
        if (isGolden)
        {
            server.Give(player.Id, "golden-pass");
        }

        for (int day = 1; day <= SeasonDays; day++)
        {
            for (int match = 0; match < MatchesADay; match++)
            {
                Play(server, player, games[dice.Next(games.Count)]);
            }

            // Asked once a day until it succeeds; from then on the short circuit keeps the wheel
            // from being turned again.
            hasTurned = hasTurned || Succeeds(player, new CSReqEggLottery { EggId = FairWheel, Count = 1 });
            ClaimFirstDays(server, player, day, firstDaysClaimed);
            uint level = ClaimPass(server, player, passClaims);
            // Keeps the first day on which the level equals the number of level records: with 50
            // records, reaching 50 on day 61 stores 61, and later days leave it alone.
            topDay = topDay == 0 && level == server.Tables.Get<PassportLevelInfo>().Datas.Count ? day : topDay;
            if (ReportedDays.Contains(day))
            {
                rows.Add(server.Read(player.Id, account => RowOf(server, account, day, firstDaysClaimed.Count)));
            }

            player.Hall.Notices.Clear();
            if (day < SeasonDays)
            {
                // Moves to noon of the next day by the difference from the server's present time,
                // so time that passed during play does not add up. After the last day the clock
                // stays, and the season's award is asked for on that day.
                server.MoveClock(firstNoon.AddDays(day) - server.Calendar.Now);
            }
        }

        Console.WriteLine(isGolden ? "\nWith the Golden Pass" : "\nWithout the Golden Pass");
        Table.Print(rows);
        Console.WriteLine(topDay == 0 ? "The top of the pass was not reached." : $"The top of the pass was reached on day {topDay}.");
        PrintHardTasks(server, isGolden, firstDaysClaimed, passClaims);
        Console.WriteLine($"The season's challenge: {player.Try(new CSReqGetSeasonAward())}.");
    }

    /// <summary>
    /// The level is read anew before each match, so the account changes to ranked play with the
    /// first match after it has reached that mode's Lvl.
    /// </summary>
    private static void Play(TestServer server, ScriptedPlayer player, Game game)
    {
        bool mayPlayRanked = server.Read(player.Id, account => account.Account.Level) >= server.Tables.ModeOf(PVPMODE.VEXMOOR_RANK)!.Lvl;
        player.Do(new CSReqPvp { Mode = mayPlayRanked ? PVPMODE.VEXMOOR_RANK : PVPMODE.VEXMOOR });
        player.EnterMatch();
        player.EndMatch(game.Place, game.Rounds.List, (int)game.Line.ChessPlayerLvl);
        player.Battle!.HangUp();
    }

    // Twice, as the stage rewards count the other tasks.
    private static void ClaimFirstDays(TestServer server, ScriptedPlayer player, int day, Dictionary<uint, int> claimedOn)
    {
        IList<ActivityData> tasks = server.Tables.Get<ActivityInfo>().Datas;
        // The filter runs lazily, as the loop reaches each task, so one that was claimed in the
        // first pass is skipped in the second. A task that was refused at first is tried again
        // after the others.
        foreach (ActivityData task in tasks.Concat(tasks).Where(task => !claimedOn.ContainsKey(task.Id)))
        {
            if (Succeeds(player, new CSReqGetActivityAward { GroupId = task.GroupId, Id = task.Id }))
            {
                claimedOn[task.Id] = day;
            }
        }
    }

    private static uint ClaimPass(TestServer server, ScriptedPlayer player, Dictionary<uint, int> claims)
    {
        // The filter itself sends the claims, so the body runs only for those that succeeded.
        // Tasks claimed before are tried again each day, which is how repeated ones are counted.
        foreach (PassportTaskData task in TasksOf(server).Where(task => Succeeds(player, new CSReqGetPassportTaskAward { Id = task.Id })))
        {
            claims[task.Id] = claims.GetValueOrDefault(task.Id) + 1;
        }

        // Read after the task claims, so that the level includes what they have just brought.
        SeasonPass pass = server.Read(player.Id, account => account.Get<SeasonPass>());
        PASSPORTLEVALAWARD tracks = pass.IsGolden() ? PASSPORTLEVALAWARD.LEVELAWARD_ALL : PASSPORTLEVALAWARD.LEVELAWARD_FREE;
        // Levels are taken in order without gaps, so the count of free awards taken tells where to
        // go on: with 4 taken at level 6, levels 5 and 6 are claimed.
        for (uint level = (uint)pass.FreeTaken.Count + 1; level <= pass.Level; level++)
        {
            player.Do(new CSReqGetPassportLevelAward { Level = level, GetType = tracks });
        }

        return pass.Level;
    }

    /// <summary>
    /// The cells must keep the order of the header in PlaySeason. Chests are added up by their
    /// counts, while things are counted by entry, as they cannot multiply.
    /// </summary>
    private static string[] RowOf(TestServer server, Player account, int day, int firstDays)
    {
        List<CSDTItem> items = account.Inventory.Items;
        return
        [
            $"{day}", $"{account.Account.Level}", $"{account.Account.Rating}", $"{account.Get<SeasonPass>().Level}", $"{firstDays}",
            .. Counted.Select(item => $"{account.Inventory.CountOf(server.ItemId(item))}"),
            $"{items.Where(item => server.Tables.TypeOf(item.Id) == ITEMTYPE.RAND_CHEST).Sum(item => item.Count)}",
            $"{items.Count(item => !server.Tables.Item(item.Id)!.CanMultiply)}",
        ];
    }

    private static void PrintHardTasks(TestServer server, bool isGolden, Dictionary<uint, int> firstDays, Dictionary<uint, int> claims)
    {
        IList<ActivityData> tasks = server.Tables.Get<ActivityInfo>().Datas;
        Print("Tasks of the first days never done", tasks.Where(task => !firstDays.ContainsKey(task.Id)).Select(task => $"{task.Id}"));
        // An unclaimed task yields day 0 and so never passes for late; one of day 3 that was
        // claimed on day 5 is listed. Tasks whose Day is 0 have no day to miss.
        Print("Done after their day", tasks.Where(task => task.Day > 0 && firstDays.GetValueOrDefault(task.Id) > task.Day)
            .Select(task => $"{task.Id} on day {firstDays[task.Id]}"));
        // Without the pass, tasks with IsCharge are left out instead of being reported as never
        // done.
        Print("Tasks of the pass never done", TasksOf(server).Where(task => !claims.ContainsKey(task.Id) && (isGolden || !task.IsCharge))
            .Select(task => $"{task.Id}"));
        Print("Times done, of those that come again", TasksOf(server)
            .Where(task => task.Type is PASSPORTTASKTYPE.DAILY_REFRESH or PASSPORTTASKTYPE.WEEKLY_REFRESH)
            .Select(task => $"{task.Id} x{claims.GetValueOrDefault(task.Id)}"));

        static void Print(string title, IEnumerable<string> entries) =>
            Console.WriteLine($"{title}: {string.Join(", ", entries.DefaultIfEmpty("none"))}.");
    }

    private static IEnumerable<PassportTaskData> TasksOf(TestServer server) =>
        server.Tables.Get<PassportTaskInfo>().Datas.Where(task => task.Season == 1);

    private static bool Succeeds(ScriptedPlayer player, Google.Protobuf.IMessage request) => player.Try(request) == RESULT.SUCCESS;

    private sealed record Game(uint Place, CSDTPvpPlayerStat Line, CSDTRound Rounds);
}
