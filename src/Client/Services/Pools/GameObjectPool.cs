namespace Vexmoor.Client;

/// <summary>The copies of one template: those that wait, inactive, to be given out, and the number of those in use.</summary>
public sealed class GameObjectPool(Transform? root, string poolKey)
{
    private const string HighBranch = "effect/high", LowBranch = "effect/low";

    private static readonly Dictionary<int, GameObjectPool> Inst2Pool = [];

    // The copies in use, each with the number of its present allocation.
    private static readonly Dictionary<int, long> UsingInst = [];
    private static long _allocations;

    private readonly List<SceneObject> _free = new(16);
    private Template? _prefab;
    private bool _holdsKey;
    private bool _isResolved;
    private bool _isHighQuality;

    public static event Action<GameObjectPool, SceneObject>? AllocCallback;

    public static event Action<GameObjectPool, SceneObject>? RecycleCallback;

    /// <summary>Which of a template's branches "effect/high" and "effect/low" shows. A pool reads it when it loads its template.</summary>
    public static bool HighQuality { get; set; } = true;

    public string PoolKey => poolKey;

    public int UsingCount { get; private set; }

    public int FreeObjCount => _free.Count;

    /// <summary>Empty for an object that no pool made.</summary>
    public static string GetPoolKeyByGo(SceneObject? go) => PoolOf(go)?.PoolKey ?? "";

    public static string MakeResoucreKey(string resName, string? assetName) => assetName == null ? resName : $"{resName}_{assetName}";

    /// <summary>Whether the template exists; loads it now if need be.</summary>
    public bool CheckPrefab()
    {
        if (!_isResolved || _prefab is { IsAlive: false })
        {
            InitPrefab(EngineResLoader.LoadAsset(poolKey));
        }

        return _prefab != null;
    }

    /// <summary>Whether the template's load has ended, with a template or without; starts it in the background if need be.</summary>
    public bool CheckPrefabLoadAsync()
    {
        if (_isResolved)
        {
            return true;
        }

        _holdsKey = true;
        if (EngineResLoader.LoadAssetAsync<Template>(poolKey) is { IsLoading: false } handle)
        {
            InitPrefab(handle.Asset as Template);
        }

        return _isResolved;
    }

    /// <summary>Fills the free list up to that many copies.</summary>
    public void PreAlloc(int count)
    {
        while (_free.Count < count && InstantiateOne() is { } copy)
        {
            Shelve(copy);
        }
    }

    /// <summary>The free copy that is given out next.</summary>
    public SceneObject? Peek()
    {
        while (_free is [.., { IsAlive: false }])
        {
            _free.RemoveAt(_free.Count - 1);
        }

        return _free is [.., var last] ? last : null;
    }

    public SceneObject? Alloc(Transform? parent, Vector3 localPos, Vector3 localScale, Quaternion localRot)
    {
        SceneObject? waiting = Peek();
        if ((waiting ?? InstantiateOne()) is not { } copy)
        {
            return null;
        }

        if (waiting != null)
        {
            _free.RemoveAt(_free.Count - 1);
        }

        UsingCount++;
        UsingInst[copy.Id] = ++_allocations;
        copy.Transform.Place(parent, localPos, localScale, localRot);
        if (waiting != null)
        {
            copy.SetActive(true);
        }

        AllocCallback?.Invoke(this, copy);
        return copy;
    }

    /// <summary>Does nothing for a copy that is not in use.</summary>
    public void Recycle(SceneObject? go)
    {
        if (go is not { IsDestroying: false } || !UsingInst.Remove(go.Id))
        {
            return;
        }

        UsingCount--;
        Shelve(go);
        RecycleCallback?.Invoke(this, go);
    }

    /// <summary>Destroys the free copies and releases the template. Copies in use still come back to this pool.</summary>
    public void Clear()
    {
        foreach (SceneObject copy in _free)
        {
            Discard(copy);
        }

        _free.Clear();
        if (_holdsKey)
        {
            EngineResLoader.UnloadAsset(poolKey);
        }

        _prefab = null;
        _holdsKey = false;
        _isResolved = false;
    }

    /// <summary>Destroys the copy if it is free.</summary>
    public void ClearInstance(SceneObject go)
    {
        if (_free.Remove(go))
        {
            Discard(go);
        }
    }

    internal static GameObjectPool? PoolOf(SceneObject? go) => go == null ? null : Inst2Pool.GetValueOrDefault(go.Id);

    /// <summary>Differs each time that a copy is given out; 0 for a free copy and for an object that no pool knows.</summary>
    internal static long AllocationOf(SceneObject go) => UsingInst.GetValueOrDefault(go.Id);

    internal static void ForgetCopies()
    {
        Inst2Pool.Clear();
        UsingInst.Clear();
    }

    private static void Discard(SceneObject copy)
    {
        Inst2Pool.Remove(copy.Id);
        copy.Destroy();
    }

    private void InitPrefab(Template? prefab)
    {
        _prefab = prefab;
        _isHighQuality = HighQuality;
        _holdsKey = true;
        _isResolved = true;
    }

    private SceneObject? InstantiateOne()
    {
        if (!CheckPrefab() || _prefab!.Instantiate() is not { IsAlive: true } copy)
        {
            return null;
        }

        // Names carry meaning, such as the star of a model.
        copy.Name = _prefab.Prototype.Name;
        copy.Transform.Find(HighBranch)?.SceneObject.SetActive(_isHighQuality);
        copy.Transform.Find(LowBranch)?.SceneObject.SetActive(!_isHighQuality);
        Inst2Pool[copy.Id] = this;
        return copy;
    }

    private void Shelve(SceneObject copy)
    {
        copy.SetActive(false);
        copy.Transform.SetParent(root);
        _free.Add(copy);
    }
}
