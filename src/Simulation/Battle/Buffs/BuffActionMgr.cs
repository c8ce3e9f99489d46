namespace Vexmoor.Simulation;

/// <summary>The pools of buff actions, one for each class.</summary>
public static class BuffActionMgr
{
    private static readonly ClassPools<BuffAction> Pools = new();

    public static BuffAction Alloc(Type type) => Pools.Alloc(type);

    public static void Recycle(BuffAction action) => Pools.Recycle(action);

    public static void ClearAll() => Pools.Clear();
}
