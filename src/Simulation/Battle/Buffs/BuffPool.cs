namespace Vexmoor.Simulation;

/// <summary>
/// Reuses buffs. A buff can end in the middle of one of its own actions, so an ended buff rests until
/// <see cref="ReleaseEnded"/> is called from a place where no buff is running.
/// </summary>
internal static class BuffPool
{
    [field: ThreadStatic]
    private static Stack<Buff> Ended => field ??= [];

    public static Buff Alloc() => ObjectPool<Buff>.Default.Alloc();

    public static void Recycle(Buff buff) => Ended.Push(buff);

    public static void ReleaseEnded()
    {
        while (Ended.TryPop(out Buff buff))
        {
            buff.Release();
            ObjectPool<Buff>.Default.Recycle(buff);
        }
    }
}
