/*
 * Answers what holds for a given pass: its tasks, level awards, week and weekly star limit, and
 * the message that describes it to the game. Rows are looked up by the pass's own season and not
 * the calendar's, so PassSeasons can still settle a pass whose season is over. The lookups and the
 * ladder are built once, with the object. Nothing about players is kept here; AddStars writes to
 * the pass it is given.
 */
namespace Vexmoor.Server;

/// <summary>What the tables and the calendar say about a season's pass.</summary>
internal sealed class PassRules(Tables tables, Calendar calendar)
{
    /// <summary>
    /// A season without rows gives an empty sequence from a lookup, not an exception, so callers
    /// need no check.
    /// </summary>
    private readonly ILookup<uint, PassportTaskData> _tasks = tables.Get<PassportTaskInfo>().Datas.ToLookup(task => task.Season);
    private readonly ILookup<uint, PassportLevelAwardData> _awards = tables.Get<PassportLevelAwardInfo>().Datas.ToLookup(row => row.Season);

    public PassLadder Ladder { get; } = LadderOf(tables);

    /// <summary>
    /// Static, so that PassLevels can price levels from other tables. Sorting matters because only
    /// the star counts are kept, and their order is all that tells the levels apart.
    /// </summary>
    public static PassLadder LadderOf(Tables tables) =>
        new([.. tables.Get<PassportLevelInfo>().Datas.OrderBy(row => row.Level).Select(row => row.BattleStar)]);

    /// <summary>Refuses the request while no pass runs.</summary>
    public static SeasonPass RunningOf(Player player)
    {
        SeasonPass pass = player.Get<SeasonPass>();
        // Season 0 means that no pass runs.
        Refuse.If(pass.Season == 0, RESULT.OFF_SEASON);
        return pass;
    }

    public IEnumerable<PassportTaskData> TasksOf(SeasonPass pass) => _tasks[pass.Season];

    public IEnumerable<PassportLevelAwardData> AwardsOf(SeasonPass pass) => _awards[pass.Season];

    /// <summary>From 1; the first may be a short one, as weeks turn on Monday. 0 while no pass runs.</summary>
    public uint WeekOf(SeasonPass pass) => tables.SeasonOf(pass.Season) is { } season
        ? calendar.Week - calendar.WeekOf(Calendar.DayOf(season.PassportBeginDate)) + 1
        : 0;

    /// <summary>
    /// The first week has the base limit, and each later one adds the revise amount: with 100 and
    /// 20, week 3 allows 140. Season 0 is answered first, as its week is 0 and the unsigned 0 - 1
    /// would wrap.
    /// </summary>
    public uint WeekStarLimitOf(SeasonPass pass) =>
        pass.Season == 0 ? 0 : tables.Common.BattleStarWeekBaseLimit + tables.Common.BattleStarWeekReviseLimit * (WeekOf(pass) - 1);

    /// <summary>
    /// Climb gets the old level with the old and new stars together, and returns the level reached
    /// and the stars that remain. The sum is made as a long and cut to int.MaxValue, so it cannot
    /// wrap.
    /// </summary>
    public void AddStars(SeasonPass pass, uint stars) =>
        (pass.Level, pass.Stars) = Ladder.Climb(pass.Level, (uint)Math.Min((long)pass.Stars + stars, int.MaxValue));

    public bool IsStar(Award award) => tables.TypeOf(award.Id) == ITEMTYPE.BATTLE_STAR;

    /// <summary>
    /// Only weekly tasks are split into free and paid lists; the other kinds go by type alone.
    /// </summary>
    public CSDTPassport Describe(SeasonPass pass) => new()
    {
        Period = pass.Season,
        Type = pass.Type,
        Level = pass.Level,
        Star = pass.Stars,
        WeekIndex = WeekOf(pass),
        WeekBattleStar = pass.WeekStars,
        LevelAwards = { pass.FreeTaken },
        LevelChargeAwards = { pass.GoldenTaken },
        WeeklyFreeTasks = { Describe(pass, task => task is { Type: PASSPORTTASKTYPE.WEEKLY_TASK, IsCharge: false }) },
        WeeklyChargeTasks = { Describe(pass, task => task is { Type: PASSPORTTASKTYPE.WEEKLY_TASK, IsCharge: true }) },
        SeasonTasks = { Describe(pass, task => task.Type == PASSPORTTASKTYPE.SEASON_TASK) },
        DailyRefreshTasks = { Describe(pass, task => task.Type == PASSPORTTASKTYPE.DAILY_REFRESH) },
        WeeklyRefreshTasks = { Describe(pass, task => task.Type == PASSPORTTASKTYPE.WEEKLY_REFRESH) },
        BuyData = { pass.Bought.Select(goods => new CSDTExchangePassportGoodsData { Id = goods.Key, Count = goods.Value }) },
        BuyPassportActivity = { SalesForMoney(pass) },
    };

    /// <summary>
    /// A task without an entry in Progress is left out, which also keeps the indexer below from
    /// throwing. GetAward says that the award has been taken, not that it is ready.
    /// </summary>
    private IEnumerable<CSDTPassportTask> Describe(SeasonPass pass, Func<PassportTaskData, bool> belongs) =>
        TasksOf(pass).Where(task => belongs(task) && pass.Progress.ContainsKey(task.Id)).Select(task =>
            new CSDTPassportTask { Id = task.Id, Progress = pass.Progress[task.Id], GetAward = pass.TasksTaken.Contains(task.Id) });

    // A sale that outlasts the season has no end worth counting down to.
    private IEnumerable<CSDTBuyPassportActivity> SalesForMoney(SeasonPass pass) => tables.SeasonOf(pass.Season) is not { } season
        ? []
        : tables.Get<ActivityGroupInfo>().Datas
            .Where(sale => sale is { Open: true, Type: ACTIVITYTYPE.ACTIVITY_PASSPORT_TYPE_2 or ACTIVITYTYPE.ACTIVITY_PASSPORT_TYPE_3 })
            .Where(sale => Calendar.SecondsOf(sale.EndTime) > calendar.Seconds)
            .Select(sale => new CSDTBuyPassportActivity
            {
                GroupId = (uint)CHARGETYPE.CHARGE_PASSPORT,
                Type = sale.Type,
                Open = true,
                BeginTime = Calendar.SecondsOf(sale.BeginTime),
                EndTime = Calendar.DayOf(sale.EndTime) > Calendar.DayOf(season.PassportEndDate) ? 0 : Calendar.SecondsOf(sale.EndTime),
            });
}
