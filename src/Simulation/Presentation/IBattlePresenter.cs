namespace Vexmoor.Simulation;

/// <summary>The shown half of a match as the rules see it. Nothing it answers may decide a rule.</summary>
public interface IBattlePresenter
{
    /// <summary>The player whose board this client shows and operates.</summary>
    BattlePlayer? LockPlayer { get; }

    /// <summary>Called while the area initialises, before it has entities.</summary>
    IAreaView CreateAreaView(BattleArea area);

    /// <summary>A view that stays with one pooled entity object through all its lives.</summary>
    IEntityView CreateEntityView();

    void WarmupArt(string resPath, uint skinId, int instanceCount);

    void WarmupAudio(string audioPath, uint skinId);

    void WarmupModel(ResMetaPerformer model, uint skinId);

    /// <summary>Preloads the effects that a buff shows on its holder.</summary>
    void WarmupBuffEffects(BuffRes buff, uint skinId);
}
