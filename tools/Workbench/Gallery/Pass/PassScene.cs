/*
 * Gives the pass scenes their data by passing a made-up login record to the pass manager. ShowPass
 * fills the manager first and then opens the panel at a tab, so the panel has data to show; scenes
 * that want a popup without the panel call FillPass alone.
 */
namespace Vexmoor.Workbench;

/// <summary>A gallery scene in which the made-up player is in week 6 of the first pass, at level 17.</summary>
public abstract class PassScene : HallScene
{
    protected static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    protected static void ShowPass(EBattlePassportType tab = EBattlePassportType.Award, PASSPORTTYPE type = PASSPORTTYPE.PASSPORT_FREE)
    {
        FillPass(type);
        UIHallBattlePassport.OpenUI((uint)tab);
    }

    /// <summary>
    /// The type changes more than the label. LevelAwards lists levels 1 to 15 of the 17 reached for
    /// both, but LevelChargeAwards is empty for PASSPORT_FREE and otherwise lists 1 to 14, and task
    /// 1153 is marked as taken only when the type is not free.
    /// </summary>
    protected static void FillPass(PASSPORTTYPE type = PASSPORTTYPE.PASSPORT_FREE) => Pass.InitByLogin(new CSDTPassport
    {
        Period = 1,
        Type = type,
        Level = 17,
        Star = 72,
        WeekIndex = 6,
        WeekBattleStar = 164,
        LevelAwards = { LevelsUpTo(15) },
        LevelChargeAwards = { LevelsUpTo(type == PASSPORTTYPE.PASSPORT_FREE ? 0 : 14) },
        DailyRefreshTasks = { Task(1001, 1, isTaken: true), Task(1002, 8), Task(1003, 4) },
        WeeklyRefreshTasks = { Task(1010, 1) },
        WeeklyFreeTasks = { Task(1151, 20, isTaken: true), Task(1152, 2, isTaken: true), Task(1161, 20), Task(1162, 1) },
        WeeklyChargeTasks = { Task(1153, 20, isTaken: type != PASSPORTTYPE.PASSPORT_FREE), Task(1163, 13) },
        SeasonTasks = { Task(1020, 2), Task(1021, 10, isTaken: true), Task(1022, 24), Task(1031, 19), Task(1032, 31), Task(1034, 8) },
        BuyData = { new CSDTExchangePassportGoodsData { Id = 2, Count = 1 } },
        BuyPassportActivity =
        {
            Sale(ACTIVITYTYPE.ACTIVITY_PASSPORT_TYPE_2, endsAt: Util.GetSvrUtcTime() + 90_061),
            Sale(ACTIVITYTYPE.ACTIVITY_PASSPORT_TYPE_3, endsAt: 0),
        },
    }, seasonStart: false);

    /// <summary>
    /// Counts from 1, so 3 gives 1, 2, 3 and 0 gives an empty list.
    /// </summary>
    private static IEnumerable<uint> LevelsUpTo(int level) => Enumerable.Range(1, level).Select(number => (uint)number);

    private static CSDTPassportTask Task(uint id, uint progress, bool isTaken = false) =>
        new() { Id = id, Progress = progress, GetAward = isTaken };

    private static CSDTBuyPassportActivity Sale(ACTIVITYTYPE type, long endsAt) =>
        new() { Type = type, GroupId = (uint)CHARGETYPE.CHARGE_PASSPORT, EndTime = endsAt };
}
