namespace Vexmoor.Engine;

/// <summary>Finds and calls event handlers. A handler may throw, or destroy anything including its own window.</summary>
internal static class Handlers
{
    private static readonly List<Component> _calling = [];

    /// <summary>The nearest object at or above one that has a running handler of a kind.</summary>
    public static SceneObject? Above<T>(SceneObject? start)
        where T : class
    {
        for (Transform? node = start is { IsAlive: true } ? start.Transform : null; node is not null; node = node.Parent)
        {
            if (node.SceneObject.ActiveInHierarchy && Layout.Find<T>(node) is not null)
            {
                return node.SceneObject;
            }
        }

        return null;
    }

    public static void Send<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> call)
        where T : class
    {
        if (target is not { IsAlive: true })
        {
            return;
        }

        // Handlers may send events themselves, so each call works on its own range of the list.
        int first = _calling.Count;
        _calling.AddRange(target.Components);
        for (int i = first, end = _calling.Count; i < end; i++)
        {
            try
            {
                if (_calling[i] is T handler && _calling[i].IsActiveAndEnabled)
                {
                    call(handler, pointer);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }

        _calling.RemoveRange(first, _calling.Count - first);
    }
}
