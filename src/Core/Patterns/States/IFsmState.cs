namespace Vexmoor.Core;

/// <summary>A state of a machine, known by its name.</summary>
public interface IFsmState
{
    string StateName { get; }

    IFsm? ParentFsm { get; set; }

    /// <summary>Whether a <see cref="StackFsm"/> keeps it in the history when another state is entered.</summary>
    bool CanGoBack { get; }

    void OnEnterState(object? arg);

    /// <summary>The current state is entered again with another argument object.</summary>
    void OnRefreshState(object? arg);

    void OnLeaveState();
}
