namespace Vexmoor.Client;

/// <summary>Copies of templates by resource key, outside the pools. Each gives none for a missing template.</summary>
public static class ResourceManagerExt
{
    public static SceneObject? LoadAndInstantiate(string? resKey, Transform? parent = null) =>
        EngineResLoader.LoadAsset(resKey)?.Instantiate(parent);

    /// <summary>The component of that class on a copy of the template.</summary>
    public static T? LoadAndInstantiate<T>(string? resKey)
        where T : Component => EngineResLoader.LoadAsset(resKey) is { } template && template.Prototype.GetComponent<T>() != null
        ? template.Instantiate().GetComponent<T>()
        : null;

    public static SceneObject? LoadAndInstantiate(string? resKey, Vector3 pos, Vector3 scale) =>
        LoadAndInstantiate(resKey, null, pos, scale, Quaternion.Identity);

    public static SceneObject? LoadAndInstantiate(string? resKey, Vector3 pos, Vector3 scale, Quaternion rot) =>
        LoadAndInstantiate(resKey, null, pos, scale, rot);

    public static SceneObject? LoadAndInstantiate(string? resKey, Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot)
    {
        SceneObject? copy = LoadAndInstantiate(resKey).IfAlive();
        copy?.Transform.Place(parent, pos, scale, rot);
        return copy;
    }
}
