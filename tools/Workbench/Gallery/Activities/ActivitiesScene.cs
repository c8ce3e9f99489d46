/*
 * Shows the event windows in a hall whose login says that the new player's event is on its third
 * day. Open edits the login data before the hall is entered, and StateOf works out the state of
 * each task from its day and its place in it. The public methods then each open one window or
 * popup, some by way of another method before they choose a day or a pack.
 */
namespace Vexmoor.Workbench;

/// <summary>The events on a new player's third day, and their small popups.</summary>
public sealed class ActivitiesScene : HallScene
{
    private const uint Today = 3;

    public void Calendar() => UIHallActivities.OpenUI(AttachTab.NoviceActivity);

    public void DayAhead()
    {
        Calendar();
        UIHallActivities.Instance.Panle.Find<UIHallNoviceActivity>()!.SetCurDay(6);
    }

    public void FirstPurchase() => UIHallActivities.OpenUI();

    public void LargerPack()
    {
        FirstPurchase();
        UIHallActivities.Instance.Panle.Find<UIHallFirstChargeActivity>()!.ChoosePackage(ActivitiesDataMgr.KNIGHT_PACKAGE_PLUS);
    }

    public void SupplyPack()
    {
        ActivitiesDataMgr events = ActivitiesDataMgr.Instance;
        // Set before the window opens, so that it opens on this state.
        events.FirstChargeInfo[events.GetChargeDataByPrivatePara(ActivitiesDataMgr.KNIGHT_PACKAGE)!.Id] = 1;
        FirstPurchase();
    }

    public void Follow() => UIHallActivityFollow.OpenUI();

    public void EarlyGift() => UIHallAppointmentAward.ShowPopup();

    protected internal override void Open() => EnterHall(login =>
    {
        IEnumerable<ActivityData> tasks = CfgDataMgr.Instance.NewPlayerTaskDict.Values.SelectMany(day => day);
        login.Activity.Groups[(uint)ACTIVITYTYPE.ACTIVITY_FIRST_CHARGE] = new();
        // Begins two whole days, 172,800 seconds, before the server's time, which makes now the
        // third day.
        login.Activity.Groups[(uint)ACTIVITYTYPE.ACTIVITY_NEW_PLAYER] = new()
        {
            BeginTime = login.ServerTime - (Today - 1) * TimeSpan.SecondsPerDay,
            Activities = { tasks.ToDictionary(task => task.Id, StateOf) },
        };
    });

    // The first two days are done, and today's first two tasks; the first stage and today's first task are claimed.
    private static CSDTActivityDetail StateOf(ActivityData task)
    {
        uint target = (uint)task.Cond.Para[0];
        // The last two digits of the id serve as the task's place in its day.
        uint place = task.Id % 100;
        // Tasks of day 0 stand at 10 whatever their target. Today's tasks from the third place on,
        // and those of later days, stand at half, rounded down: a target of 5 gives 2.
        return new()
        {
            Unlock = task.Day <= Today,
            Progress = task.Day == 0 ? 10 : task.Day < Today || (task.Day == Today && place <= 2) ? target : target / 2,
            GetAward = place == 1 || task.Day is > 0 and < Today,
        };
    }
}
