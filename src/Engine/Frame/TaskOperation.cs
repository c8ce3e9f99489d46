namespace Vexmoor.Engine;

/// <summary>Lets a routine wait for a task. It ends at the start of the first frame after the task has, in whatever way.</summary>
public sealed class TaskOperation(Task task) : AsyncOperation
{
    protected override bool IsReady => task.IsCompleted;

    protected override void Complete()
    {
    }
}
