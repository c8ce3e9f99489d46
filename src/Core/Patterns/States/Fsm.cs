namespace Vexmoor.Core;

/// <summary>The flat state machine. Requests made from a state's callback fold into the last of them.</summary>
public sealed class Fsm : FsmBase
{
    private FsmStateParam _destination;
    private object? _currentArg;

    /// <summary>A machine with a new object of every class that is registered under a key.</summary>
    public static Fsm Create<TKey>() => WithNewStates(new Fsm(), typeof(TKey));

    /// <summary>A machine with the one instance of every class that is registered under a key.</summary>
    public static Fsm CreateSingleton<TKey>() => WithSingletonStates(new Fsm(), typeof(TKey));

    public override void EnterState(string? stateName, object? arg = null)
    {
        var request = new FsmStateParam(stateName, arg);
        if (request != _destination)
        {
            _destination = request;
            CarryOutChange();
        }
    }

    public override void LeaveCurrentState()
    {
        _destination.Clear();
        CarryOutChange();
    }

    private protected override bool Advance()
    {
        if (_destination.Name != CurrentStateName)
        {
            // Leaving may replace the destination; the state in between is then never entered.
            Leave();
            _currentArg = _destination.Param;
            return Enter(_destination);
        }

        if (ReferenceEquals(_destination.Param, _currentArg))
        {
            return false;
        }

        _currentArg = _destination.Param;
        Refresh(_currentArg);
        return true;
    }
}
