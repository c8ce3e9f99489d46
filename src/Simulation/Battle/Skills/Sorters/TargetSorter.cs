namespace Vexmoor.Simulation;

/// <summary>Turns a candidate into a number by which searches keep the best one.</summary>
[TypeRegister(typeof(TargetSorter), true)]
public abstract class TargetSorter
{
    public abstract long GetSortKey(TargetSorterRes res, Entity src, Entity target);
}

/// <summary>A sorter with a parameter record.</summary>
public abstract class TargetSorter<TMeta> : TargetSorter where TMeta : class
{
    public sealed override long GetSortKey(TargetSorterRes res, Entity src, Entity target)
    {
        return res.Meta is TMeta meta ? GetSortKey(meta, src, target) : 0;
    }

    protected abstract long GetSortKey(TMeta meta, Entity src, Entity target);
}
