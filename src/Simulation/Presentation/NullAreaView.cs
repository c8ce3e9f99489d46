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

    public void ShowEffect(PlayEffectConfig config, IEntityView performer, long facing) { }

    public void ShowEffect(FnPlayEffectMeta effect, Entity entity, uint skinId) { }

    public void ShowLineEffect(FnPlayLineEffectMeta effect, IEntityView from, IEntityView to, uint skinId) { }

    public IPreCastEffect ShowPreCastEffect(SkillPreCastEffectItem item, IEntityView performer, uint skinId) => null;

    public void PlaySound(string audioPath, IEntityView performer) { }
}
