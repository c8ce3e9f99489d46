/*
 * Keeps states by name and carries out the changes between them. A derived machine such as Fsm
 * records a destination and calls CarryOutChange, which repeats Advance until it returns false;
 * Advance in turn uses Leave, Enter and Refresh to run the callbacks. A request made inside a
 * callback only records its destination, and the running loop picks it up. States must be
 * registered before they are entered.
 */
using System.Reflection;

namespace Vexmoor.Core;

/// <summary>What the flat and the stack machine share. A callback that throws is logged, and the change goes on.</summary>
public abstract class FsmBase : IFsm
{
    /// <summary>
    /// Names are case-sensitive, and AllStates lists the states in the order of registration.
    /// </summary>
    private readonly OrderedDictionary<string, IFsmState> _states = new(StringComparer.Ordinal);
    private bool _isProcessing;

    public IFsmState? CurrentState { get; private set; }

    public string? CurrentStateName => CurrentState?.StateName;

    public List<IFsmState> AllStates => [.. _states.Values];

    public abstract void EnterState(string? stateName, object? arg = null);

    public abstract void LeaveCurrentState();

    public void RegisterState(IFsmState state)
    {
        // A second state of the same name replaces the first.
        _states[state.StateName] = state;
        state.ParentFsm = this;
    }

    public bool HasState(string? stateName) => GetState(stateName) is not null;

    public IFsmState? GetState(string? stateName) => stateName is null ? null : _states.GetValueOrDefault(stateName);

    /// <summary>
    /// Finds the state only if it was registered under the simple name of its class.
    /// </summary>
    public T? GetState<T>() where T : class, IFsmState => GetState(typeof(T).Name) as T;

    private protected static TMachine WithNewStates<TMachine>(TMachine machine, Type key) where TMachine : FsmBase =>
        WithStates(machine, key, TypeFactory.CreateInstance);

    /// <summary>
    /// FlattenHierarchy is needed to find a CreateInstance inherited from a base such as Singleton.
    /// A class without one gives null and is skipped, and an exception from the set-up reaches the
    /// caller unwrapped.
    /// </summary>
    private protected static TMachine WithSingletonStates<TMachine>(TMachine machine, Type key) where TMachine : FsmBase =>
        WithStates(machine, key, static type => type
            .GetMethod("CreateInstance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy, Type.EmptyTypes)
            ?.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null));

    /// <summary>One pass toward the destination; false once there is nothing more to do.</summary>
    private protected abstract bool Advance();

    /// <summary>Runs the passes. False inside a running change, which takes the new request up by itself.</summary>
    private protected bool CarryOutChange()
    {
        // Without this check, a request from a callback would start a second change before the
        // first has finished.
        if (_isProcessing)
        {
            return false;
        }

        _isProcessing = true;
        try
        {
            while (Advance())
            {
            }
        }
        finally
        {
            // Were the flag left set after an exception from Advance, every later request would be
            // ignored.
            _isProcessing = false;
        }

        return true;
    }

    private protected void Leave()
    {
        Notify(static (state, _) => state.OnLeaveState(), null);
        // Cleared only after the callback, so that OnLeaveState still finds its own state current;
        // a throwing callback does not prevent it.
        CurrentState = null;
    }

    /// <summary>False when the destination names no state.</summary>
    private protected bool Enter(FsmStateParam destination)
    {
        CurrentState = GetState(destination.Name);
        // A null or empty name is a plain request for no state and is not logged. An unknown name
        // is logged and also leaves the machine without a state.
        if (CurrentState is null && !string.IsNullOrEmpty(destination.Name))
        {
            Log.Error(Spelling.Unknown("state", destination.Name, _states.Keys));
        }

        Notify(static (state, arg) => state.OnEnterState(arg), destination.Param);
        // For an unknown name, true would make Fsm try the same destination again without end, as
        // its name never equals the current one.
        return CurrentState is not null;
    }

    private protected void Refresh(object? arg) => Notify(static (state, arg) => state.OnRefreshState(arg), arg);

    private static TMachine WithStates<TMachine>(TMachine machine, Type key, Func<Type, object?> create) where TMachine : FsmBase
    {
        foreach (Type type in TypeFactory.GetTypes(key))
        {
            if (create(type) is IFsmState state)
            {
                machine.RegisterState(state);
            }
        }

        return machine;
    }

    private void Notify(Action<IFsmState, object?> callback, object? arg)
    {
        try
        {
            if (CurrentState is not null)
            {
                callback(CurrentState, arg);
            }
        }
        catch (Exception exception)
        {
            // The exception stops here, so a state whose OnEnterState throws stays current.
            Log.Exception(exception);
        }
    }
}
