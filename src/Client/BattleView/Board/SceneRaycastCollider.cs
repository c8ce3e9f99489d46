namespace Vexmoor.Client;

/// <summary>A clickable object of the surroundings.</summary>
public sealed class SceneRaycastCollider : EntityRaycastCollider;
