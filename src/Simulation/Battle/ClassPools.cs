namespace Vexmoor.Simulation;

/// <summary>
/// One free stack for each registered class of a family. Objects come back as they were left. A class that is asked for again gets
/// several new ones at once, so that few frames allocate.
/// </summary>
internal sealed class ClassPools<TBase>
    where TBase : class
{
    private const int Batch = 4;

    private readonly Dictionary<Type, Stack<TBase>> _free = [];

    /// <summary>Null when the class is missing or not of the family.</summary>
    public TBase? Alloc(Type type)
    {
        if (type == null)
        {
            return null;
        }

        int missing = Batch;
        if (!_free.TryGetValue(type, out Stack<TBase> free))
        {
            _free[type] = free = [];
            missing = 1;
        }

        if (free.TryPop(out TBase item))
        {
            return item;
        }

        while (missing-- > 0 && TypeFactory.CreateInstance(type) is TBase made)
        {
            free.Push(made);
        }

        return free.TryPop(out item) ? item : null;
    }

    /// <summary>Makes one more ahead.</summary>
    public void Reserve(Type type)
    {
        if (TypeFactory.CreateInstance(type) is TBase item)
        {
            Recycle(item);
        }
    }

    public void Recycle(TBase item)
    {
        if (!_free.TryGetValue(item.GetType(), out Stack<TBase> free))
        {
            _free[item.GetType()] = free = [];
        }

        free.Push(item);
    }

    public void Clear() => _free.Clear();
}
