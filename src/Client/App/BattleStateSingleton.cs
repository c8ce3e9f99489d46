namespace Vexmoor.Client;

/// <summary>Marks the states of <see cref="BattleState.Fsm"/>.</summary>
public sealed class BattleStateAttribute : TypeRegisterAttribute;

/// <summary>How far a match has come.</summary>
[BattleState]
public abstract class BattleStateSingleton<T> : SingletonFsmState<T>
    where T : BattleStateSingleton<T>, new();
