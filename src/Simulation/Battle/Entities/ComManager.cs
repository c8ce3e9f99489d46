namespace Vexmoor.Simulation;

/// <summary>The thread's free components, one stack a class.</summary>
public static class ComManager
{
    [field: ThreadStatic]
    private static ClassPools<ComBase> Free => field ??= new();

    /// <summary>Null when the class is no component or cannot be made.</summary>
    public static ComBase? AllocCom(Entity entity, Type type)
    {
        ComBase component = Free.Alloc(type);
        component?.OnAlloc();
        component?.SetEntity(entity);
        return component;
    }

    public static void RecycleCom(ComBase component)
    {
        component.SetEntity(null);
        component.OnRecycle();
        component.PoolVersion++;
        Free.Recycle(component);
    }

    public static void ClearAll() => Free.Clear();
}
