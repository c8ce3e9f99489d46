namespace Vexmoor.Core;

/// <summary>Knows every pool, so that no object of one match is carried into the next.</summary>
public static class ObjectPoolManager
{
    private static readonly List<IObjectPool> Pools = [];

    public static void AddPool(IObjectPool pool) => Pools.Add(pool);

    public static void Clear()
    {
        foreach (var pool in Pools)
        {
            pool.Clear();
        }
    }
}
