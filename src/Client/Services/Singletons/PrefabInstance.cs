namespace Vexmoor.Client;

/// <summary>The base of a component that lives on a copy of a template.</summary>
public abstract class PrefabInstance : Component
{
    /// <summary>
    /// The component on a copy of the template, added if the template lacks it; none for a missing template.
    /// With <paramref name="usePool"/> or <paramref name="useBundle"/> the key is a resource key, else the name of a built-in template.
    /// </summary>
    public static PrefabInstance? Create(
        Type type, string? resKey, bool useBundle, Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot, bool usePool = false)
    {
        if (usePool)
        {
            return ComponentOn(GameObjectPoolMgr.Alloc(resKey, parent, pos, scale, rot), type);
        }

        if (EngineResLoader.LoadAsset<Template>(resKey, useBundle) is not { } template)
        {
            Log.Error("resKey not exsist: " + resKey);
            return null;
        }

        SceneObject? copy = template.Instantiate().IfAlive();
        copy?.Transform.Place(parent, pos, scale, rot);
        return ComponentOn(copy, type);
    }

    public static T? Create<T>(
        string? resKey, bool useBundle, Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot, bool usePool = false)
        where T : PrefabInstance => (T?)Create(typeof(T), resKey, useBundle, parent, pos, scale, rot, usePool);

    /// <summary>Without a parent; a copy that is not pooled stands where its template says.</summary>
    public static T? Create<T>(string? resKey, bool useBundle, bool usePool = false)
        where T : PrefabInstance =>
        (T?)ComponentOn(usePool ? GameObjectPoolMgr.Alloc(resKey) : EngineResLoader.LoadAsset<Template>(resKey, useBundle)?.Instantiate(),
            typeof(T));

    /// <summary>Gives the whole object back to its pool, or destroys it at the end of the frame.</summary>
    public void Destroy(bool usePool)
    {
        if (usePool)
        {
            GameObjectPoolMgr.Recycle(SceneObject);
        }
        else
        {
            SceneObject.Destroy();
        }
    }

    /// <summary>Runs while the copy is made, before it has its parent and its place.</summary>
    protected virtual void OnAwake()
    {
    }

    protected sealed override void OnCreate() => OnAwake();

    private static PrefabInstance? ComponentOn(SceneObject? copy, Type type) =>
        copy is { IsAlive: true } ? (copy.GetComponent(type) ?? copy.AddComponent(type)) as PrefabInstance : null;
}

/// <summary>A component that names its own template with a <see cref="ResourceConfigAttribute"/>.</summary>
public abstract class PrefabInstance<T> : PrefabInstance
    where T : PrefabInstance<T>
{
    public static string? ResKey { get; } = ResourceConfigAttribute.GetResouceKey<T>();

    public static bool UseBundle { get; } = ResourceConfigAttribute.GetUseBundle<T>();

    public static T? Create(string? resKey, bool useBundle, Transform? parent, bool usePool = false) =>
        Create<T>(resKey, useBundle, parent, Vector3.Zero, Vector3.One, Quaternion.Identity, usePool);

    public static T? Create(
        string? resKey, bool useBundle, Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot, bool usePool = false) =>
        Create<T>(resKey, useBundle, parent, pos, scale, rot, usePool);

    public static T? Create(Transform? parent, bool usePool = false) => Create(ResKey, UseBundle, parent, usePool);

    public static T? Create(Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot, bool usePool = false) =>
        Create<T>(ResKey, UseBundle, parent, pos, scale, rot, usePool);
}
