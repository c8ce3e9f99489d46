namespace Vexmoor.Client;

/// <summary>A singleton that is a data asset, loaded by the key of its <see cref="ResourceConfigAttribute"/>.</summary>
public abstract class ResourceSingleton<T> : Asset, IInitializable
    where T : ResourceSingleton<T>
{
    private static readonly bool AutoCreate = AutoCreateSingletonAttribute.Check<T>();
    private static readonly bool UseBundle = ResourceConfigAttribute.GetUseBundle<T>();
    private static T? _instance;

    public static string? Key { get; } = ResourceConfigAttribute.GetResouceKey<T>();

    /// <summary>
    /// Null until created, unless the class carries <see cref="AutoCreateSingletonAttribute"/>; null also when the asset is missing.
    /// </summary>
    public static T Instance
    {
        get
        {
            if (!HasInstance && AutoCreate)
            {
                CreateInstance();
            }

            return _instance.IfAlive()!;
        }
    }

    public static bool HasInstance => _instance is { IsAlive: true };

    public static void CreateInstance()
    {
        if (HasInstance)
        {
            return;
        }

        ContentTypes.Add(typeof(T).Assembly);
        _instance = EngineResLoader.LoadAsset<T>(Key, UseBundle);
        _instance?.Initialize();
        Singletons.Created(Discard);
    }

    /// <summary>The asset lives on, and comes back with its state at the next creation.</summary>
    public static void DestroyInstance()
    {
        if (!HasInstance)
        {
            return;
        }

        _instance!.Uninitialize();
        if (UseBundle)
        {
            EngineResLoader.UnloadAsset(Key);
        }

        _instance = null;
    }

    public virtual void Initialize()
    {
    }

    public virtual void Uninitialize()
    {
    }

    /// <summary>Destroys the asset too, so that the next instance is read anew.</summary>
    private static void Discard()
    {
        T? asset = _instance;
        DestroyInstance();
        asset?.DestroyNow();
    }
}
