namespace Vexmoor.Client;

/// <summary>Marks the states of <see cref="Boot.Fsm"/>.</summary>
public sealed class GameStateAttribute : TypeRegisterAttribute;

/// <summary>What the client as a whole is doing.</summary>
[GameState]
public abstract class GameStateSingleton<T> : SingletonFsmState<T>
    where T : GameStateSingleton<T>, new();
