using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>A method call that a template bound to an event. <c>Arguments</c> is null for a method that takes the event's value.</summary>
internal sealed record AuthoredCall(Component Target, MethodInfo Method, object?[]? Arguments);

/// <summary>
/// An event of a component that templates can bind, held in a get-only property: <c>public Signal OnClick { get; } = new();</c>.
/// Listeners run in order on the list as it was when the event began; one that fails is logged and the next runs.
/// </summary>
public abstract class SignalBase
{
    internal AuthoredCall[] Authored { get; set; } = [];

    internal abstract Type? ValueType { get; }

    private protected void CallAuthored<T>(T value)
    {
        foreach (AuthoredCall call in Authored)
        {
            try
            {
                if (call.Target.IsAlive)
                {
                    call.Method.Invoke(call.Target, BindingFlags.DoNotWrapExceptions, null, call.Arguments ?? [value], null);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}

/// <inheritdoc cref="SignalBase"/>
public sealed class Signal : SignalBase
{
    private Action? _listeners;

    public bool HasListeners => _listeners != null || Authored.Length > 0;

    internal override Type? ValueType => null;

    public void Add(Action listener) => _listeners += listener;

    public void Remove(Action listener) => _listeners -= listener;

    /// <summary>Removes the listeners that code added; those of the template stay.</summary>
    public void RemoveAll() => _listeners = null;

    public void Raise()
    {
        Action? listeners = _listeners;
        CallAuthored<object?>(null);
        Guarded.Call(listeners);
    }
}

/// <inheritdoc cref="SignalBase"/>
public sealed class Signal<T> : SignalBase
{
    private Action<T>? _listeners;

    public bool HasListeners => _listeners != null || Authored.Length > 0;

    internal override Type ValueType => typeof(T);

    public void Add(Action<T> listener) => _listeners += listener;

    public void Remove(Action<T> listener) => _listeners -= listener;

    /// <summary>Removes the listeners that code added; those of the template stay.</summary>
    public void RemoveAll() => _listeners = null;

    public void Raise(T value)
    {
        Action<T>? listeners = _listeners;
        CallAuthored(value);
        Guarded.Call(listeners, value);
    }
}
