namespace Vexmoor.Core;

/// <summary>The state machine with a history, which page flows run on. The default state takes over when the history runs out.</summary>
public sealed class StackFsm(string? defaultStateName = null) : FsmBase
{
    private readonly List<FsmStateParam> _history = [];
    private FsmStateParam _reached;

    /// <summary>Told the old and the new name once per change, after it has ended; a request from here runs at once.</summary>
    public Action<string?, string?>? StateChangeCallback { get; set; }

    /// <summary>The state that going back leads to, when the history has one.</summary>
    public string? LastStateName => _history.Count >= 2 ? _history[^2].Name : null;

    /// <inheritdoc cref="Fsm.Create"/>
    public static StackFsm Create<TKey>(string? defaultStateName = null) => WithNewStates(new StackFsm(defaultStateName), typeof(TKey));

    /// <inheritdoc cref="Fsm.CreateSingleton"/>
    public static StackFsm CreateSingleton<TKey>(string? defaultStateName = null) =>
        WithSingletonStates(new StackFsm(defaultStateName), typeof(TKey));

    /// <summary>Entering a state that is in the history removes that entry and all older ones; the newer ones stay.</summary>
    public override void EnterState(string? stateName, object? arg = null)
    {
        var request = new FsmStateParam(stateName, arg);
        if (_history is [.., var top])
        {
            if (top == request)
            {
                return;
            }

            if (GetState(top.Name) is not { CanGoBack: true })
            {
                _history.RemoveAt(_history.Count - 1);
            }
        }

        _history.RemoveRange(0, _history.FindLastIndex(entry => entry.Name == stateName) + 1);
        _history.Add(request);
        Change();
    }

    public override void LeaveCurrentState()
    {
        _history.Clear();
        Change();
    }

    /// <summary>False when there is neither an earlier entry nor a default state.</summary>
    public bool GoBack()
    {
        if (_history.Count >= 2)
        {
            _history.RemoveAt(_history.Count - 1);
            Change();
            return true;
        }

        if (string.IsNullOrEmpty(defaultStateName))
        {
            return false;
        }

        _history.Clear();
        EnterState(defaultStateName);
        return true;
    }

    private protected override bool Advance()
    {
        FsmStateParam destination = _history is [.., var top] ? top : FsmStateParam.Empty;
        if (destination == _reached)
        {
            return false;
        }

        bool isSameState = destination.Name == _reached.Name;
        _reached = destination;
        if (isSameState)
        {
            Refresh(destination.Param);
            return true;
        }

        // What leaving does to the history is taken up by the next pass, so this destination is entered in any case.
        Leave();
        Enter(destination);
        return true;
    }

    private void Change()
    {
        string? oldName = CurrentStateName;
        if (CarryOutChange() && CurrentStateName != oldName)
        {
            StateChangeCallback?.Invoke(oldName, CurrentStateName);
        }
    }
}
