namespace Vexmoor.Simulation;

/// <summary>An effect on a player's avatar.</summary>
public class ChessmanPlayerEffectResMeta
{
    [ResourcePath] public string Res;
    public EffectPosMode PosMode = EffectPosMode.BodyPos;
    public EffectAttachPos AttachPos;
    public float HeightOffset;
    public EffectScaleMode ScaleMode;
    public float Scale = 1;
}

/// <summary>Shows an effect on the avatar of the board's own player while one of that player's units has the buff.</summary>
[ResMeta(typeof(ChessmanPlayerEffectResMeta))]
public sealed class BaChessmanPlayerEffectRes : BuffAction<ChessmanPlayerEffectResMeta>
{
    private IAvatarView Avatar => Owner.CampId == Area.CampId ? Area.ArtBase.SelfChessPlayer : null;

    protected override void OnStart() => Avatar?.AddEffectRes(Buff.ResId, Meta);

    protected override void OnStop() => Avatar?.RemoveEffectRes(Buff.ResId);
}
