namespace Vexmoor.Simulation;

/// <summary>
/// Stands between the rules and whoever shows them. A view that throws is logged and answers as if it had nothing to show: an
/// exception that reached the rules would cut their frame short on this client alone.
/// </summary>
internal sealed class GuardedPresenter(IBattlePresenter presenter) : IBattlePresenter
{
    public BattlePlayer? LockPlayer => Guarded.Get(static presenter => presenter.LockPlayer, presenter);

    public IAreaView CreateAreaView(BattleArea area) =>
        Guarded.Get(static x => x.presenter.CreateAreaView(x.area), (presenter, area)) is { } view
            ? new GuardedAreaView(view)
            : NullAreaView.Instance;

    public IEntityView CreateEntityView() =>
        Guarded.Get(static presenter => presenter.CreateEntityView(), presenter) is { } view
            ? new GuardedEntityView(view)
            : NullEntityView.Instance;

    public void WarmupArt(string resPath, uint skinId, int instanceCount) =>
        Guarded.Call(
            static x => x.presenter.WarmupArt(x.resPath, x.skinId, x.instanceCount),
            (presenter, resPath, skinId, instanceCount));

    public void WarmupAudio(string audioPath, uint skinId) =>
        Guarded.Call(static x => x.presenter.WarmupAudio(x.audioPath, x.skinId), (presenter, audioPath, skinId));

    public void WarmupModel(ResMetaPerformer model, uint skinId) =>
        Guarded.Call(static x => x.presenter.WarmupModel(x.model, x.skinId), (presenter, model, skinId));

    public void WarmupBuffEffects(BuffRes buff, uint skinId) =>
        Guarded.Call(static x => x.presenter.WarmupBuffEffects(x.buff, x.skinId), (presenter, buff, skinId));
}
