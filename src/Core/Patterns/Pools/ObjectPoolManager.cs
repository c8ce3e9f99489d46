namespace Vexmoor.Core;

/// <summary>Knows every pool of the thread, so that no object of one match is carried into the next.</summary>
public static class ObjectPoolManager
{
    [field: ThreadStatic]
    private static List<IObjectPool> Pools => field ??= [];

    public static void AddPool(IObjectPool pool) => Pools.Add(pool);

    public static void Clear()
    {
        foreach (IObjectPool pool in Pools)
        {
            pool.Clear();
        }
    }
}
