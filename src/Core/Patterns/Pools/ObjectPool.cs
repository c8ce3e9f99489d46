namespace Vexmoor.Core;

/// <summary>
/// Keeps objects that were given back and hands out the latest first, with their fields as they were. It makes new ones in growing
/// numbers, so that few frames allocate. Each pool serves the thread that made it.
/// </summary>
public sealed class ObjectPool<T> : IObjectPool where T : class, new()
{
    public const int InitQueueCapicity = 16;

    // Hundreds of large objects at once would be felt.
    private const int MostAtOnce = 128;

    private readonly bool _hasHooks = typeof(IPoolObject).IsAssignableFrom(typeof(T));
    private readonly Stack<T> _free = new(InitQueueCapicity);
    private readonly HashSet<object> _isFree = new(InitQueueCapicity, ReferenceEqualityComparer.Instance);
    private int _made;

    public ObjectPool() => ObjectPoolManager.AddPool(this);

    [field: ThreadStatic]
    public static ObjectPool<T> Default => field ??= new ObjectPool<T>();

    public static T DefaultAlloc() => Default.Alloc();

    public static void DefaultRecycle(T? obj) => Default.Recycle(obj);

    public static void DefaultRecycleList(IList<T> list) => Default.RecycleList(list);

    public static void DefaultRecycleSet(HashSet<T> set) => Default.RecycleSet(set);

    public T Alloc()
    {
        if (_free.Count == 0)
        {
            Reserve(Math.Min(1 + (_made / 2), MostAtOnce));
        }

        T obj = _free.Pop();
        _isFree.Remove(obj);
        if (_hasHooks)
        {
            ((IPoolObject)obj).OnAlloc();
        }

        return obj;
    }

    /// <summary>Makes objects ahead until that many are free; no hook runs.</summary>
    public void Reserve(int count)
    {
        while (_free.Count < count)
        {
            var obj = new T();
            _isFree.Add(obj);
            _free.Push(obj);
            _made++;
        }
    }

    public void Recycle(T? obj)
    {
        if (obj is null)
        {
            return;
        }

        if (!_isFree.Add(obj))
        {
            Log.Error($"A {obj.GetType().Name} was given back to its pool twice; the second time is ignored.");
            return;
        }

        if (_hasHooks)
        {
            var pooled = (IPoolObject)obj;
            pooled.OnRecycle();
            pooled.PoolVersion++;
        }

        _free.Push(obj);
    }

    /// <summary>Gives back every element, in order, and empties the list.</summary>
    public void RecycleList(IList<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            Recycle(list[i]);
        }

        list.Clear();
    }

    public void RecycleSet(HashSet<T> set)
    {
        foreach (T obj in set)
        {
            Recycle(obj);
        }

        set.Clear();
    }

    /// <summary>Forgets the free objects; no hook runs.</summary>
    public void Clear()
    {
        _free.Clear();
        _isFree.Clear();
        _made = 0;
    }

    public object AllocObject() => Alloc();

    public void RecycleObject(object? obj) => Recycle(obj as T);
}
