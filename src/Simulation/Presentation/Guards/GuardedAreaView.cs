/*
 * Forwards the calls on a board's view to the wrapped view through Guarded, which takes a lambda
 * and the values it needs. On the way in, entity views pass through Unguarded.Of, so that the
 * inner view deals with its own objects; on the way out, avatars, effects and auras get guards of
 * their own. The lambdas are static and receive their values as a tuple, so a call creates no
 * closure.
 */
namespace Vexmoor.Simulation;

/// <summary>Catches and logs the exceptions of a board's view, and of every view that it hands out.</summary>
internal sealed class GuardedAreaView(IAreaView view) : IAreaView
{
    // Kept, as they are asked for with every piece that is moved. Each fight brings a new visitor.
    private GuardedAvatarView _self, _found;

    public IAreaView Inner => view;

    public bool Visible => Guarded.Get(static view => view.Visible, view);

    /// <summary>
    /// GuardOf keeps this wrapper in _self, apart from _found, so that asking for the own avatar
    /// and a visitor in turn does not replace either.
    /// </summary>
    public IAvatarView? SelfChessPlayer => GuardOf(Guarded.Get(static view => view.SelfChessPlayer, view), ref _self);

    public Vector2d SceneOffset => Guarded.Get(static view => view.SceneOffset, view);

    public void Uninitialize() => Guarded.Call(static view => view.Uninitialize(), view);

    public void AddChessPlayer(uint playerId) => Guarded.Call(static x => x.view.AddChessPlayer(x.playerId), (view, playerId));

    public IAvatarView? FindChessPlayer(uint campId) =>
        GuardOf(Guarded.Get(static x => x.view.FindChessPlayer(x.campId), (view, campId)), ref _found);

    /// <summary>
    /// The tuple element is named because a method call gives it no name for the lambda to use.
    /// </summary>
    public void ShowEffect(PlayEffectConfig config, IEntityView performer) =>
        Guarded.Call(static x => x.view.ShowEffect(x.config, x.performer), (view, config, performer: Unguarded.Of(performer)));

    public void ShowEffect(PlayEffectConfig config, IEntityView performer, long facing) =>
        Guarded.Call(
            static x => x.view.ShowEffect(x.config, x.performer, x.facing),
            (view, config, performer: Unguarded.Of(performer), facing));

    public void ShowEffect(FnPlayEffectMeta effect, Entity entity, uint skinId) =>
        Guarded.Call(static x => x.view.ShowEffect(x.effect, x.entity, x.skinId), (view, effect, entity, skinId));

    public void ShowLineEffect(FnPlayLineEffectMeta effect, IEntityView from, IEntityView to, uint skinId) =>
        Guarded.Call(
            static x => x.view.ShowLineEffect(x.effect, x.from, x.to, x.skinId),
            (view, effect, from: Unguarded.Of(from), to: Unguarded.Of(to), skinId));

    /// <summary>
    /// The PreCastEffect is handed out unwrapped, and EndPreCastEffect passes the same value back
    /// in.
    /// </summary>
    public PreCastEffect ShowPreCastEffect(SkillPreCastEffectItem item, IEntityView performer, uint skinId) =>
        Guarded.Get(
            static x => x.view.ShowPreCastEffect(x.item, x.performer, x.skinId),
            (view, item, performer: Unguarded.Of(performer), skinId));

    public void EndPreCastEffect(PreCastEffect effect, float seconds) =>
        Guarded.Call(static x => x.view.EndPreCastEffect(x.effect, x.seconds), (view, effect, seconds));

    /// <summary>
    /// A lambda cannot use an in parameter, so the placement has to travel in the tuple.
    /// Unguarded.Of takes it whole, as its Anchor may be a guarded view.
    /// </summary>
    public void PlayEffect(string resPath, in EffectPlacement placement, long? facing, float seconds) =>
        Guarded.Call(
            static x => x.view.PlayEffect(x.resPath, x.placement, x.facing, x.seconds),
            (view, resPath, placement: Unguarded.Of(placement), facing, seconds));

    public void PlayLineEffect(string resPath, uint skinId, in LineEnd start, in LineEnd end, long scale, float seconds) =>
        Guarded.Call(
            static x => x.view.PlayLineEffect(x.resPath, x.skinId, x.start, x.end, x.scale, x.seconds),
            (view, resPath, skinId, start: Unguarded.Of(start), end: Unguarded.Of(end), scale, seconds));

    public bool PrepareEffect(string resPath, uint skinId) =>
        Guarded.Get(static x => x.view.PrepareEffect(x.resPath, x.skinId), (view, resPath, skinId));

    /// <summary>
    /// The placement loses its guard on the way in, and the new effect gets one on the way out, so
    /// that later calls on it are covered too.
    /// </summary>
    public IEffectObject? CreateEffect(string resPath, uint skinId, in EffectPlacement placement, long? depthScale) =>
        GuardedEffectObject.Around(Guarded.Get(
            static x => x.view.CreateEffect(x.resPath, x.skinId, x.placement, x.depthScale),
            (view, resPath, skinId, placement: Unguarded.Of(placement), depthScale)));

    public IAuraView? ShowAura(string resPath, uint skinId, Vector2d pos, long radius, uint campId) =>
        GuardedAuraView.Around(Guarded.Get(
            static x => x.view.ShowAura(x.resPath, x.skinId, x.pos, x.radius, x.campId),
            (view, resPath, skinId, pos, radius, campId)));

    public void AddPresentationUpdator(IPresentationUpdator updator) =>
        Guarded.Call(static x => x.view.AddPresentationUpdator(x.updator), (view, updator));

    /// <summary>
    /// Passes the updator on as it came, just as AddPresentationUpdator does, so the inner view can
    /// match the two by reference.
    /// </summary>
    public void RemovePresentationUpdator(IPresentationUpdator updator) =>
        Guarded.Call(static x => x.view.RemovePresentationUpdator(x.updator), (view, updator));

    public uint PlaySound(string audioPath, IEntityView performer, uint skinId, float volume, bool follow, bool loop) =>
        Guarded.Get(
            static x => x.view.PlaySound(x.audioPath, x.performer, x.skinId, x.volume, x.follow, x.loop),
            (view, audioPath, performer: Unguarded.Of(performer), skinId, volume, follow, loop));

    public void StopSound(uint handle) => Guarded.Call(static x => x.view.StopSound(x.handle), (view, handle));

    /// <summary>
    /// Reuses the last wrapper while the avatar is the same object, and replaces it through the ref
    /// field when another comes. A null avatar gives null and leaves the stored wrapper in place.
    /// </summary>
    private static IAvatarView? GuardOf(IAvatarView avatar, ref GuardedAvatarView last) =>
        avatar == null ? null : last?.Inner == avatar ? last : last = new GuardedAvatarView(avatar);
}
