using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// Runs delayed and repeating tasks in game time, once a frame, the newest first. A task runs at most once a frame, so after a stall
/// it catches up frame by frame; one that is added during the pass waits for the next. A task that fails is
/// logged and the others still run.
/// </summary>
[AutoCreateSingleton]
public sealed class Scheduler : MonoSingleton<Scheduler>, IUpdate
{
    // Delays are floats; without this one of whole frames could end a frame late.
    private const double Slack = 1e-6;

    private TaskNode? _taskList;
    private bool _isInPass;

    public int TaskCount
    {
        get
        {
            int count = 0;
            _taskList.ForEach(task => count += task.State == ScheduleItemState.Active ? 1 : 0);
            return count;
        }
    }

    public override void Initialize() => Log.Warning("Scheduler Initialize");

    public override void Uninitialize() => Log.Warning("Scheduler Uninitialize");

    public void AddSingleTask(Action action, float delay = 0f) => AddLoopTask(action, loopCount: 1, interval: 0f, delay);

    /// <summary>A loop count of 0 or less never ends; an interval of 0 means every frame.</summary>
    public void AddLoopTask(Action action, int loopCount = -1, float interval = 0f, float delay = 0f) =>
        TaskNode.Create(action, loopCount, interval, delay).AddToList(ref _taskList);

    /// <summary>Cancels the newest task that calls the same method of the same object.</summary>
    public void RemoveTask(Action action)
    {
        TaskNode? task = _taskList;
        while (task != null && (task.State != ScheduleItemState.Active || task.Action != action))
        {
            task = task.Next;
        }

        if (task == null)
        {
            return;
        }

        task.State = ScheduleItemState.Removed;
        if (!_isInPass)
        {
            Unlink(task);
        }
    }

    /// <summary>Stops the routine in the slot and starts a new one there.</summary>
    public void StartCoroutine(IEnumerator routine, ref Routine? slot) => StartRoutine(ref slot, routine);

    public void StopCoroutine(ref Routine? slot)
    {
        slot?.Stop();
        slot = null;
    }

    public void Update()
    {
        _isInPass = true;
        for (TaskNode? task = _taskList; task != null; task = task.Next)
        {
            if (task.State != ScheduleItemState.Active || Time.Now + Slack < task.NextTime)
            {
                continue;
            }

            task.NextTime += task.Interval;
            if (task.LoopCount > 0 && --task.LoopCount == 0)
            {
                task.State = ScheduleItemState.Removed;
            }

            Guarded.Call(task.Action);
        }

        _isInPass = false;
        for (TaskNode? task = _taskList; task != null;)
        {
            task = task.State == ScheduleItemState.Removed ? Unlink(task) : task.Next;
        }
    }

    private TaskNode? Unlink(TaskNode task)
    {
        TaskNode? next = task.RemoveFromList(ref _taskList);
        task.Recycle();
        return next;
    }
}
