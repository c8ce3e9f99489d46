/*
 * Projects the middle of a node's collider, or the node's position when that is neither a box nor
 * a capsule, through the main camera, and looks for covering UI at that pixel.
 */
namespace Vexmoor.Driving;

/// <summary>An object of the 3-D scene. The driver aims at the middle of its collider.</summary>
internal sealed class SceneTarget(Transform node) : Target(node)
{
    public override Vector2 Middle => OnScreen.XY;

    public override bool IsInView => OnScreen.Z > 0 && base.IsInView;

    public override bool IsCovered => Cover != null;

    /// <summary>
    /// Without a main camera this is zero, so IsInView is false, as it needs a positive Z.
    /// </summary>
    private Vector3 OnScreen => Camera.Main?.WorldToScreenPoint(Center) ?? default;

    private Vector3 Center => Node!.GetComponent<Collider>() switch
    {
        BoxCollider box => Node.TransformPoint(box.Center),
        CapsuleCollider capsule => Node.TransformPoint(capsule.Center),
        _ => Node.Position,
    };

    private RectTransform? Cover => UIRaycast.First(Middle) is { } hit && Shown.IsSolid(hit) ? hit : null;

    public override Touch Aim()
    {
        if (!IsInView)
        {
            return Touch.Refused("is off screen");
        }

        return new Touch(Middle, Cover is { } cover ? $"is covered by {Shown.PathOf(cover)}" : null);
    }
}
