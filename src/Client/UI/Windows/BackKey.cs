namespace Vexmoor.Client;

/// <summary>Gives the back key (Escape) to whoever asked for it last.</summary>
public static class BackKey
{
    private static readonly List<Action> _handlers = [];

    static BackKey() => FrameLoop.Add(FramePhase.LateUpdate, Dispatch);

    /// <summary>The key was pressed while nobody had asked for it.</summary>
    public static event Action? Unclaimed;

    /// <summary>A handler that is listed already keeps its place.</summary>
    public static void Add(Action handler)
    {
        if (!_handlers.Contains(handler))
        {
            _handlers.Add(handler);
        }
    }

    public static void Remove(Action handler) => _handlers.Remove(handler);

    private static void Dispatch()
    {
        if (Input.BackPressed)
        {
            (_handlers is [.., var last] ? last : Unclaimed)?.Invoke();
        }
    }
}
