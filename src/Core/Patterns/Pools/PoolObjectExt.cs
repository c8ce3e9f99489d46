namespace Vexmoor.Core;

/// <summary>Gives any pooled object back.</summary>
public static class PoolObjectExt
{
    /// <summary>Without a pool, the object goes to the default pool of its declared class, not of its actual one.</summary>
    public static void RecycleToObjectPool<T>(this T? obj, ObjectPool<T>? pool = null) where T : class, new() =>
        (pool ?? ObjectPool<T>.Default).Recycle(obj);
}
