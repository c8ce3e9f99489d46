/*
 * Gives stored calls without a result their typed entry points. Each Invoke fetches the base's
 * cached delegate, and the owner lookup here decides whether that delegate calls a method or does
 * nothing.
 */
namespace Vexmoor.Core;

/// <summary>A stored call of a target's method without a result. It does nothing without a method or a living target.</summary>
public abstract class SerializableEventBase : SerializableCallbackBase
{
    protected override Type? FindOwner(out bool isStatic)
    {
        // Only instance methods are searched, so typeName has no effect on an event.
        isStatic = false;
        // A null owner binds an empty call instead of raising an error; a target that is not
        // IDestructible counts as living.
        return target is IDestructible { IsAlive: false } ? null : target?.GetType();
    }
}

public class SerializableEvent : SerializableEventBase
{
    public void Invoke() => Bound<Action>()();
}

public class SerializableEvent<T0> : SerializableEventBase
{
    public void Invoke(T0 arg0) => Bound<Action<T0>>()(arg0);
}

public class SerializableEvent<T0, T1> : SerializableEventBase
{
    public void Invoke(T0 arg0, T1 arg1) => Bound<Action<T0, T1>>()(arg0, arg1);
}

public class SerializableEvent<T0, T1, T2> : SerializableEventBase
{
    public void Invoke(T0 arg0, T1 arg1, T2 arg2) => Bound<Action<T0, T1, T2>>()(arg0, arg1, arg2);
}

public class SerializableEvent<T0, T1, T2, T3> : SerializableEventBase
{
    public void Invoke(T0 arg0, T1 arg1, T2 arg2, T3 arg3) => Bound<Action<T0, T1, T2, T3>>()(arg0, arg1, arg2, arg3);
}
