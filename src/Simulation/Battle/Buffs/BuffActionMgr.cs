namespace Vexmoor.Simulation;

/// <summary>The pools of buff actions, one for each class.</summary>
public static class BuffActionMgr
{
    [field: ThreadStatic]
    private static ClassPools<BuffAction> Pools => field ??= new();

    public static BuffAction? Alloc(Type type) => Pools.Alloc(type);

    /// <summary>Makes one ahead.</summary>
    public static void Reserve(Type type) => Pools.Reserve(type);

    public static void Recycle(BuffAction action) => Pools.Recycle(action);

    /// <summary>For the time between matches, when no buff is running.</summary>
    public static void ClearAll()
    {
        BuffPool.ReleaseEnded();
        Pools.Clear();
    }
}
