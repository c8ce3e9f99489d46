namespace Vexmoor.Simulation;

/// <summary>The picture of one entity.</summary>
public interface IEntityView
{
    bool HasModel { get; }

    /// <summary>Called before the entity has any component.</summary>
    void PreInitialize(Entity entity, EntityRes res, EntityCreateInfo createInfo);

    /// <summary>Called when all components are there and the entity is not yet enabled.</summary>
    void Initialize();

    /// <summary>Called before the components go.</summary>
    void Uninitialize();

    /// <summary>Called last, when the entity is empty.</summary>
    void PostUninitialize();

    void UpdatePresentation();

    /// <summary>Puts the model on the ground at a point of the board at once, wherever it was shown.</summary>
    void PlaceAt(Vector2d pos);

    /// <summary>Shows a ring in the camp's colour around the entity; null when there is nothing to show.</summary>
    IAuraView? ShowAura(string resPath, uint skinId, long radius, uint campId);

    /// <summary>
    /// Plays an animation, stretched to <paramref name="animSeconds"/> unless that is 0. While the model is not there the command
    /// waits, for at most <paramref name="commandSeconds"/> when that is above 0.
    /// </summary>
    void PlayAnim(string anim, int priority, float animSeconds, float commandSeconds);

    /// <summary>Leaves the model in the scene, to play out after the entity is gone.</summary>
    void DetachModel();

    void StopAnim(string anim);

    /// <summary>Asks for another model until the request is reverted. The view forgets all requests when the entity goes.</summary>
    void ChangePerformerRes(PerformerChangeNode change);

    void RevertPerformerRes(PerformerChangeNode change);

    /// <summary>Loads the model now, unless it is there.</summary>
    void InitModel();
}
