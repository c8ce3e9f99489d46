namespace Vexmoor.Server;

internal static class ProgressTables
{
    /// <summary>Null for a place that brings nothing.</summary>
    public static EvalData? PrizeOf(this Tables tables, PVPMODE mode, uint place) =>
        tables.Get<EvalInfo>().Datas.FirstOrDefault(row => row.Mode == mode && row.Rank == place);

    /// <summary>Before cards and the week's limit.</summary>
    public static uint CandyOf(this Tables tables, PVPMODE mode, uint place, uint roundsWon) =>
        tables.PrizeOf(mode, place) is { } prize ? Math.Min(prize.MinMoney + roundsWon, prize.MaxMoney) : 0;

    /// <summary>The upper half of the places wins rating and the lower half loses it, most at either end.</summary>
    public static int RatingChangeOf(this Tables tables, uint rating, uint place, int camps)
    {
        uint cup = tables.CupOf(rating).Cup;
        MmrChangeData stakes = tables.Get<MmrChangeInfo>().Datas.Last(row => row.Cup <= cup);
        int standing = camps + 1 - 2 * (int)place;
        return (int)(standing > 0 ? stakes.AddCoefficient : stakes.DecCoefficient) * standing / Math.Max(1, camps - 1);
    }

    /// <summary>Before cards and the week's limit.</summary>
    public static uint ExperienceOf(this Tables tables, uint rounds, uint campsBeaten) => Math.Clamp(
        rounds * tables.Global.AccountLevelMainParameter + campsBeaten * tables.Global.AccountLevelReviseParameter1,
        tables.Common.RoundExpLowerLimit, tables.Common.RoundExpUpperLimit);

    public static LevelData? LevelOf(this Tables tables, uint level) =>
        tables.Get<AccountLevelInfo>().Datas.FirstOrDefault(row => row.Level == level);

    public static SeasonData? SeasonOf(this Tables tables, uint id) => tables.Get<SeasonInfo>().Datas.FirstOrDefault(row => row.Id == id);

    public static IList<Award> SeasonEndAwardsOf(this Tables tables, uint season, uint cup) =>
        tables.Get<RankSeasonEvalInfo>().Datas.LastOrDefault(row => row.Season == season && row.Cup <= cup)?.EvalAwards ?? [];
}
