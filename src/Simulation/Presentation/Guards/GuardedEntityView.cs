/*
 * Passes each call on an entity's picture through Guarded, so a fault in the picture does not
 * break off the entity's own life cycle. Arguments travel in a tuple beside a static lambda, which
 * therefore captures nothing and needs no closure per call. Queries go through Guarded.Get and
 * commands through Guarded.Call.
 */
namespace Vexmoor.Simulation;

/// <summary>Catches and logs the exceptions of an entity's view.</summary>
internal sealed class GuardedEntityView(IEntityView view) : IEntityView
{
    /// <summary>
    /// Unguarded.Of reads this to hand the real view to code that needs its concrete type; calls
    /// made on it are no longer guarded.
    /// </summary>
    public IEntityView Inner => view;

    public bool HasModel => Guarded.Get(static view => view.HasModel, view);

    public void PreInitialize(Entity entity, EntityRes res, EntityCreateInfo createInfo) =>
        Guarded.Call(static x => x.view.PreInitialize(x.entity, x.res, x.createInfo), (view, entity, res, createInfo));

    public void Initialize() => Guarded.Call(static view => view.Initialize(), view);

    public void Uninitialize() => Guarded.Call(static view => view.Uninitialize(), view);

    public void PostUninitialize() => Guarded.Call(static view => view.PostUninitialize(), view);

    public void UpdatePresentation() => Guarded.Call(static view => view.UpdatePresentation(), view);

    public void PlaceAt(Vector2d pos) => Guarded.Call(static x => x.view.PlaceAt(x.pos), (view, pos));

    /// <summary>
    /// Two guards are at work here: Guarded.Get covers the making of the ring, and Around wraps the
    /// ring so that its later calls are covered too. When there is no ring, Around hands on null.
    /// </summary>
    public IAuraView? ShowAura(string resPath, uint skinId, long radius, uint campId) =>
        GuardedAuraView.Around(Guarded.Get(
            static x => x.view.ShowAura(x.resPath, x.skinId, x.radius, x.campId),
            (view, resPath, skinId, radius, campId)));

    public void PlayAnim(string anim, int priority, float animSeconds, float commandSeconds) =>
        Guarded.Call(
            static x => x.view.PlayAnim(x.anim, x.priority, x.animSeconds, x.commandSeconds),
            (view, anim, priority, animSeconds, commandSeconds));

    public void DetachModel() => Guarded.Call(static view => view.DetachModel(), view);

    public void StopAnim(string anim) => Guarded.Call(static x => x.view.StopAnim(x.anim), (view, anim));

    public void ChangePerformerRes(PerformerChangeNode change) =>
        Guarded.Call(static x => x.view.ChangePerformerRes(x.change), (view, change));

    public void RevertPerformerRes(PerformerChangeNode change) =>
        Guarded.Call(static x => x.view.RevertPerformerRes(x.change), (view, change));

    public void InitModel() => Guarded.Call(static view => view.InitModel(), view);
}
