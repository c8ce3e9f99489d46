namespace Vexmoor.Client;

/// <summary>Small conveniences on scene objects.</summary>
public static class SceneExtensions
{
    /// <summary>Does nothing for a missing object.</summary>
    public static void TrySetActive(this SceneObject? go, bool state) => go?.SetActive(state);

    /// <summary>Lays the children out now instead of at the end of the frame.</summary>
    public static void ForceLayout(this LayoutGroup group) => Layout.RebuildNow(group.Transform);

    /// <summary>Puts the node under a parent, with these local values.</summary>
    public static void Place(this Transform node, Transform? parent, Vector3 position, Vector3 scale, Quaternion rotation)
    {
        node.SetParent(parent);
        node.LocalPosition = position;
        node.LocalScale = scale;
        node.LocalRotation = rotation;
    }
}
