namespace Vexmoor.Simulation;

/// <summary>The picture of one board.</summary>
public interface IAreaView
{
    bool Visible { get; }

    /// <summary>The avatars that stand at this board.</summary>
    IReadOnlyList<IAvatarView> ChessPlayers { get; }

    /// <summary>The owner's avatar, or null.</summary>
    IAvatarView SelfChessPlayer { get; }

    void Uninitialize();

    /// <summary>Plays an effect on an entity; nothing without a config or while the board is hidden.</summary>
    void ShowEffect(PlayEffectConfig config, IEntityView performer);

    /// <summary>The same, turned to a facing on the board in fixed-point radians.</summary>
    void ShowEffect(PlayEffectConfig config, IEntityView performer, long facing);

    /// <summary>Plays an effect at, or attached to, an entity; it is loaded in the background when it has to be.</summary>
    void ShowEffect(FnPlayEffectMeta effect, Entity entity, uint skinId);

    /// <summary>Stretches a line effect between nodes of two entities; its ends follow them.</summary>
    void ShowLineEffect(FnPlayLineEffectMeta effect, IEntityView from, IEntityView to, uint skinId);

    /// <summary>Starts the picture and sound of a wind-up; null when there is nothing to show.</summary>
    IPreCastEffect ShowPreCastEffect(SkillPreCastEffectItem item, IEntityView performer, uint skinId);

    /// <summary>Plays a sound once where an entity is, or without a place for null.</summary>
    void PlaySound(string audioPath, IEntityView performer);
}
