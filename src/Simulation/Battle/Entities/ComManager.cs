namespace Vexmoor.Simulation;

/// <summary>The free components of the process, one stack a class.</summary>
public static class ComManager
{
    private static readonly Dictionary<Type, Stack<ComBase>> Free = [];

    /// <summary>Null when the class is no component or cannot be made.</summary>
    public static ComBase AllocCom(Entity entity, Type type)
    {
        if (type == null)
        {
            return null;
        }

        if (!Free.TryGetValue(type, out Stack<ComBase> free))
        {
            Free[type] = free = new Stack<ComBase>();
        }

        ComBase component = free.Count > 0 ? free.Pop() : TypeFactory.CreateInstance(type) as ComBase;
        component?.OnAlloc();
        component?.SetEntity(entity);
        return component;
    }

    public static void RecycleCom(ComBase component)
    {
        component.SetEntity(null);
        component.OnRecycle();
        component.PoolVersion++;
        Free.GetValueOrDefault(component.GetType())?.Push(component);
    }

    public static void ClearAll() => Free.Clear();
}
