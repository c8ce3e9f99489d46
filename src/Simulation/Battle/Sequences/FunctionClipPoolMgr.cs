/*
 * Alloc takes clips by type from one static set of pools, and Recycle gives them back.
 */
namespace Vexmoor.Simulation;

/// <summary>The pools of clips, one for each class.</summary>
public static class FunctionClipPoolMgr
{
    private static readonly ClassPools<FunctionClip> Pools = new();

    public static FunctionClip Alloc(Type type) => Pools.Alloc(type);

    /// <summary>
    /// Null is ignored, so callers need no check.
    /// </summary>
    public static void Recycle(FunctionClip clip)
    {
        if (clip != null)
        {
            Pools.Recycle(clip);
        }
    }

    public static void ClearAll() => Pools.Clear();
}
