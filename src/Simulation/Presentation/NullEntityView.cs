/*
 * Stands in for an entity's picture when nothing is shown; its commands do nothing, so an entity
 * can go through its whole life without a check for a missing view.
 */
namespace Vexmoor.Simulation;

/// <summary>An entity that nobody sees.</summary>
public sealed class NullEntityView : IEntityView
{
    /// <summary>
    /// Shared by many entities at once, so it must stay free of state.
    /// </summary>
    public static readonly NullEntityView Instance = new();

    public bool HasModel => false;

    public void PreInitialize(Entity entity, EntityRes res, EntityCreateInfo createInfo) { }

    public void Initialize() { }

    public void Uninitialize() { }

    public void PostUninitialize() { }

    public void UpdatePresentation() { }

    public void PlaceAt(Vector2d pos) { }

    public IAuraView? ShowAura(string resPath, uint skinId, long radius, uint campId) => null;

    public void PlayAnim(string anim, int priority, float animSeconds, float commandSeconds) { }

    public void DetachModel() { }

    public void StopAnim(string anim) { }

    public void ChangePerformerRes(PerformerChangeNode change) { }

    public void RevertPerformerRes(PerformerChangeNode change) { }

    public void InitModel() { }
}
