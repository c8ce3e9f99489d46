namespace Vexmoor.Simulation;

/// <summary>One free stack for each registered class of a family. Objects come back as they were left.</summary>
internal sealed class ClassPools<TBase>
    where TBase : class
{
    private readonly Dictionary<Type, Stack<TBase>> _free = [];

    /// <summary>Null when the class is missing or not of the family.</summary>
    public TBase Alloc(Type type)
    {
        if (type == null)
        {
            return null;
        }

        return _free.TryGetValue(type, out Stack<TBase> free) && free.TryPop(out TBase item)
            ? item
            : TypeFactory.CreateInstance(type) as TBase;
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
