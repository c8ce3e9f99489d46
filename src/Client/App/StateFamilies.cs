namespace Vexmoor.Client;

/// <summary>Marks the states of <see cref="Boot.Fsm"/>.</summary>
public sealed class GameStateAttribute : TypeRegisterAttribute;

/// <summary>Marks the states of <see cref="OnlineState.Fsm"/>.</summary>
public sealed class OnlineStateAttribute : TypeRegisterAttribute;

/// <summary>Marks the states of <see cref="BattleState.Fsm"/>.</summary>
public sealed class BattleStateAttribute : TypeRegisterAttribute;

/// <summary>What the client as a whole is doing.</summary>
[GameState]
public abstract class GameStateSingleton<T> : SingletonFsmState<T>
    where T : GameStateSingleton<T>, new();

/// <summary>Where a player who is logged in is.</summary>
[OnlineState]
public abstract class OnlineStateSingleton<T> : SingletonFsmState<T>
    where T : OnlineStateSingleton<T>, new();

/// <summary>How far a match has come.</summary>
[BattleState]
public abstract class BattleStateSingleton<T> : SingletonFsmState<T>
    where T : BattleStateSingleton<T>, new();
