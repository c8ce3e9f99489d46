/*
 * Keeps the scheduler's list nodes in a pool: Create fills every field of one, and Recycle takes
 * it back after unlinking.
 */
namespace Vexmoor.Client;

public enum ScheduleItemState
{
    Invalid = 0,
    Active = 1,
    /// <summary>
    /// Stays linked until a running pass ends, so the walk can go on from it.
    /// </summary>
    Removed = 2,
}

/// <summary>One task of the <see cref="Scheduler"/>.</summary>
internal sealed class TaskNode : LinkNode<TaskNode>
{
    public ScheduleItemState State;
    public Action? Action;
    /// <summary>
    /// Advances from the due time, not from now: due at 10, interval 1, run at 12.5, it becomes 11.
    /// </summary>
    public double NextTime;
    public float Interval;

    /// <summary>The runs that are left; 0 or less means without end.</summary>
    public int LoopCount;

    public static TaskNode Create(Action action, int loopCount, float interval, float delay)
    {
        TaskNode task = ObjectPool<TaskNode>.DefaultAlloc();
        task.State = ScheduleItemState.Active;
        task.Action = action;
        task.NextTime = Time.Now + delay;
        task.Interval = interval;
        task.LoopCount = loopCount;
        return task;
    }

    /// <summary>
    /// Clearing the action keeps a pooled node from holding its target alive.
    /// </summary>
    public void Recycle()
    {
        (State, Action) = (ScheduleItemState.Invalid, null);
        ObjectPool<TaskNode>.DefaultRecycle(this);
    }
}
