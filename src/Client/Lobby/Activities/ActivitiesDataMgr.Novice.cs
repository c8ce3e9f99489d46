/*
 * Keeps the tasks of a new player's calendar and works out which day it is. MakeTasks builds the
 * tasks from the config tables, then UpdateTasks lays the server's start time and task states over
 * them; progress notices and claimed awards change single tasks later. Days are counted from the
 * daily refresh, not from midnight, and the queries read the same lists in _days.
 */
namespace Vexmoor.Client;

// A new player's calendar. Day 0 holds the stage rewards; moments are seconds since 1970.
public sealed partial class ActivitiesDataMgr
{
    public const int NOVICE_ACTIVITY_DURATION = 14;
    public const int NOVICE_ACTIVITY_DAYS = 8;
    public const long DAY_SECONDS = TimeSpan.SecondsPerDay;

    private readonly Dictionary<uint, List<TaskInfo>> _days = [];

    public long NoviceStartTimeStamp { get; private set; }

    /// <summary>The daily refresh on the date of the start.</summary>
    public long BeginDateRefreshTimeStamp =>
        NoviceStartTimeStamp - NoviceStartTimeStamp % DAY_SECONDS + SelfPlayerInfo.Instance.PlayerInfo.ServerRefreshTime;

    /// <summary>The first daily refresh at or after the start, which ends day 1.</summary>
    public long NoviceStartNexDateTimeStamp =>
        BeginDateRefreshTimeStamp + (BeginDateRefreshTimeStamp < NoviceStartTimeStamp ? DAY_SECONDS : 0);

    /// <summary>
    /// Day 1 lasts only until the first refresh, and 13 full days follow. For a start at 10:00 and
    /// a refresh at 05:00, day 1 ends at 05:00 the next morning.
    /// </summary>
    public long NoviceEndTimeStamp => NoviceStartNexDateTimeStamp + (NOVICE_ACTIVITY_DURATION - 1) * DAY_SECONDS;

    public int CurDay
    {
        get
        {
            // Rounds up, so the moment of a refresh still belongs to the day before: 0 seconds
            // give day 1, 1 to 86400 give day 2, and 86401 gives day 3. This agrees with
            // GetTaskDateTimeStamp.
            long sinceFirstDay = Math.Max(0, Util.GetSvrUtcTime() - NoviceStartNexDateTimeStamp);
            return (int)Math.Min(NOVICE_ACTIVITY_DURATION, (sinceFirstDay + DAY_SECONDS - 1) / DAY_SECONDS + 1);
        }
    }

    /// <summary>
    /// 13 on day 1 and 0 on the last day.
    /// </summary>
    public int RemainDays => NOVICE_ACTIVITY_DURATION - CurDay;

    private IEnumerable<TaskInfo> AllTasks => _days.Values.SelectMany(day => day);

    /// <summary>The day opens just after this moment.</summary>
    public long GetTaskDateTimeStamp(uint day) => NoviceStartNexDateTimeStamp + Math.Max(0, day - 2L) * DAY_SECONDS;

    /// <summary>A day's tasks, the claimable first; the stage rewards in the table's order. Empty for a day without tasks.</summary>
    public List<TaskInfo> GetNoviceTasksInfo(uint day)
    {
        List<TaskInfo> tasks = _days.GetValueOrDefault(day) ?? [];
        if (day != 0)
        {
            // Sorts the stored list in place and hands out that same list, so a caller that adds
            // or removes entries changes the calendar.
            tasks.Sort(static (one, other) => one.SortVal.CompareTo(other.SortVal));
        }

        return tasks;
    }

    /// <summary>Of days 1 to <paramref name="day"/>.</summary>
    public int GetNoviceTasksCountByDay(uint day) => _days.Where(each => each.Key > 0 && each.Key <= day).Sum(each => each.Value.Count);

    /// <summary>
    /// Day 0 passes the date check at any time, so the stage rewards depend on their tasks alone.
    /// </summary>
    public bool CheckTaskCanGetAward(uint day) =>
        day <= CurDay && _days.TryGetValue(day, out List<TaskInfo>? tasks) && tasks.Exists(static task => !task.IsLock && task.CanGot);

    /// <summary>
    /// Serves as the red point's test, and is false whenever the calendar isn't open, even if _days
    /// still holds claimable tasks.
    /// </summary>
    public bool CheckNoviceActivityCanGetRewards()
    {
        for (uint day = 0; day <= NOVICE_ACTIVITY_DAYS && IsNoviceActivityAvaliable; day++)
        {
            if (CheckTaskCanGetAward(day))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The first day with something left to do, else day 1.</summary>
    public uint GetNoviceTaskDayToShow() => AllTasks.Where(task => task.BaseData.Day > 0 && !task.IsLock && !task.IsFinish)
        .Select(task => task.BaseData.Day).DefaultIfEmpty(1u).Min();

    public TaskInfo? GetNewPlayerTask(uint taskId) => AllTasks.FirstOrDefault(task => task.Id == taskId);

    public List<TaskInfo> GetNewPlayerTasks(uint condGroup) => [.. AllTasks.Where(task => task.BaseData.CondGroup == condGroup)];

    /// <summary>
    /// Follows the present order of the lists, which GetNoviceTasksInfo may have changed. Null when
    /// the whole group is finished or has no tasks.
    /// </summary>
    public TaskInfo? GetPreCondGroupTaskNotFinish(uint condGroup) => GetNewPlayerTasks(condGroup).Find(task => !task.IsFinish);

    /// <summary>
    /// Leaves out the stage rewards of day 0, and finished tasks that are still locked.
    /// </summary>
    public int GetFinishedNoviceTask() => AllTasks.Count(task => task.BaseData.Day > 0 && !task.IsLock && task.IsFinish);

    public void ReqGetTaskAward(uint groupId, uint taskId) => HallRequest.Send(
        new(CSMsgID.REQ_GET_ACTIVITY_AWARD) { Req = { GetActivityAward = new() { GroupId = groupId, Id = taskId } } },
        answer => RspGetTaskAwarrd(answer.GetActivityAward, taskId), options: HallRequestOptions.Lock);

    private void RspGetTaskAwarrd(CSRspGetActivityAward? claim, uint taskId)
    {
        if (claim == null)
        {
            return;
        }

        // Marked before the popup and the events, so that listeners already see the task as
        // claimed.
        GetNewPlayerTask(taskId)?.IsGot = true;
        if (claim.Awards.Count > 0)
        {
            UIPopupAward.Show(AwardConsumeHandler.AddAward(claim.Awards));
        }

        NotifyTaskChange(taskId);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_ACTIVITY_PROGRESS)]
    private void NtfActivityProgress(CSTcpMsg msg)
    {
        if (msg.Ntf.ActivityProgress is { } change)
        {
            // Progress beyond the range of int is capped rather than wrapped to a negative number.
            // An unknown id changes no task, but listeners are still told.
            GetNewPlayerTask(change.Id)?.CurProg = (int)Math.Min(change.Progress, int.MaxValue);
            NotifyTaskChange(change.Id);
        }
    }

    /// <summary>
    /// New tasks carry no server state, so UpdateTasks has to run afterwards.
    /// </summary>
    private void MakeTasks()
    {
        _days.Clear();
        foreach ((uint day, ActivityData[] rows) in CfgDataMgr.Instance.NewPlayerTaskDict)
        {
            _days[day] = [.. rows.Select(row => new TaskInfo(row))];
        }
    }

    private void UpdateTasks(CSDTActivityGroup group)
    {
        NoviceStartTimeStamp = group.BeginTime;
        foreach (TaskInfo task in AllTasks)
        {
            // A task that the server doesn't mention keeps its present state.
            if (group.Activities.TryGetValue(task.Id, out CSDTActivityDetail? state))
            {
                task.IsLock = !state.Unlock;
                task.CurProg = (int)Math.Min(state.Progress, int.MaxValue);
                task.IsGot = state.GetAward;
            }
        }
    }

    /// <summary>
    /// Listeners for the single task hear of it before those for the data as a whole.
    /// </summary>
    private void NotifyTaskChange(uint taskId)
    {
        Guarded.Call(TaskChangeDlg, taskId);
        NotifyDataChange();
    }
}
