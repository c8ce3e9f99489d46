namespace Vexmoor.Client;

/// <summary>Parks objects of a screen under its own object, sorted by a number, until they are needed again.</summary>
public sealed class UIGameObjectPool : Component
{
    private readonly Dictionary<uint, Queue<SceneObject>> _objectPool = [];
    private readonly HashSet<SceneObject> _parked = [];

    /// <summary>The object of that id that has been parked longest, activated; none when there is none.</summary>
    public SceneObject? Alloc(uint id)
    {
        while (_objectPool.TryGetValue(id, out Queue<SceneObject>? queue) && queue.TryDequeue(out SceneObject? oldest))
        {
            _parked.Remove(oldest);
            if (!oldest.IsAlive)
            {
                continue;
            }

            oldest.SetActive(true);
            return oldest;
        }
        return null;
    }

    /// <summary>An object that is parked already stays parked once, so that two users never share it.</summary>
    public void Recycle(uint id, SceneObject obj)
    {
        if (!obj.IsAlive || !_parked.Add(obj))
        {
            return;
        }

        if (!_objectPool.TryGetValue(id, out Queue<SceneObject>? queue))
        {
            _objectPool[id] = queue = new Queue<SceneObject>();
        }

        obj.SetActive(false);
        obj.Transform.SetParent(Transform);
        queue.Enqueue(obj);
    }
}
