/*
 * Checks whatever a player moves through in order: levels, ranks, seasons, weekly games and the
 * first days, and also that modes and line-ups are complete. Run calls one method per subject, and
 * none depends on the result of another. Many rules compare a row with its neighbour, so the order
 * of rows in the tables matters. Texts that lie outside the tables are looked up through
 * OutsideNames.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>Levels, ranks, seasons, modes, a new player's days and the book's line-ups.</summary>
internal sealed class ProgressChecks(TableSet tables, OutsideNames outside)
{
    /// <summary>
    /// The last day that needs tasks, itself included. With day 0, which holds the stages,
    /// CheckNewPlayerTasks asks for nine days.
    /// </summary>
    private const uint NewPlayerDays = 8;

    public void Run()
    {
        CheckLadders();
        CheckSeasons();
        CheckModes();
        CheckNewPlayerTasks();
        CheckLineUps();
    }

    private void CheckLadders()
    {
        AccountLevelInfo levels = tables.Get<AccountLevelInfo>();
        CupInfo cups = tables.Get<CupInfo>();
        SetNameInfo renames = tables.Get<SetNameInfo>();
        tables.RequireCounted(renames, renames.Datas, row => row.Count, "Count");
        tables.RequireCounted(levels, levels.Datas, row => row.Level, "Level");
        // LevelMax repeats the number of rows, so adding or removing a level means changing both.
        tables.Require(tables.Get<CommonInfo>().LevelMax == levels.Datas.Count, tables.Get<CommonInfo>(),
            "LevelMax differs from accountlevelinfo.");
        foreach (LevelData level in levels.Datas)
        {
            tables.Require(level.NeedExp > 0, level, "NeedExp must be above 0, in the last level too.");
        }

        tables.RequireCounted(cups, cups.Datas, row => row.Cup, "Cup");
        foreach ((int place, CupData cup) in cups.Datas.Index())
        {
            // The first rank has no predecessor, and testing place first also keeps the index from
            // becoming -1. The rise is strict: scores of 0, 100, 100 fail at the third rank.
            tables.Require(place == 0 ? cup.Score == 0 : cup.Score > cups.Datas[place - 1].Score, cup,
                "Score begins at 0 and rises with each rank.");
        }

        foreach (CupData cup in cups.Datas)
        {
            tables.Require(cup is { Name: not "", Icon: not "", Icon2: not "" }, cup, "A rank needs Name, Icon and Icon2.");
        }
    }

    private void CheckSeasons()
    {
        SeasonInfo seasons = tables.Get<SeasonInfo>();
        ILookup<uint, RankSeasonEvalData> evaluations = tables.Get<RankSeasonEvalInfo>().Datas.ToLookup(row => row.Season);
        tables.RequireCounted(seasons, seasons.Datas, row => row.Id, "Id");
        foreach (SeasonData season in seasons.Datas)
        {
            // Written in the order in which they must fall, then compared with a sorted copy.
            // Equal days pass, so a pass may begin and end with its season. An empty text sorts
            // before any date, so testing the first for emptiness covers the others.
            string[] days = [season.BeginDate, season.PassportBeginDate, season.PassportEndDate, season.EndDate];
            tables.Require(days[0] != "" && days.SequenceEqual(days.Order(StringComparer.Ordinal)), season,
                "A season begins before it ends, and its pass lies within it.");
            tables.Require(season.Awards.Count > 0 && evaluations.Contains(season.Id), season,
                "A season needs Awards, and rows in rankseasoneval.");
        }

        // Pairs each season with the next row; a single season makes no pair and passes.
        foreach ((SeasonData before, SeasonData season) in seasons.Datas.Zip(seasons.Datas.Skip(1)))
        {
            // An end on the 31st and a beginning on the 1st give 1. A shared day gives 0 and a
            // free day between gives 2, and both fail. Null means that one of the texts is no day,
            // which is not judged here.
            tables.Require(TableDates.DaysFrom(before.EndDate, season.BeginDate) is 1 or null, season,
                "A season begins on the day after the one before it, so that one is always running.");
        }

        foreach (RankSeasonEvalData evaluation in evaluations.SelectMany(rows => rows))
        {
            tables.Require(evaluation.Desc.Count == 2, evaluation, "Desc needs two keys: a title and a comment.");
        }
    }

    private void CheckModes()
    {
        (ModeInfo? modes, MeleeInfo? weeks) = (tables.Get<ModeInfo>(), tables.Get<MeleeInfo>());
        // Runs up to MODE_MAX without including it, so a mode added before MODE_MAX needs a row at
        // once.
        for (PVPMODE mode = 0; mode < PVPMODE.MODE_MAX; mode++)
        {
            tables.Require(modes.Datas.Count(row => row.Mode == mode) == 1, modes, $"{mode} needs exactly one row.");
        }

        foreach (ModeData mode in modes.Datas)
        {
            tables.Require(mode.CampPlayerCount > 0, mode, "CampPlayerCount must be above 0.");
            tables.Require(mode is not { Mode: PVPMODE.NEW_PLAYER, ChangeMmr: true }, mode,
                "The mode that all can fall back on changes no rating.");
        }

        tables.RequireCounted(weeks, weeks.Datas, row => row.Week, "Week");
        foreach (MeleeData week in weeks.Datas)
        {
            tables.Require(week is { Awards.Count: > 0, CampPlayerCount: > 0 }, week, "A weekly game needs Awards and CampPlayerCount.");
            // The key is built from Rule and looked for among the outside texts, so a new Rule
            // needs its title there and not in languageinfo.
            tables.Require(outside.Texts.Contains($"MeleeTaskRule_{week.Rule}_Title"), week,
                $"The text MeleeTaskRule_{week.Rule}_Title is missing.");
        }
    }

    private void CheckNewPlayerTasks()
    {
        ActivityInfo table = tables.Get<ActivityInfo>();
        // The key is the pair, so two events may use the same task Id.
        tables.RequireUnique(table.Datas, task => (task.GroupId, task.Id), "Id");
        foreach (ActivityData task in table.Datas)
        {
            tables.Require(tables.Get<ActivityGroupInfo>().Datas.Any(group => group.Id == task.GroupId), task,
                $"There is no event {task.GroupId}.");
            tables.Require(task.Awards.Count > 0, task, "A task needs Awards.");
        }

        // From here on only the new player's event counts, grouped by day. Day 0 does not hold
        // daily tasks but the stages that reward finishing them.
        ILookup<uint, ActivityData> days = table.Datas.Where(task => task.GroupId == CfgDataMgr.NewPlayerGroup).ToLookup(task => task.Day);
        for (uint day = 0; day <= NewPlayerDays; day++)
        {
            tables.Require(days.Contains(day), table, $"A new player's day {day} needs tasks.");
        }

        int reached = 0;
        // The stages of day 0 are left out of the sum, since they are what the tasks count
        // towards.
        int tasks = days.Where(day => day.Key > 0).Sum(day => day.Count());
        foreach (ActivityData stage in days[0])
        {
            // A stage without a Cond or a Para gets the target 0, which fails even for the first
            // stage, as reached starts at 0. With 20 tasks the targets 5, 10, 20 pass; 5, 5 and 25
            // do not.
            int target = stage.Cond?.Para.FirstOrDefault() ?? 0;
            tables.Require(target > reached && target <= tasks, stage, $"The targets of the stages rise, to {tasks} tasks at most.");
            reached = target;
        }
    }

    /// <summary>
    /// The two loops check both directions. RaceId must be unique among line-ups only, so several
    /// strategies may share one line-up.
    /// </summary>
    private void CheckLineUps()
    {
        IList<LineUpData> lineUps = tables.Get<LineUpInfo>().Datas;
        IList<GenreData> strategies = tables.Get<GenreInfo>().Datas;
        tables.RequireUnique(lineUps, row => row.RaceId, "RaceId");
        foreach (LineUpData lineUp in lineUps)
        {
            tables.Require(strategies.Any(strategy => strategy.RaceId == lineUp.RaceId), lineUp,
                "A line-up needs a strategy in genreinfo.");
        }

        foreach (GenreData strategy in strategies)
        {
            tables.Require(lineUps.Any(lineUp => lineUp.RaceId == strategy.RaceId), strategy, $"There is no line-up {strategy.RaceId}.");
        }
    }
}
