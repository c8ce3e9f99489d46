namespace Vexmoor.Core;

/// <summary>A pool whose class of objects is known only at run time.</summary>
public interface IObjectPool
{
    void Clear();

    object AllocObject();

    /// <summary>Ignores an object that is not of the pool's class.</summary>
    void RecycleObject(object? obj);
}
