/*
 * Holds the tasks of the running pass and follows them from progress to claim. InitTaskData builds
 * them from the season's config rows, then lays the server's states over them; later answers and
 * notices change those same objects. The dictionary by id and the lists by type share the objects,
 * so a change made through one is seen through the others. Views fetch their lists here and learn
 * of changes through the events, while stars from claimed awards go on to the level side through
 * AddStarCnt.
 */
using static Vexmoor.Protocol.PASSPORTTASKTYPE;

namespace Vexmoor.Client;

// The tasks of the pass.
public sealed partial class BattlePassportMgr
{
    /// <summary>
    /// Also finds tasks whose type has no list of its own, and later stages that Listed leaves out.
    /// </summary>
    private readonly Dictionary<uint, BPTaskData> _passportTaskDataDict = [];
    /// <summary>
    /// By week, for WEEKLY_TASK rows; tasks of WEEKLY_REFRESH are in _weeklyTaskDatas.
    /// </summary>
    private readonly Dictionary<uint, List<BPTaskData>> _weekTasks = [];
    private readonly List<BPTaskData> _seasonTasks = [];
    private readonly List<BPTaskData> _dailyTaskDatas = [];
    private readonly List<BPTaskData> _weeklyTaskDatas = [];

    /// <summary>Has the views list their tasks anew.</summary>
    public event Action? TaskDataChgDlg;

    /// <summary>With the task and its progress.</summary>
    public event Action<uint, uint>? TaskProcessChgDlg;

    /// <summary>A task's award was claimed: with the task and the stars that it brought.</summary>
    public event Action<uint, uint>? TaskFinishDlg;

    /// <summary>
    /// The highest week among the season's task rows, whatever their type; 0 without a pass.
    /// </summary>
    public int CurSeasonAllWeek { get; private set; }

    /// <summary>
    /// This is the manager's own list, not a copy. InitTaskData empties and refills it in place, so
    /// a view that holds it sees the new tasks, and a change made to it outside changes it here.
    /// </summary>
    public List<BPTaskData> GetDailyTaskData() => _dailyTaskDatas;

    /// <summary>The tasks that begin anew every week.</summary>
    public List<BPTaskData> GetWeeklyTaskData() => _weeklyTaskDatas;

    public BPTaskData? GetTaskData(uint taskId) => _passportTaskDataDict.GetValueOrDefault(taskId);

    /// <summary>Null for an unknown task.</summary>
    public BPTaskData? UpdateTaskProgress(uint taskId, uint curProcess, bool bGot)
    {
        // For an unknown id both assignments are skipped. No event is raised; NotifyTaskDataChange
        // is there for that.
        BPTaskData? task = GetTaskData(taskId);
        task?.CurProg = (int)curProcess;
        task?.IsGot = bGot;
        return task;
    }

    public void NotifyTaskDataChange() => Guarded.Call(TaskDataChgDlg);

    /// <summary>In the order of showing; a series stands there with its present stage.</summary>
    public List<BPTaskData> GetWeekTaskListByWeek(uint week) => Listed(_weekTasks.GetValueOrDefault(week) ?? []);

    /// <inheritdoc cref="GetWeekTaskListByWeek"/>
    public List<BPTaskData> GetCurSeasonTaskDatas() => Listed(_seasonTasks);

    /// <summary>Puts the next stage in the place of a claimed one.</summary>
    public void ReplaceSeriesTask(List<BPTaskData> taskDatas, uint id)
    {
        int index = taskDatas.FindIndex(task => task.Id == id);
        // Stays as it is unless the task was claimed and its series has a stage to show. The
        // caller's list is edited in place, at the same index, so the other rows keep their
        // positions.
        if (index >= 0 && taskDatas[index] is { IsGot: true, SeriesData.CurShowTask: { } next })
        {
            taskDatas[index] = next;
        }
    }

    /// <summary>
    /// Tasks of weeks still to come do not count: in week 3, a red point on a task of week 4 is
    /// passed over. The red point decides here, whereas season tasks are asked for CanGot.
    /// </summary>
    public bool CheckCanGotWeekTask() => _passportTaskDataDict.Values.Any(task =>
        task.BaseData.Type is WEEKLY_TASK or WEEKLY_REFRESH && task.BaseData.Week <= CurWeek && task.IsShowRedPoint);

    public bool CheckCanGotSeasonTask() => _seasonTasks.Exists(task => task.CanGot);

    /// <summary>Takes the red points from finished golden tasks, which a player without the Golden Pass cannot claim.</summary>
    public void MarkTasksSeen(IEnumerable<BPTaskData> tasks)
    {
        foreach (BPTaskData task in tasks.Where(task => !task.IsLock))
        {
            task.SetTaskRedPoint(false);
        }

        Guarded.Call(BattlePassportChgDlg);
    }

    /// <summary>The bag holds the cards that finish this task.</summary>
    public bool CheckTakConsumesFull(uint taskId) =>
        GetTaskData(taskId) is { } task && AwardConsumeHandler.CheckCanConsume(task.BaseData.TaskCardConsumes);

    /// <summary>Several claims may be on their way at once.</summary>
    public void ReqGetBPTaskAward(uint taskId, Action? callBack = null) => HallRequest.Send(
        new(CSMsgID.REQ_GET_PASSPORT_TASK_AWARD) { Req = { GetPassportTaskAward = new() { Id = taskId } } },
        answer => OnTaskClaimed(taskId, answer.GetPassportTaskAward, callBack),
        options: HallRequestOptions.Lock | HallRequestOptions.CanRepeat);

    /// <summary>
    /// Without enough cards nothing is sent and the caller is not told, so UIPopupTaskCard checks
    /// first and shows its own tip.
    /// </summary>
    public void OnReqUesTaskCardByTaskId(uint taskId)
    {
        if (CheckTakConsumesFull(taskId))
        {
            HallRequest.Send(new(CSMsgID.REQ_USE_PASSPORT_TASK_CARD) { Req = { UsePassportTaskCard = new() { Id = taskId } } },
                answer => OnCardUsed(taskId, answer.UsePassportTaskCard), options: HallRequestOptions.Lock);
        }
    }

    /// <summary>
    /// Starts from the tasks without a precondition group and swaps a series member for the stage
    /// to show now. If two members lead to the same stage, Distinct leaves one entry. The result is
    /// a new list, which a caller may edit.
    /// </summary>
    private static List<BPTaskData> Listed(List<BPTaskData> tasks) =>
        [.. tasks.Where(task => task.BaseData.PreCondGroup == 0).Select(task => task.SeriesData?.CurShowTask ?? task)
            .Distinct().OrderBy(task => task.SortVal)];

    /// <summary>
    /// Period must already be that of the new record, since it selects the rows. With 0 all stays
    /// empty.
    /// </summary>
    private void InitTaskData(CSDTPassport data)
    {
        _passportTaskDataDict.Clear();
        _weekTasks.Clear();
        _seasonTasks.Clear();
        _dailyTaskDatas.Clear();
        _weeklyTaskDatas.Clear();
        CurSeasonAllWeek = 0;
        Dictionary<(PASSPORTTASKTYPE, uint), BPTaskSeriesData> series = [];
        List<PassportTaskData> rows = Period == 0 ? [] : Config.GetPassportTaskDataBySeason((int)Period);
        // The order by week makes the last row's week the highest, which CurSeasonAllWeek relies
        // on below.
        foreach (PassportTaskData row in rows.OrderBy(row => row.Week))
        {
            if (row.SeriesID != 0)
            {
                // The type is part of the key, so the same series id under two types gives two
                // chains.
                series.TryAdd((row.Type, row.SeriesID), new BPTaskSeriesData(row.SeriesID));
            }

            // Series id 0 is never in the dictionary, so such a row becomes a task of its own.
            BPTaskData task = series.GetValueOrDefault((row.Type, row.SeriesID))?.AddTaskData(row) ?? new BPTaskData(row);
            _passportTaskDataDict[row.Id] = task;
            ListOf(row)?.Add(task);
            CurSeasonAllWeek = (int)row.Week;
        }

        // Sorting waits until the loop has put all rows into their chains.
        foreach (BPTaskSeriesData chain in series.Values)
        {
            chain.SortTask();
        }

        CSDTPassportTask[] states =
            [.. data.WeeklyFreeTasks, .. data.WeeklyChargeTasks, .. data.SeasonTasks, .. data.DailyRefreshTasks,
                .. data.WeeklyRefreshTasks];
        // Comes after the rows because the states are matched by id; a state without a row is
        // dropped.
        foreach (CSDTPassportTask state in states)
        {
            UpdateTaskProgress(state.Id, state.Progress, state.GetAward);
        }
    }

    /// <summary>
    /// Opens a week's list at its first task. A type without a list gives null, and the task can
    /// then be reached by id alone.
    /// </summary>
    private List<BPTaskData>? ListOf(PassportTaskData row) => row.Type switch
    {
        WEEKLY_TASK => _weekTasks.GetValueOrDefault(row.Week) ?? (_weekTasks[row.Week] = []),
        SEASON_TASK => _seasonTasks,
        DAILY_REFRESH => _dailyTaskDatas,
        WEEKLY_REFRESH => _weeklyTaskDatas,
        _ => null,
    };

    private void OnTaskClaimed(uint taskId, CSRspGetPassportTaskAward? claim, Action? callBack)
    {
        if (claim == null)
        {
            return;
        }

        // The id comes from the request, as several claims may be open. If a new record has
        // dropped the task meanwhile, the awards and stars are still booked.
        BPTaskData? task = GetTaskData(taskId);
        task?.IsGot = true;
        task?.SetTaskRedPoint(false);
        if (claim.Awards.Count > 0)
        {
            UIPopupAward.Show(AwardConsumeHandler.AddAward(claim.Awards));
        }

        // Counts the BATTLE_STAR awards alone: 3 stars and 100 of another item give 3.
        uint stars = StarsIn(claim.Awards);
        AddStarCnt(stars);
        Guarded.Call(TaskFinishDlg, taskId, stars);
        callBack?.Invoke();
    }

    private void OnCardUsed(uint taskId, CSRspUsePassportTaskCard? use)
    {
        // Booked before the task is looked up, so the cards are accounted for even if the task is
        // gone.
        AwardConsumeHandler.Consume(use?.Consumes);
        if (use == null || GetTaskData(taskId) is not { } task)
        {
            return;
        }

        // The answer's count becomes the progress itself; it is not added to the old one.
        task.CurProg = use.Count;
        UIPopupDialog.Open1(
            Localization.GetText("Common_UseSuccess"),
            Localization.GetText("Battle_UseTaskCardSuccess", task.BaseData.Week, Localization.GetCfgText(task.BaseData.Title)),
            Localization.GetText("Common_Ok"));
        Guarded.Call(BattlePassportChgDlg);
        Guarded.Call(TaskProcessChgDlg, taskId, (uint)task.CurProg);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASSPORT_TASK_PROGRESS)]
    private void NtfPassportTaskProgress(CSTcpMsg msg)
    {
        if (msg.Ntf.PassportTaskProgress is not { } progress || GetTaskData(progress.Id) is not { } task)
        {
            return;
        }

        task.CurProg = (int)progress.CurrTaskProgress;
        // The red point is set before the event, so that listeners already find it. Progress short
        // of the goal raises just the event below.
        if (task.IsFinish)
        {
            task.SetTaskRedPoint(true);
            Guarded.Call(BattlePassportChgDlg);
        }

        Guarded.Call(TaskProcessChgDlg, progress.Id, progress.CurrTaskProgress);
    }
}
