namespace Vexmoor.Simulation;

/// <summary>An effect on a player's avatar.</summary>
public class ChessmanPlayerEffectResMeta
{
    /// <summary>The effect.</summary>
    [ResourcePath] public string Res;

    /// <summary>Whether it stands on the ground, at the figure, or moves with it.</summary>
    public EffectPosMode PosMode = EffectPosMode.BodyPos;

    /// <summary>Where on the figure, if not on the ground.</summary>
    public EffectAttachPos AttachPos;

    /// <summary>How much higher it stands, in cells.</summary>
    public float HeightOffset;

    /// <summary>With what its size changes.</summary>
    public EffectScaleMode ScaleMode;

    /// <summary>Its size, as a factor.</summary>
    public float Scale = 1;
}

/// <summary>Shows an effect on the avatar of the board's own player while one of that player's units has the buff.</summary>
[ResMeta(typeof(ChessmanPlayerEffectResMeta))]
public sealed class BaChessmanPlayerEffectRes : BuffAction<ChessmanPlayerEffectResMeta>
{
    private IAvatarView? Avatar => Owner.CampId == Area.CampId ? Area.ArtBase.SelfChessPlayer : null;

    protected override void OnStart() => Avatar?.AddEffectRes(Buff.ResId, Meta);

    protected override void OnStop() => Avatar?.RemoveEffectRes(Buff.ResId);
}
