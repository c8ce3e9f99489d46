namespace Vexmoor.Core;

/// <summary>A machine with at most one current state.</summary>
public interface IFsm
{
    IFsmState? CurrentState { get; }

    /// <summary>A new list of the states, in the order of their registration.</summary>
    List<IFsmState> AllStates { get; }

    void EnterState(string? stateName, object? arg = null);

    void LeaveCurrentState();
}
