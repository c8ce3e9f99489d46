namespace Vexmoor.Simulation;

/// <summary>A board that nobody sees.</summary>
public sealed class NullAreaView : IAreaView
{
    public static readonly NullAreaView Instance = new();

    public bool Visible => false;

    public IReadOnlyList<IAvatarView> ChessPlayers => [];

    public IAvatarView SelfChessPlayer => null;

    public void Uninitialize() { }

    public void ShowEffect(PlayEffectConfig config, IEntityView performer) { }
}
