/*
 * Keeps at most one live instance per subclass, built from the template that the subclass names.
 * The CreateInstance overloads all end in the one with a full placement. That one ignores what
 * Create returns, because OnAwake has by then stored the component in _instance, listed it in
 * PrefabSingletonTable and run Initialize. OnDestroy undoes these steps, also when the object is
 * destroyed by other means than DestroyInstance.
 */
namespace Vexmoor.Client;

/// <summary>A component made from a template of which there is at most one: a window, a camera, the audio manager.</summary>
public abstract class PrefabSingleton<T> : PrefabInstance<T>, IInitializable
    where T : PrefabSingleton<T>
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

    public static void CreateInstance() => CreateInstance(ResKey, UseBundle);

    public static void CreateInstance(Transform? parent) => CreateInstance(ResKey, UseBundle, parent);

    public static void CreateInstance(Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot) =>
        CreateInstance(ResKey, UseBundle, parent, pos, scale, rot);

    /// <summary>
    /// Without a parent the copy goes under the shared root, which is created on first use. A null
    /// given to the overloads with a parent is passed on as null.
    /// </summary>
    public static void CreateInstance(string? resKey, bool useBundle) =>
        CreateInstance(resKey, useBundle, PrefabSingletonRoot.Instance.Root);

    public static void CreateInstance(string? resKey, bool useBundle, Transform? parent) =>
        CreateInstance(resKey, useBundle, parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    public static void CreateInstance(string? resKey, bool useBundle, Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot)
    {
        if (_instance == null)
        {
            Create(resKey, useBundle, parent, pos, scale, rot);
        }
    }

    /// <summary>Destroys the instance's whole object inside this call.</summary>
    public static void DestroyInstance() => _instance?.SceneObject.DestroyNow();

    /// <summary>Reads the template now, so that the creation is quick later.</summary>
    public static void PreLoadRes() => _ = EngineResLoader.LoadAsset<Template>(ResKey, UseBundle)?.Prototype;

    public virtual void Initialize()
    {
    }

    public virtual void Uninitialize()
    {
    }

    protected override void OnAwake()
    {
        if (_instance != null)
        {
            // This copy never became _instance, so its OnDestroy returns early and leaves the
            // first one registered.
            DestroyNow();
            return;
        }

        Name = Name.Replace("(Clone)", "");
        PrefabSingletonTable.AddSingleton(this);
        // Set before Initialize, so that code called from there finds this object through Instance
        // instead of creating another.
        _instance = (T)this;
        try
        {
            Initialize();
        }
        finally
        {
            Singletons.Created(DestroyInstance);
        }
    }

    protected override void OnDestroy()
    {
        if (_instance != this)
        {
            return;
        }

        // Uninitialize can still reach this object through Instance and the table, as both are
        // cleared only afterwards.
        Guarded.Call(Uninitialize);
        PrefabSingletonTable.RemoveSingleton(this);
        _instance = null;
        Singletons.Destroyed(DestroyInstance);
        if (UseBundle)
        {
            EngineResLoader.UnloadAsset(ResKey);
        }
    }
}
