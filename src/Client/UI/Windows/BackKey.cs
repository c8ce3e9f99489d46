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

    /// <summary>Lets the handlers of the components at and below an object come before all others, in their order.</summary>
    internal static void PushToFront(Transform window)
    {
        bool IsOwn(Action handler) => handler.Target is Component { IsAlive: true } owner && owner.Transform.IsChildOf(window);

        List<Action> own = _handlers.FindAll(IsOwn);
        _handlers.RemoveAll(IsOwn);
        _handlers.AddRange(own);
    }

    private static void Dispatch()
    {
        if (!Input.BackPressed)
        {
            return;
        }

        Action? handler = _handlers is [.., var last] ? last : Unclaimed;
        handler?.Invoke();
        if (handler is { Target: not BackKeyBarrier })
        {
            UISounds.PlayForPress();
        }
    }
}
