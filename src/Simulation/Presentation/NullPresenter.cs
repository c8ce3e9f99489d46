/*
 * Hands out the shared null views and ignores requests to preload. Presenter.Current falls back to
 * it while no presenter is set on the thread.
 */
namespace Vexmoor.Simulation;

/// <summary>Shows nothing; the host player's board counts as the watched one.</summary>
public sealed class NullPresenter : IBattlePresenter
{
    public static readonly NullPresenter Instance = new();

    /// <summary>
    /// Read anew from the current battle on each call; null while there is no battle.
    /// </summary>
    public BattlePlayer? LockPlayer => BattleContext.Current?.HostPlayer;

    public IAreaView CreateAreaView(BattleArea area) => NullAreaView.Instance;

    public IEntityView CreateEntityView() => NullEntityView.Instance;

    public void WarmupArt(string resPath, uint skinId, int instanceCount) { }

    public void WarmupAudio(string audioPath, uint skinId) { }

    public void WarmupModel(ResMetaPerformer model, uint skinId) { }

    public void WarmupBuffEffects(BuffRes buff, uint skinId) { }
}
