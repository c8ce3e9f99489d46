namespace Vexmoor.Engine;

/// <summary>Work that ends on the main thread at the start of a later frame. Routines can yield it.</summary>
public abstract class AsyncOperation : IWaitable
{
    private static readonly List<AsyncOperation> Pending = [];

    protected AsyncOperation() => Pending.Add(this);

    /// <summary>Raised once; not for a subscriber that comes after <see cref="IsDone"/>.</summary>
    public event Action<AsyncOperation>? Completed;

    public static bool IsAnyPending => Pending.Count > 0;

    /// <summary>Whether one of those that are pending could not end in the next frame.</summary>
    public static bool IsAnyAtWork => Pending.Exists(static pending => !pending.IsReady);

    public bool IsDone { get; private set; }

    /// <summary>Of the operations that are ready in one frame, those of higher priority end first.</summary>
    public int Priority { get; set; }

    bool IWaitable.KeepWaiting => !IsDone;

    protected abstract bool IsReady { get; }

    internal static void CompleteReady()
    {
        if (!Pending.Exists(static pending => pending.IsReady))
        {
            return;
        }

        foreach (AsyncOperation operation in Pending.Where(pending => pending.IsReady)
            .OrderByDescending(pending => pending.Priority).ToArray())
        {
            operation.Finish();
        }
    }

    /// <summary>Ends the operation now, waiting for its worker if need be.</summary>
    protected void Finish()
    {
        if (!Pending.Remove(this))
        {
            return;
        }

        Guarded.Call(Complete);
        IsDone = true;
        Guarded.Call(Completed, this);
    }

    /// <summary>The main thread's share of the work.</summary>
    protected abstract void Complete();
}
