namespace Vexmoor.Simulation;

/// <summary>A record that names a class without state: one instance of that class serves every record of the thread.</summary>
public abstract class SharedClassRes<TFamily> : SerializableMeta where TFamily : class
{
    [field: ThreadStatic]
    private static Dictionary<Type, TFamily> Instances => field ??= [];

    /// <summary>None when the record names no class of the family.</summary>
    protected TFamily Instance { get; private set; }

    public override void OnAfterDeserialize()
    {
        base.OnAfterDeserialize();
        Instance = InstanceOf(Type);
    }

    public override void SetType(Type t)
    {
        base.SetType(t);
        Instance = InstanceOf(Type);
    }

    private static TFamily? InstanceOf(Type type)
    {
        if (type == null)
        {
            return null;
        }

        if (!Instances.TryGetValue(type, out TFamily instance))
        {
            Instances[type] = instance = TypeFactory.CreateInstance(type) as TFamily;
        }

        return instance;
    }
}
