namespace Vexmoor.Core;

/// <summary>
/// Remembers the order in which a thread's singletons were created, to destroy them in reverse. The singleton bases report here by themselves;
/// static state that must not outlive the game does so with the method that clears it.
/// </summary>
public static class Singletons
{
    private const int MaxRecreations = 1000;

    [field: ThreadStatic]
    private static List<Action> Living => field ??= [];

    /// <summary>Call it after the set-up, so that what the set-up created lives longer. A second call changes nothing.</summary>
    public static void Created(Action destroy)
    {
        if (!Living.Contains(destroy))
        {
            Living.Add(destroy);
        }
    }

    public static void Destroyed(Action destroy) => Living.Remove(destroy);

    /// <summary>Newest first, including those that a teardown creates again. A teardown that throws is logged.</summary>
    public static void DestroyAll()
    {
        for (int left = Living.Count + MaxRecreations; TakeNewest() is { } destroy; left--)
        {
            if (left == 0)
            {
                throw new InvalidOperationException($"{destroy.Method.DeclaringType} is created again and again by another teardown.");
            }

            Guarded.Call(destroy);
        }
    }

    private static Action? TakeNewest()
    {
        Action? newest = Living.LastOrDefault();
        Living.Remove(newest!);
        return newest;
    }
}
