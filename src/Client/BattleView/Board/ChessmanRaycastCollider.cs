namespace Vexmoor.Client;

/// <summary>The touchable body of a piece.</summary>
public sealed class ChessmanRaycastCollider : EntityRaycastCollider
{
    public static void Mount(SceneObject node, Entity entity, float radius, float height)
    {
        CapsuleCollider body = node.GetOrAddComponent<CapsuleCollider>();
        body.Radius = radius;
        body.Height = height;
        body.Center = new Vector3(0, height / 2, 0);
        body.Enabled = true;
        node.GetOrAddComponent<ChessmanRaycastCollider>().Entity = entity;
    }

    /// <summary>The components stay, switched off, for the node's next entity.</summary>
    public static void Unmount(SceneObject node)
    {
        node.GetComponent<CapsuleCollider>()?.Enabled = false;
        node.GetComponent<ChessmanRaycastCollider>()?.Entity = null;
    }
}
