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
}
