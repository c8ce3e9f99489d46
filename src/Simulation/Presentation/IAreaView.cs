namespace Vexmoor.Simulation;

/// <summary>The picture of one board.</summary>
public interface IAreaView
{
    bool Visible { get; }

    /// <summary>The owner's avatar, or null.</summary>
    IAvatarView? SelfChessPlayer { get; }

    /// <summary>Where the board lies in the scene, on the ground plane and in fixed point.</summary>
    Vector2d SceneOffset { get; }

    void Uninitialize();

    /// <summary>Puts a player's avatar beside the board.</summary>
    void AddChessPlayer(uint playerId);

    /// <summary>The first avatar of a camp that stands at this board, or null.</summary>
    IAvatarView? FindChessPlayer(uint campId);

    /// <summary>Plays an effect on an entity; nothing without a config or while the board is hidden.</summary>
    void ShowEffect(PlayEffectConfig config, IEntityView performer);

    /// <summary>The same, turned to a facing on the board in fixed-point radians.</summary>
    void ShowEffect(PlayEffectConfig config, IEntityView performer, long facing);

    /// <summary>Plays an effect at, or attached to, an entity; it is loaded in the background when it has to be.</summary>
    void ShowEffect(FnPlayEffectMeta effect, Entity entity, uint skinId);

    /// <summary>Stretches a line effect between nodes of two entities; its ends follow them.</summary>
    void ShowLineEffect(FnPlayLineEffectMeta effect, IEntityView from, IEntityView to, uint skinId);

    /// <summary>Starts the picture and sound of a wind-up. A picture that is removed on a break stays until it is ended.</summary>
    PreCastEffect ShowPreCastEffect(SkillPreCastEffectItem item, IEntityView performer, uint skinId);

    /// <summary>Releases the picture after the given seconds; the sound plays on.</summary>
    void EndPreCastEffect(PreCastEffect effect, float seconds);

    /// <summary>Plays an effect for some seconds, once it is loaded. Without a facing it is not turned.</summary>
    void PlayEffect(string resPath, in EffectPlacement placement, long? facing, float seconds);

    void PlayLineEffect(string resPath, uint skinId, in LineEnd start, in LineEnd end, long scale, float seconds);

    /// <summary>Loads an effect in the background; false as long as that takes.</summary>
    bool PrepareEffect(string resPath, uint skinId);

    /// <summary>Makes an object that stays until it is released; null without a template. A depth scale is taken as it stands.</summary>
    IEffectObject? CreateEffect(string resPath, uint skinId, in EffectPlacement placement, long? depthScale);

    /// <summary>Shows a ring in the camp's colour that stays at a point; null when there is nothing to show.</summary>
    IAuraView? ShowAura(string resPath, uint skinId, Vector2d pos, long radius, uint campId);

    /// <summary>Calls the updater in every drawn frame; it may be removed during such a call.</summary>
    void AddPresentationUpdator(IPresentationUpdator updator);

    void RemovePresentationUpdator(IPresentationUpdator updator);

    /// <summary>Plays a sound where an entity is, or without a place for null. Gives its handle, or 0 when nothing plays.</summary>
    uint PlaySound(string audioPath, IEntityView performer, uint skinId = 0, float volume = 1, bool follow = false, bool loop = false);

    void StopSound(uint handle);
}
