/*
 * Draws the calendar and keeps its times running. A data change only sets _isStale, and LateUpdate
 * redraws once for however many came in the frame; InitUI and SetCurDay set _curDay and redraw at
 * once. RefreshView restarts the clock routine, which rewrites the times every second and marks
 * the view stale when the current day changes.
 */
using System.Collections;
using static Vexmoor.Client.ActivitiesDataMgr;

namespace Vexmoor.Client;

/// <summary>The page of a new player's calendar: the stage rewards, eight days, and the chosen day's tasks.</summary>
[ResourceConfig("UI/Prefabs/Hall/Activities/UIHallNoviceActivity")]
public sealed class UIHallNoviceActivity : UIAttach, ILateUpdate
{
    public UINoviceDayBtn DailyBtn = null!;
    public ScrollViewFiller DailyTaskItemList = null!;
    public SceneObject Locked = null!;
    public Text TimeText = null!;
    public Text txtDone = null!;
    public Text txtRemainTime = null!;
    public NoviceStageBar ProgressRewards = null!;
    public Image SceneReward = null!;

    private Routine? _clock;
    private uint _curDay = 1;

    // The notices after a match come by the dozen, in one frame.
    private bool _isStale;

    public override uint param => AttachTab.NoviceActivity;

    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    private bool IsDayAhead => _curDay > Events.CurDay;

    private ViewList<UINoviceDayBtn> DayButtons => field ??= new(DailyBtn);

    public override void InitUI(object? arg)
    {
        _curDay = Events.GetNoviceTaskDayToShow();
        RefreshView();
        // Has to follow RefreshView, which gives the bar its stages; without stages the bar gives
        // no hint.
        ProgressRewards.HintAtNearestStage(Events.GetNoviceTasksCountByDay(_curDay));
    }

    public void SetCurDay(uint day)
    {
        if (day != _curDay)
        {
            _curDay = day;
            RefreshView();
            // Done only when the day changes, so that a redraw after a data change does not send
            // the player back to the top.
            DailyTaskItemList.SkipToIndex(0);
        }
    }

    public void LateUpdate()
    {
        if (_isStale)
        {
            RefreshView();
        }
    }

    protected override void OnEnable()
    {
        Events.DataChgDlg += MarkStale;
        MarkStale();
    }

    protected override void OnDisable() => Events.DataChgDlg -= MarkStale;

    /// <summary>
    /// A day ahead is never shown as finished, since that is tested first. TrueForAll holds for an
    /// empty list, so a day that has come but has no tasks counts as Finished.
    /// </summary>
    private static NoviceDayState StateOf(uint day) => day > Events.CurDay ? NoviceDayState.Ahead
        : Events.GetNoviceTasksInfo(day).TrueForAll(task => task.IsFinish) ? NoviceDayState.Finished
        : NoviceDayState.Open;

    private static string TimeLeft()
    {
        // Used only when RemainDays is not above 0. Parts are cut off, not rounded: 5 h 40 min
        // reads as 5 hours. Exactly one hour is not above 1 and reads as 60 minutes; one minute or
        // less, or a time already past, reads as <1.
        var left = TimeSpan.FromSeconds(Events.NoviceEndTimeStamp - Util.GetSvrUtcTime());
        return Events.RemainDays > 0 ? Events.RemainDays + Localization.GetText("Common_Day")
            : left.TotalHours > 1 ? (int)left.TotalHours + Localization.GetText("Common_Hour")
            : (left.TotalMinutes > 1 ? $"{(int)left.TotalMinutes}" : "<1") + Localization.GetText("Common_Minute");
    }

    private void MarkStale() => _isStale = true;

    private void RefreshView()
    {
        _isStale = false;
        DayButtons.Show(Enumerable.Range(1, NOVICE_ACTIVITY_DAYS).Select(day => (uint)day),
            (button, day) => button.Init(day, day == _curDay, StateOf(day), Events.CheckTaskCanGetAward(day), SetCurDay));

        List<TaskInfo> tasks = Events.GetNoviceTasksInfo(_curDay);
        // The day must have come, and no task may have an unfinished precondition group.
        bool isOpen = !IsDayAhead && tasks.TrueForAll(task => Events.GetPreCondGroupTaskNotFinish(task.BaseData.PreCondGroup) == null);
        Locked.SetActive(!isOpen);
        // Meant for a day held back by preconditions. For a day ahead, FollowClock replaces it
        // with a countdown, so it has to be set before the clock starts.
        TimeText.Key = "Activity_UnlockTips2";
        DailyTaskItemList.SceneObject.SetActive(isOpen);
        DailyTaskItemList.ItemsParams = isOpen ? tasks : [];
        DailyTaskItemList.RefreshItems();

        // Day 0 stands for the stage tasks, not for a day of the calendar.
        List<TaskInfo> stages = Events.GetNoviceTasksInfo(0);
        ProgressRewards.Show(stages);
        // Shows the first award of the last stage; with no stages or no award there, the pattern
        // fails and the sprite is null.
        SceneReward.Sprite = stages is [.., { BaseData.Awards: [var prize, ..] }]
            ? GoodsData.GetGoodsData(prize.Id)?.GetSprite(eSpriteSizeType.Big)
            : null;
        txtDone.SetKey("Activity_Finished", stages.LastOrDefault()?.CurProg ?? 0);
        StartRoutine(ref _clock, FollowClock());
    }

    private IEnumerator FollowClock()
    {
        // The day is remembered at the start, so the loop ends when CurDay moves on; the redraw
        // that MarkStale brings starts a new clock.
        for (int today = Events.CurDay; today == Events.CurDay;)
        {
            txtRemainTime.SetKey("Activity_RimeLeft", TimeLeft());
            if (IsDayAhead)
            {
                // The lower bound keeps the countdown from turning negative if the unlock time has
                // passed before CurDay moves on.
                var wait = TimeSpan.FromSeconds(Math.Max(0, Events.GetTaskDateTimeStamp(_curDay) - Util.GetSvrUtcTime()));
                TimeText.SetKey("Activity_UnlockTips1", Util.GetTimeSpanLocal(wait));
            }

            yield return Wait.Seconds(1);
        }

        MarkStale();
    }
}
