namespace Vexmoor.Client;

/// <summary>A performer that can carry out commands of one kind.</summary>
public interface IEpcHandler<in T>
{
    void HandleCommand(T cmd);
}

/// <summary>A pooled order to an entity's model, which waits while the model is not there.</summary>
public abstract class EntityPerformerCommand
{
    /// <summary>Game time.</summary>
    public double SendTime;

    /// <summary>Seconds that it may wait; with 0 or less for ever.</summary>
    public float Duration;

    public bool IsExpired => Duration > 0 && Time.Now > SendTime + Duration;

    public abstract void Exec(EntityPerformer performer);

    public abstract void Recycle();
}

/// <inheritdoc/>
public abstract class EntityPerformerCommand<T> : EntityPerformerCommand
    where T : EntityPerformerCommand<T>, new()
{
    public static T Alloc()
    {
        T command = ObjectPool<T>.DefaultAlloc();
        command.SendTime = Time.Now;
        return command;
    }

    public override void Exec(EntityPerformer performer) => (performer as IEpcHandler<T>)?.HandleCommand((T)this);

    public override void Recycle() => ObjectPool<T>.DefaultRecycle((T)this);
}
