namespace Vexmoor.Client;

/// <summary>Marks the states of <see cref="OnlineState.Fsm"/>.</summary>
public sealed class OnlineStateAttribute : TypeRegisterAttribute;

/// <summary>Where a player who is logged in is.</summary>
[OnlineState]
public abstract class OnlineStateSingleton<T> : SingletonFsmState<T>
    where T : OnlineStateSingleton<T>, new();
