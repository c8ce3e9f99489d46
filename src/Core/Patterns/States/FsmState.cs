namespace Vexmoor.Core;

/// <summary>The base of a state that is known by the short name of its class.</summary>
public abstract class FsmState<T> : IFsmState where T : FsmState<T>
{
    public static string Name { get; } = typeof(T).Name;

    public string StateName => Name;

    public IFsm? ParentFsm { get; set; }

    public bool Active => ParentFsm?.CurrentState == this;

    public virtual bool CanGoBack => true;

    public abstract void OnEnterState(object? arg);

    public abstract void OnLeaveState();

    public virtual void OnRefreshState(object? arg)
    {
    }
}
