namespace Vexmoor.Client;

public static partial class Utility
{
    /// <summary>At the end of the frame.</summary>
    public static void SafeDestroy(EngineObject? obj) => obj?.Destroy();

    public static void DestroyImmediate(EngineObject? obj) => obj?.DestroyNow();

    public static T RequireComponent<T>(SceneObject go)
        where T : Component, new() => go.GetOrAddComponent<T>();

    public static T? FindParent<T>(Transform? node, bool includeSelf = true)
        where T : class => node.IfAlive()?.GetComponentInParent<T>(includeSelf);

    /// <summary>An active object by its name or path. After a leading "?" only the first piece has to be active.</summary>
    public static SceneObject? FindGoByPath(string? path)
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }

        if (path[0] != '?')
        {
            return SceneObject.Find(path);
        }

        string[] pieces = path[1..].Split('/', 2);
        var first = SceneObject.Find(pieces[0]);
        return pieces is [_, var rest] ? first?.Transform.Find(rest)?.SceneObject : first;
    }

    /// <summary>Destroys the children at once, but for those named <paramref name="exc"/>.</summary>
    public static void RemoveAllChild(Transform? node, string? exc = null)
    {
        for (int i = (node?.ChildCount ?? 0) - 1; i >= 0; i = Math.Min(i, node.ChildCount) - 1)
        {
            if (node!.GetChild(i).Name != exc)
            {
                node.GetChild(i).SceneObject.DestroyNow();
            }
        }
    }

    public static bool IsChildOf(Transform? child, Transform? parent) =>
        child != null && parent != null && (child == parent || child.IsChildOf(parent));

    /// <summary>Shows or hides by scale, so that the object stays active.</summary>
    public static void SetActive(RectTransform rect, bool isActive) => rect.LocalScale = isActive ? Vector3.One : Vector3.Zero;

    public static void ResetTransfrom(Transform node, Transform? parent) =>
        node.Place(parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    /// <summary>On the object and all below it.</summary>
    public static void SetLayer(SceneObject? go, int layer) => go?.SetLayerRecursively(layer);

    public static void SetLayer(Transform? node, int layer) => SetLayer(node?.SceneObject, layer);

    public static void SetLayer(SceneObject? go, string name) =>
        SetLayer(go, Layers.NameToLayer(name) is >= 0 and int layer
            ? layer
            : throw new ArgumentException(Spelling.Unknown("layer", name, Layers.Names)));

    /// <summary>Does nothing when the object itself has that layer already.</summary>
    public static void SetLayerSimple(SceneObject? go, int layer)
    {
        if (go?.Layer != layer)
        {
            SetLayer(go, layer);
        }
    }

    public static void SetLayerSimple(Transform? node, int layer) => SetLayerSimple(node?.SceneObject, layer);

    public static void AdjustToParentLayer(SceneObject? go)
    {
        if (go?.Transform.Parent is { } parent)
        {
            SetLayerSimple(go, parent.SceneObject.Layer);
        }
    }

    public static void AdjustToParentLayer(Transform? node) => AdjustToParentLayer(node?.SceneObject);

    /// <summary>Lets the components of the object and all below it load now. What its template names was read with the template.</summary>
    public static void Warmup(SceneObject? go)
    {
        foreach (IWarmuppable part in go.IfAlive()?.GetComponentsInChildren<IWarmuppable>(includeInactive: true) ?? [])
        {
            part.Warmup();
        }
    }
}
