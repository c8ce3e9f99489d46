/*
 * Gives a stored call with a result its typed entry points: each Invoke has the base bind a
 * delegate of its own shape, kept until a setting changes, and runs it.
 */
namespace Vexmoor.Core;

/// <summary>A stored call with a result. Unconfigured, it gives the default value; errors reach the caller.</summary>
public class SerializableCallback<TReturn> : SerializableCallbackBase
{
    public TReturn Invoke() => Bound<Func<TReturn>>()();
}

public class SerializableCallback<T0, TReturn> : SerializableCallbackBase
{
    /// <summary>
    /// Unless dynamic is set, arg0 is dropped and the method receives the stored arguments.
    /// </summary>
    public TReturn Invoke(T0 arg0) => Bound<Func<T0, TReturn>>()(arg0);
}

public class SerializableCallback<T0, T1, TReturn> : SerializableCallbackBase
{
    public TReturn Invoke(T0 arg0, T1 arg1) => Bound<Func<T0, T1, TReturn>>()(arg0, arg1);
}

public class SerializableCallback<T0, T1, T2, TReturn> : SerializableCallbackBase
{
    public TReturn Invoke(T0 arg0, T1 arg1, T2 arg2) => Bound<Func<T0, T1, T2, TReturn>>()(arg0, arg1, arg2);
}

public class SerializableCallback<T0, T1, T2, T3, TReturn> : SerializableCallbackBase
{
    public TReturn Invoke(T0 arg0, T1 arg1, T2 arg2, T3 arg3) => Bound<Func<T0, T1, T2, T3, TReturn>>()(arg0, arg1, arg2, arg3);
}
