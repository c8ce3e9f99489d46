namespace Vexmoor.Client;

/// <summary>
/// Gives objects back to the pools after a time in real seconds, and spawns effects whose templates may still be loading.
/// </summary>
[AutoCreateSingleton]
public sealed class AutoDestroyManager : MonoSingleton<AutoDestroyManager>, ILateUpdate
{
    // Sorted by due time; equal ones in the order of their coming.
    private readonly RingBuffer<DestroyInfo> _queue = new();
    private readonly List<AsyncGoHandle> _spawns = [];

    /// <summary>Comes before the clearing of the pools.</summary>
    public static void ClearAll() => Instance.ClearImpl();

    /// <summary>If its owner gives the object back earlier, its next user keeps it.</summary>
    public void Add(SceneObject? go, float delay)
    {
        if (go is { IsAlive: true })
        {
            Enqueue(go, Time.Real + delay);
        }
    }

    /// <summary>Spawns now or when the template has arrived; the delay counts from this call either way.</summary>
    public void AddAsync(string? resName, Transform? parent, Vector3 localPos, Vector3 scale, Quaternion rot, float delay)
    {
        var spawn = new AsyncGoHandle(EngineResLoader.LoadAssetAsync<Template>(resName), parent, localPos, scale, rot, Time.Real + delay);
        if (spawn.Res.IsLoading)
        {
            _spawns.Add(spawn);
        }
        else if (spawn.Res.Asset == null)
        {
            Log.Exception(new InvalidOperationException(resName + ",resHandle Asset is Null"));
        }
        else
        {
            Spawn(spawn);
        }
    }

    /// <summary>Drops the waiting spawns and destroys the queued objects at once.</summary>
    public void ClearImpl()
    {
        _spawns.Clear();
        while (_queue.Count > 0)
        {
            Dequeue()?.DestroyNow();
        }
    }

    public void LateUpdate()
    {
        double now = Time.Real;
        while (_queue.Count > 0 && _queue.Peek().Time <= now)
        {
            GameObjectPoolMgr.Recycle(Dequeue());
        }

        double deadline = now + FrameBudget.Seconds(1);
        for (int i = 0; i < _spawns.Count; i++)
        {
            AsyncGoHandle spawn = _spawns[i];
            if (spawn.Time > now && (spawn.Res.IsLoading || Time.Real >= deadline))
            {
                continue;
            }

            _spawns.RemoveAt(i--);
            if (spawn.Time > now && spawn.Res.Asset != null)
            {
                Spawn(spawn);
            }
        }
    }

    private void Spawn(AsyncGoHandle spawn)
    {
        if (spawn.Parent is { IsAlive: false }
            || GameObjectPoolMgr.Alloc(spawn.Res.ResKey, spawn.Parent, spawn.LocalPos, spawn.Scale, spawn.Rot) is not { } copy)
        {
            return;
        }

        Utility.AdjustToParentLayer(copy);
        Enqueue(copy, spawn.Time);
    }

    private void Enqueue(SceneObject go, double due) =>
        _queue.Insert(GetInsertIndex(due), new DestroyInfo(go, GameObjectPool.AllocationOf(go), due));

    /// <summary>None when the first entry's object has gone to another user meanwhile.</summary>
    private SceneObject? Dequeue()
    {
        DestroyInfo first = _queue.Peek();
        _queue.Pop();
        return GameObjectPool.PoolOf(first.Go) == null || GameObjectPool.AllocationOf(first.Go) == first.Allocation ? first.Go : null;
    }

    private int GetInsertIndex(double due)
    {
        (int low, int high) = (0, _queue.Count);
        while (low < high)
        {
            int middle = (low + high) / 2;
            (low, high) = _queue[middle].Time > due ? (low, middle) : (middle + 1, high);
        }

        return low;
    }

    private readonly record struct DestroyInfo(SceneObject Go, long Allocation, double Time);

    private readonly record struct AsyncGoHandle(
        EngineResHandle Res, Transform? Parent, Vector3 LocalPos, Vector3 Scale, Quaternion Rot, double Time);
}
