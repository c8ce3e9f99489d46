/*
 * Lists the tasks of one chosen week below a strip of week buttons. Enter picks the starting week,
 * SetCurWeek changes it on a tap, and ListTasks returns either that week's tasks or an empty list
 * with a countdown. The chosen week is shared by all of these, and RefreshStates rebuilds the
 * strip from it through Describe.
 */
namespace Vexmoor.Client;

/// <summary>The tab with the tasks of each week. A week that has not opened shows how long that takes.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIHallBPWeekTaskView", true)]
[NeedsRect]
public sealed class UIHallBPWeekTaskView : BPTaskView<UIHallBPWeekTaskView>
{
    public ScrollViewFiller WeekBtns = null!;
    public SceneObject NotOpenObj = null!;
    public Text RefresTxt = null!;

    private uint _curWeek = 1;
    private DateTime _opensAt;
    private long _secondShown;

    private static IEnumerable<uint> Weeks => Enumerable.Range(1, Pass.CurSeasonAllWeek).Select(week => (uint)week);

    /// <summary>Begins at the first week with a red point, else at the present one.</summary>
    public override void Enter()
    {
        _curWeek = Weeks.FirstOrDefault(week => Describe(week).HasRedPoint, Pass.CurWeek);
        base.Enter();
        WeekBtns.SkipToIndex((int)_curWeek);
        WeekBtns.RefreshItems();
    }

    public override void Leave()
    {
        base.Leave();
        // Tasks count as seen when the player leaves them, here or by changing the week, so their
        // red points are not cleared merely by being listed.
        Pass.MarkTasksSeen(TaskList);
        AccountProfile.Save();
    }

    public override void Update()
    {
        base.Update();
        // Runs every frame, but the text is rebuilt only when the server's second has changed.
        if (NotOpenObj.ActiveSelf && _secondShown != Util.GetSvrUtcTime())
        {
            RefreshTime();
        }
    }

    public void SetCurWeek(uint week)
    {
        if (week != _curWeek)
        {
            Pass.MarkTasksSeen(TaskList);
            _curWeek = week;
            RefreshView();
        }
    }

    protected override List<BPTaskData> ListTasks()
    {
        // Keeps the choice inside the season: week 12 of a 10-week season becomes 10. With no
        // weeks at all it becomes 1, because the lower bound is applied last.
        _curWeek = Math.Max(1, Math.Min(_curWeek, (uint)Pass.CurSeasonAllWeek));
        NotOpenObj.SetActive(_curWeek > Pass.CurWeek);
        if (!NotOpenObj.ActiveSelf)
        {
            return Pass.GetWeekTaskListByWeek(_curWeek);
        }

        PlayerInfo player = SelfPlayerInfo.Instance.PlayerInfo;
        // The last argument is the number of weeks ahead: 2 for week 5 when week 3 is running. The
        // unsigned subtraction cannot wrap, since this point is reached only for a week after the
        // present one.
        _opensAt = BPWeekClock.OpensAt(Util.GetSvrUtcDate(), player.ServerRefreshTime, player.RefreshTimeWeekly, _curWeek - Pass.CurWeek);
        RefreshTime();
        return [];
    }

    protected override void RefreshStates()
    {
        base.RefreshStates();
        // After the season's last week, such as week 11 of 10, there is no weekly progress task to
        // show.
        ProgressTask.Show(Pass.CurSeasonAllWeek < Pass.CurWeek ? null : Pass.GetWeeklyTaskData().FirstOrDefault(), Pass.CurWeek);
        WeekBtns.ItemsParams = Weeks.Select(Describe).ToList();
        WeekBtns.RefreshItems();
    }

    private BPWeek Describe(uint week)
    {
        List<BPTaskData> tasks = Pass.GetWeekTaskListByWeek(week);
        // TrueForAll is true for an empty list, so an open week without tasks shows as finished.
        BPWeekState state = week > Pass.CurWeek ? BPWeekState.NotOpen
            : tasks.TrueForAll(task => task.IsFinish) ? BPWeekState.Finished
            : BPWeekState.Unfinished;
        bool hasRedPoint = state != BPWeekState.NotOpen && tasks.Exists(task => task.IsShowRedPoint);
        return new BPWeek(week, Localization.GetText("BattlePassport_Week", week), state, week == _curWeek, hasRedPoint);
    }

    // It stays at zero until the server's notice opens the week.
    private void RefreshTime()
    {
        _secondShown = Util.GetSvrUtcTime();
        RefresTxt.SetKey("BattlePassport_Tips_10", _curWeek, BPWeekClock.TimeText(_opensAt - Util.GetSvrUtcDate()));
    }
}
