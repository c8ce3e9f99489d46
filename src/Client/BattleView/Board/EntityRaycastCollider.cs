namespace Vexmoor.Client;

/// <summary>Ties a touched object to an entity.</summary>
public class EntityRaycastCollider : Component
{
    [Runtime]
    public Entity? Entity { get; set; }
}
