namespace Vexmoor.Simulation;

/// <summary>The units that a volley has hit, so that each is hit once. It goes back to its pool with the volley's last bullet.</summary>
public sealed class BulletGroup
{
    public readonly PoolObjectHandleList<ComUnit> TriggerList = new();
    public int RefCnt;

    public static BulletGroup Alloc()
    {
        BulletGroup group = ObjectPool<BulletGroup>.DefaultAlloc();
        group.RefCnt = 0;
        group.TriggerList.Clear();
        return group;
    }

    public void Recycle() => ObjectPool<BulletGroup>.DefaultRecycle(this);
}
