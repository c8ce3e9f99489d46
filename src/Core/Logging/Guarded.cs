namespace Vexmoor.Core;

/// <summary>Calls the subscribers of a delegate one by one; one that fails is logged and the next still runs.</summary>
public static class Guarded
{
    public static void Call(Action? subscribers)
    {
        foreach (Action subscriber in Delegate.EnumerateInvocationList(subscribers))
        {
            try
            {
                subscriber();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    public static void Call<T>(Action<T>? subscribers, T value)
    {
        foreach (Action<T> subscriber in Delegate.EnumerateInvocationList(subscribers))
        {
            try
            {
                subscriber(value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    public static void Call<T1, T2>(Action<T1, T2>? subscribers, T1 first, T2 second)
    {
        foreach (Action<T1, T2> subscriber in Delegate.EnumerateInvocationList(subscribers))
        {
            Call(() => subscriber(first, second));
        }
    }

    /// <summary>The function's answer, or the default when it fails.</summary>
    public static TResult? Get<T, TResult>(Func<T, TResult> function, T value)
    {
        try
        {
            return function(value);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return default;
        }
    }
}
