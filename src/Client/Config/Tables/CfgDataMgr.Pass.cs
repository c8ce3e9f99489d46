/*
 * Answers questions about the season pass from five tables, each behind a holder of its own.
 * Single rows are found by id, type or level and may be null; the list methods copy matching rows
 * into a new list, which is empty when nothing matches. Only levels and awards are sorted, while
 * the other lists keep the order the holder gives.
 */
namespace Vexmoor.Client;

// The season pass: offers, levels, awards, tasks and shop.
public sealed partial class CfgDataMgr
{
    private static readonly PbResListHolder<PassportInfo, PassportData> PassOffers = new(Folder + "passportinfo", table => table.Datas);
    private static readonly PbResListHolder<PassportLevelInfo, PassportLevelData> PassLevels =
        new(Folder + "passportlevelinfo", table => table.Datas);
    private static readonly PbResListHolder<PassportLevelAwardInfo, PassportLevelAwardData> PassAwards =
        new(Folder + "passportlvlawardinfo", table => table.Datas);
    private static readonly PbResListHolder<PassportTaskInfo, PassportTaskData> PassTasks =
        new(Folder + "passporttaskinfo", table => table.Datas);
    private static readonly PbResListHolder<PassportShopInfo, PassportShopData> PassShop =
        new(Folder + "passportshopinfo", table => table.Datas);

    public PassportData? GetBattlePassportDataByType(PASSPORTTYPE type) => PassOffers.First(static row => row.Type, type);

    public PassportData? GetBattlePassportDataByID(uint id) => PassOffers.First(static row => row.Id, id);

    public List<PassportData> GetBattlePassportList() => [.. PassOffers.Datas];

    /// <summary>
    /// Null for a level without a row; unlike GetAccountLevelData, it does not fall back to the
    /// highest level.
    /// </summary>
    public PassportLevelData? GetBattlePassportLvData(uint lv) => PassLevels.First(static row => row.Level, lv);

    /// <summary>Lowest level first.</summary>
    public List<PassportLevelData> GetAllBattlePassportLvData() => [.. PassLevels.Datas.OrderBy(row => row.Level)];

    /// <summary>The awards of one period, lowest level first.</summary>
    public List<PassportLevelAwardData> GetBattlePassportAwardData(uint period) =>
        [.. PassAwards.All(static row => row.Season, period).OrderBy(row => row.Level)];

    /// <summary>
    /// Task 0 means no task, so it gives null without a look-up.
    /// </summary>
    public PassportTaskData? GetBattlePassportTaskDataById(uint taskId) =>
        taskId == 0 ? null : PassTasks.First(static row => row.Id, taskId);

    public List<PassportTaskData> GetAllBattlePassportTaskData() => [.. PassTasks.Datas];

    /// <summary>
    /// Both numbers are compared as long, so a season of -1 stays -1 and does not wrap round to
    /// 4294967295.
    /// </summary>
    public List<PassportTaskData> GetPassportTaskDataBySeason(int season) => [.. PassTasks.All(static row => (long)row.Season, season)];

    /// <summary>
    /// Filters by type alone, so tasks of different seasons can stand side by side in the result.
    /// </summary>
    public List<PassportTaskData> GetBattlePassportTaskListByType(PASSPORTTASKTYPE type) =>
        [.. PassTasks.All(static row => row.Type, type)];

    public List<PassportShopData> GetBattlePassportShopDatas() => [.. PassShop.Datas];
}
