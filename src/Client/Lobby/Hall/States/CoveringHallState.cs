namespace Vexmoor.Client;

/// <summary>A page whose screen covers the town, which is not drawn meanwhile.</summary>
public abstract class CoveringHallState<T> : THallState<T>
    where T : CoveringHallState<T>, new()
{
    public sealed override void OnEnterState(object? arg)
    {
        MainCityManager.Instance.IsCovered = true;
        Show(arg);
    }

    public sealed override void OnLeaveState()
    {
        MainCityManager.Instance.IsCovered = false;
        Hide();
    }

    protected abstract void Show(object? arg);

    /// <summary>Hides or destroys the screen, and destroys the popups that belong to it.</summary>
    protected abstract void Hide();
}
