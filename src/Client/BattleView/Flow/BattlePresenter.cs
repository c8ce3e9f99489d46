/*
 * Builds the views that the simulation asks for and passes its warm-up requests on to ArtWarmup.
 * BattleWorld makes it Presenter.Current before the session exists, and Unload puts NullPresenter
 * back.
 */
namespace Vexmoor.Client;

/// <summary>Gives the simulation the client's pictures.</summary>
public sealed class BattlePresenter : IBattlePresenter
{
    public BattlePlayer? LockPlayer => BattleStuff.LockPlayer;

    public IAreaView CreateAreaView(BattleArea area) => new BattleAreaArt(area);

    public IEntityView CreateEntityView() => new EntityPerformerCtrl();

    public void WarmupArt(string resPath, uint skinId, int instanceCount) => ArtWarmup.Art(resPath, skinId, instanceCount);

    public void WarmupAudio(string audioPath, uint skinId) => ArtWarmup.Audio(audioPath, skinId);

    /// <summary>
    /// Warmed up as art, with the model's InitCnt as the instance count.
    /// </summary>
    public void WarmupModel(ResMetaPerformer model, uint skinId) => ArtWarmup.Art(model.ResPath, skinId, model.InitCnt);

    public void WarmupBuffEffects(BuffRes buff, uint skinId) => ArtWarmup.BuffEffects(buff, skinId);
}
