/*
 * Splits the season's tasks in two: the one that counts completed challenges goes to the progress
 * display, the others to the list. ListTasks stores that task and RefreshStates shows it, so a
 * refresh of the states relies on an earlier listing.
 */
namespace Vexmoor.Client;

/// <summary>The tab with the tasks of the whole season.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIHallBPSeasonTaskView", true)]
[NeedsRect]
public sealed class UIHallBPSeasonTaskView : BPTaskView<UIHallBPSeasonTaskView>
{
    private BPTaskData? _curSeasonProgsTask;

    protected override List<BPTaskData> ListTasks()
    {
        List<BPTaskData> tasks = Pass.GetCurSeasonTaskDatas();
        _curSeasonProgsTask = tasks.Find(task => task.BaseData.Cond?.Type == CONDTYPE.COMPLETE_SEASON_CHALLENGE);
        return tasks.FindAll(task => task != _curSeasonProgsTask);
    }

    protected override void RefreshStates()
    {
        base.RefreshStates();
        ProgressTask.Show(_curSeasonProgsTask, Pass.Period);
    }
}
