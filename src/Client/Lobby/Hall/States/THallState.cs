namespace Vexmoor.Client;

/// <summary>Marks the pages of <see cref="HallState.Fsm"/>.</summary>
public sealed class HallStateAttribute : TypeRegisterAttribute;

/// <summary>A page of the lobby. Deriving from it is all that registers one.</summary>
[HallState]
public abstract class THallState<T> : SingletonFsmState<T>
    where T : THallState<T>, new()
{
    /// <summary>
    /// Puts the page on top of the hall's stack; does nothing outside the hall. It goes with <see cref="HallState.GoBack"/>.
    /// </summary>
    public static void Enter(object? arg = null)
    {
        if (HallState.IsInstanceActive)
        {
            HallState.Instance.Fsm.EnterState(Name, arg);
        }
    }
}
