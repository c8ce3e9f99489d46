namespace Vexmoor.Simulation;

/// <summary>One entity's claim on a buff, with a level and a timer of its own.</summary>
public sealed class BuffSourceInfo
{
    /// <summary>The next older source of the same buff.</summary>
    public BuffSourceInfo Next;

    public PoolObjectHandle<Entity> Entity;
    public int Lvl;
    public int RefreshTimeMs;
    public BuffLevelInfo LvlRes;

    /// <summary>0 or less means that the source never runs out.</summary>
    public int LifeTimeMs;

    public static BuffSourceInfo Alloc(Entity ent, BuffSourceInfo next)
    {
        BuffSourceInfo source = ObjectPool<BuffSourceInfo>.Default.Alloc();
        source.Entity = ent;
        source.Next = next;
        return source;
    }

    public void Recycle()
    {
        Entity = default;
        Next = null;
        ObjectPool<BuffSourceInfo>.Default.Recycle(this);
    }
}
