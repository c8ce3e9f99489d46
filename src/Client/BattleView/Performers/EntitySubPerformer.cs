namespace Vexmoor.Client;

/// <summary>A part of a model that follows the entity by itself.</summary>
public class EntitySubPerformer : Component
{
    public Entity? Entity { get; private set; }

    public void Initialize(Entity entity)
    {
        Entity = entity;
        OnInitialize();
    }

    public void Uninitialize()
    {
        OnUninitialize();
        Entity = null;
    }

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnUninitialize()
    {
    }
}
