namespace Vexmoor.Client;

/// <summary>Gives out copies of templates by resource key and takes them back for the next use. A missing template gives none.</summary>
public sealed class GameObjectPoolMgr : MonoSingleton<GameObjectPoolMgr>, IUpdate
{
    private const int BudgetFrames = 3, MostWaitersAFrame = 2;

    private static readonly Dictionary<string, GameObjectPool> Pools = [];
    private static readonly GameObjectPool ErrorPool = new(null, "");

    private readonly List<PoolGameobjectRequest> _requests = [];

    /// <summary>Raised with each new pool.</summary>
    public static event Action<GameObjectPool>? OnAllocPool;

    public static IReadOnlyDictionary<string, GameObjectPool> PoolDict => Pools;

    public static GameObjectPool GetPool(string? resKey)
    {
        if (string.IsNullOrEmpty(resKey))
        {
            return ErrorPool;
        }

        if (Pools.TryGetValue(resKey, out GameObjectPool? pool))
        {
            return pool;
        }

        pool = Pools[resKey] = new GameObjectPool(Instance.Transform, resKey);
        OnAllocPool?.Invoke(pool);
        return pool;
    }

    public static void PreAlloc(string? resKey, int count) => GetPool(resKey).PreAlloc(count);

    public static bool CheckResValid(string? resKey) => EngineResLoader.Exists<Template>(resKey) && GetPool(resKey).CheckPrefab();

    public static SceneObject? Peek(string? resKey) => GetPool(resKey).Peek();

    public static SceneObject? Alloc(string? resKey, Transform? parent = null) =>
        Alloc(resKey, parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    public static SceneObject? Alloc(string? resKey, Transform? parent, Vector3 localPos, Vector3 localScale, Quaternion localRot) =>
        GetPool(resKey).Alloc(parent, localPos, localScale, localRot);

    /// <summary>An object that no pool made is destroyed at the end of the frame.</summary>
    public static void Recycle(SceneObject? go)
    {
        if (!HasInstance)
        {
            return;
        }

        if (GameObjectPool.PoolOf(go) is { } pool)
        {
            pool.Recycle(go);
        }
        else
        {
            go?.Destroy();
        }
    }

    public static void Recycle(ref SceneObject? go)
    {
        Recycle(go);
        go = null;
    }

    /// <summary>Gives back the pooled objects below it too, the deepest first.</summary>
    public static void RecycleRecursively(SceneObject? go)
    {
        if (!HasInstance || go is not { IsAlive: true })
        {
            return;
        }

        RecycleBelow(go.Transform);
        Recycle(go);
    }

    /// <summary>Destroys the object if it is a free copy.</summary>
    public static void Clear(SceneObject? go) => GameObjectPool.PoolOf(go)?.ClearInstance(go!);

    /// <summary>Drops every pool and request; a copy that is still in use is destroyed when it is given back.</summary>
    public static void ClearAll()
    {
        foreach (GameObjectPool pool in Pools.Values)
        {
            pool.Clear();
        }

        Pools.Clear();
        GameObjectPool.ForgetCopies();
        Instance?.CancelRequestList();
    }

    /// <summary>
    /// Loads the template in the background and calls back from a later update; the callback then allocates without a stall.
    /// Of the requests that can wait, only a few are served in one frame.
    /// </summary>
    public PoolGameobjectRequest AllocAsync(string? resKey, Action? callback, bool canWait = false)
    {
        PoolGameobjectRequest request = ObjectPool<PoolGameobjectRequest>.DefaultAlloc();
        request.Pool = GetPool(resKey);
        request.ReadyCallback = callback;
        request.Cancelled = false;
        request.CanWait = canWait;
        _requests.Add(request);
        request.Pool.CheckPrefabLoadAsync();
        return request;
    }

    public void CancelRequestList()
    {
        foreach (PoolGameobjectRequest request in _requests)
        {
            request.Cancel();
        }
    }

    public void Update()
    {
        if (_requests.Count == 0)
        {
            return;
        }

        double deadline = Time.Real + FrameBudget.Seconds(BudgetFrames);
        int waiters = 0;
        for (int i = 0; i < _requests.Count; i++)
        {
            PoolGameobjectRequest request = _requests[i];
            if (request.Cancelled || (request.CanWait && waiters >= MostWaitersAFrame) || !request.Pool!.CheckPrefabLoadAsync())
            {
                continue;
            }

            waiters += request.CanWait ? 1 : 0;
            request.NotifyReady();
            if (Time.Real > deadline)
            {
                break;
            }
        }

        _requests.RemoveAll(static request => ReleaseIfDone(request));
    }

    private static bool ReleaseIfDone(PoolGameobjectRequest request)
    {
        if (request.ReadyCallback != null)
        {
            return false;
        }

        request.Pool = null;
        ObjectPool<PoolGameobjectRequest>.DefaultRecycle(request);
        return true;
    }

    private static void RecycleBelow(Transform node)
    {
        // A child's hooks may take its siblings away.
        for (int i = node.ChildCount - 1; i >= 0; i = Math.Min(i, node.ChildCount) - 1)
        {
            SceneObject child = node.GetChild(i).SceneObject;
            RecycleBelow(child.Transform);
            GameObjectPool.PoolOf(child)?.Recycle(child);
        }
    }
}
