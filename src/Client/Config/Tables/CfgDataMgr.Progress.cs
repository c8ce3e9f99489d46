namespace Vexmoor.Client;

// Account levels, seasons, events and the wording of their tasks.
public sealed partial class CfgDataMgr
{
    public const uint NewPlayerGroup = 1;

    private static readonly PbResDictHolder<AccountLevelInfo, uint, LevelData> Levels =
        new(Folder + "accountlevelinfo", table => table.Datas, row => row.Level);
    private static readonly PbResDictHolder<CondParaphraseInfo, int, CondParaphraseData> Phrases =
        new(Folder + "condparaphraseinfo", table => table.Datas, row => row.Cond);
    private static readonly PbResListHolder<SeasonInfo, SeasonData> Seasons = new(Folder + "seasoninfo", table => table.Datas);
    private static readonly PbResListHolder<RankSeasonEvalInfo, RankSeasonEvalData> SeasonEvals =
        new(Folder + "rankseasoneval", table => table.Datas);
    private static readonly PbResListHolder<ActivityGroupInfo, ActivityGroupData> Events =
        new(Folder + "activitygroupinfo", table => table.Datas);
    private static readonly PbResHolder<ActivityInfo> EventTasks = new(Folder + "activityinfo");

    public uint MaxAccountLv => Math.Max(1, Levels.Index(static table => table.Datas.MaxBy(row => row.Level) ?? new()).Level);

    public int GetSeasonCount => Seasons.Datas.Count;

    /// <summary>The tasks of a new player's days 1 to 8 and, under day 0, the stage rewards; in file order.</summary>
    public IReadOnlyDictionary<uint, ActivityData[]> NewPlayerTaskDict => EventTasks.Index(static table =>
        table.Datas.Where(row => row.GroupId == NewPlayerGroup).GroupBy(row => row.Day).ToDictionary(day => day.Key, day => day.ToArray()));

    /// <summary>A level without a row has the highest level's.</summary>
    public LevelData? GetAccountLevelData(uint lv) => Levels.GetData(lv) ?? Levels.GetData(MaxAccountLv);

    /// <summary>Where a player stood before gaining <paramref name="chgExp"/>.</summary>
    public void GetAccountStartData(uint endLv, uint endExp, uint chgExp, out uint startLv, out uint startExp)
    {
        long exp = endLv == 0 ? endExp : (long)endExp - chgExp;
        for (startLv = endLv; exp < 0 && startLv > 1 && GetAccountLevelData(startLv - 1) is { } below; startLv--)
        {
            exp += below.NeedExp;
        }

        (startLv, startExp) = exp < 0 ? (1, 0) : (startLv, (uint)exp);
    }

    /// <summary>An empty row, never null, for an unknown season.</summary>
    public SeasonData GetSeasonInfoByID(uint id) => FindSeason(id) ?? new SeasonData();

    /// <summary>A season's days as "2026.1.1-2026.3.31" in local time; empty for an unknown season.</summary>
    /// <param name="refreshSeconds">How long after midnight UTC the server's day begins.</param>
    public string GetSeasonTimeDate(uint id, long refreshSeconds) =>
        FindSeason(id) is { } season ? DateRange(season.BeginDate, season.EndDate, refreshSeconds) : "";

    /// <inheritdoc cref="GetSeasonTimeDate"/>
    public string GetBattlePassportTimeDate(uint id, long refreshSeconds) =>
        FindSeason(id) is { } season ? DateRange(season.PassportBeginDate, season.PassportEndDate, refreshSeconds) : "";

    public bool GetRankSeasonEvalDataBySeason(uint season, out List<RankSeasonEvalData> listDatas) =>
        (listDatas = [.. SeasonEvals.All(static row => row.Season, season)]).Count > 0;

    public List<ActivityGroupData> GetActivityGroupDatasByType(ACTIVITYTYPE type) => [.. Events.All(static row => row.Type, type)];

    public CondParaphraseData? GetCondTypeParaphrase(int condType) => Phrases.GetData(condType);

    public CondParaphraseData? GetCondTypeParaphrase(CONDTYPE condType) => Phrases.GetData((int)condType);

    private static SeasonData? FindSeason(uint id) => Seasons.First(static row => row.Id, id);

    private static string DateRange(string firstDay, string lastDay, long refreshSeconds)
    {
        DateTime begin = Utility.ToDateByDay(firstDay).AddSeconds(refreshSeconds);
        DateTime end = Utility.ToDateByDayAddOneDay(lastDay).AddSeconds(refreshSeconds).AddDays(-1);
        return $"{begin.Year}.{begin.Month}.{begin.Day}-{end.Year}.{end.Month}.{end.Day}";
    }
}
