namespace Vexmoor.Client;

/// <summary>The base of a manager that is a component: one instance, on an object of its own under the entry object.</summary>
public abstract class MonoSingleton<T> : Component, IInitializable
    where T : MonoSingleton<T>
{
    private static readonly bool AutoCreate = AutoCreateSingletonAttribute.Check<T>();
    private static T? _instance;

    /// <summary>Null until created, unless the class carries <see cref="AutoCreateSingletonAttribute"/>.</summary>
    public static T Instance
    {
        get
        {
            if (_instance == null && AutoCreate)
            {
                CreateInstance();
            }

            return _instance!;
        }
    }

    public static bool HasInstance => _instance != null;

    public static void CreateInstance() => CreateInstance(typeof(T));

    /// <summary>Makes the instance one of a subclass.</summary>
    public static void CreateInstance(Type type)
    {
        if (_instance == null)
        {
            new SceneObject(type.Name, SceneObject.Find(GameServices.RootName)?.Transform).AddComponent(type);
        }
    }

    public static void DestroyInstance() => _instance?.SceneObject.DestroyNow();

    public virtual void Initialize()
    {
    }

    public virtual void Uninitialize()
    {
    }

    protected override void OnCreate()
    {
        if (_instance != null)
        {
            DestroyNow();
            return;
        }

        _instance = (T)this;
        try
        {
            Initialize();
        }
        finally
        {
            Singletons.Created(Discard);
        }
    }

    protected override void OnDestroy()
    {
        if (_instance != this)
        {
            return;
        }

        Guarded.Call(Uninitialize);
        _instance = null;
        Singletons.Destroyed(Discard);
    }

    // The entry object itself must stay until the older managers below it are gone.
    private static void Discard()
    {
        if (_instance?.Name == GameServices.RootName)
        {
            _instance.DestroyNow();
            return;
        }

        DestroyInstance();
    }
}
