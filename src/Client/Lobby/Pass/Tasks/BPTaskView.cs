/*
 * Keeps a task tab current between Enter and Leave, which add and remove the same five handlers.
 * The handlers leave flags that Update turns into a redraw. A new list is fetched through the
 * subclass's ListTasks, while new states only refresh the rows at hand.
 */
namespace Vexmoor.Client;

/// <summary>A tab with a list of tasks and the task that counts them. However many notices come, it is drawn once a frame.</summary>
public abstract class BPTaskView<T> : PrefabInstance<T>, IBattlePassportView, IUpdate
    where T : BPTaskView<T>
{
    public ScrollViewFiller SVF = null!;
    public BPProgressTask ProgressTask = null!;

    private bool _hasNewList;
    private bool _hasNewStates;

    protected static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    protected List<BPTaskData> TaskList { get; private set; } = [];

    public virtual void Enter()
    {
        Pass.TaskFinishDlg += OnTaskFinish;
        Pass.TaskProcessChgDlg += OnTaskProgress;
        Pass.DataChgDlg += OnNewList;
        Pass.TaskDataChgDlg += OnNewList;
        Pass.AnyChgDlg += OnNewStates;
        RefreshView();
    }

    public virtual void Leave()
    {
        Pass.TaskFinishDlg -= OnTaskFinish;
        Pass.TaskProcessChgDlg -= OnTaskProgress;
        Pass.DataChgDlg -= OnNewList;
        Pass.TaskDataChgDlg -= OnNewList;
        Pass.AnyChgDlg -= OnNewStates;
    }

    public virtual void Update()
    {
        // The list comes first because RefreshView ends in RefreshStates, which covers the states
        // too.
        if (_hasNewList)
        {
            RefreshView();
        }
        else if (_hasNewStates)
        {
            RefreshStates();
        }
    }

    protected abstract List<BPTaskData> ListTasks();

    protected void RefreshView()
    {
        _hasNewList = false;
        TaskList = ListTasks();
        SVF.ItemsParams = TaskList;
        RefreshStates();
    }

    /// <summary>The rows keep their order.</summary>
    protected virtual void RefreshStates()
    {
        // An override has to call this base method, or the flag stays set and Update redraws every
        // frame.
        _hasNewStates = false;
        SVF.RefreshItems();
    }

    private void OnNewList() => _hasNewList = true;

    private void OnNewStates() => _hasNewStates = true;

    private void OnTaskProgress(uint id, uint progress) => OnNewList();

    private void OnTaskFinish(uint taskId, uint star)
    {
        if (star > 0)
        {
            // If no active row shows the task, the lookup gives null and no stars fly.
            SVF.ActiveItems.OfType<UIBattlePassportWeakTaskItem>().FirstOrDefault(row => row.Data?.Id == taskId)?.FlyStars(star);
        }

        // Comes after the stars, which find their row by the finished task's id.
        Pass.ReplaceSeriesTask(TaskList, taskId);
        OnNewStates();
    }
}
