/*
 * Stands in for a board's picture when nothing is shown: commands do nothing and queries answer at
 * once with an empty result. Callers can thus run the same path with or without a picture, as long
 * as they accept null for avatars, rings and effect objects.
 */
namespace Vexmoor.Simulation;

/// <summary>A board that nobody sees.</summary>
public sealed class NullAreaView : IAreaView
{
    /// <summary>
    /// One instance serves all boards, which works because it holds no state.
    /// </summary>
    public static readonly NullAreaView Instance = new();

    public bool Visible => false;

    public IAvatarView? SelfChessPlayer => null;

    public Vector2d SceneOffset => default;

    public void Uninitialize() { }

    public void AddChessPlayer(uint playerId) { }

    public IAvatarView? FindChessPlayer(uint campId) => null;

    public void ShowEffect(PlayEffectConfig config, IEntityView performer) { }

    public void ShowEffect(PlayEffectConfig config, IEntityView performer, long facing) { }

    public void ShowEffect(FnPlayEffectMeta effect, Entity entity, uint skinId) { }

    public void ShowLineEffect(FnPlayLineEffectMeta effect, IEntityView from, IEntityView to, uint skinId) { }

    /// <summary>
    /// The default has 0 for both picture and sound, which stands for none.
    /// </summary>
    public PreCastEffect ShowPreCastEffect(SkillPreCastEffectItem item, IEntityView performer, uint skinId) => default;

    public void EndPreCastEffect(PreCastEffect effect, float seconds)
    {
    }

    public void PlayEffect(string resPath, in EffectPlacement placement, long? facing, float seconds) { }

    public void PlayLineEffect(string resPath, uint skinId, in LineEnd start, in LineEnd end, long scale, float seconds) { }

    /// <summary>
    /// True means that loading is over. False would keep a caller that waits for the effect waiting
    /// for good, as nothing is ever loaded here.
    /// </summary>
    public bool PrepareEffect(string resPath, uint skinId) => true;

    public IEffectObject? CreateEffect(string resPath, uint skinId, in EffectPlacement placement, long? depthScale) => null;

    public IAuraView? ShowAura(string resPath, uint skinId, Vector2d pos, long radius, uint campId) => null;

    public void AddPresentationUpdator(IPresentationUpdator updator) { }

    public void RemovePresentationUpdator(IPresentationUpdator updator) { }

    /// <summary>
    /// 0 is the handle for no sound, so a later StopSound with it has nothing to stop.
    /// </summary>
    public uint PlaySound(string audioPath, IEntityView performer, uint skinId, float volume, bool follow, bool loop) => 0;

    public void StopSound(uint handle) { }
}
