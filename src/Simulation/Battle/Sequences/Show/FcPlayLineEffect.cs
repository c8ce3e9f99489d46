namespace Vexmoor.Simulation;

public sealed class FcPlayLineEffectMeta : FunctionClipTickMeta
{
    [ResourcePath] public string EffectRes;

    /// <summary>Seconds until the effect is destroyed.</summary>
    public float EffectTime = 2;

    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);
    public EffectAttachPos AttachPos = EffectAttachPos.Body;
    public FsLengthParam Scale = new(FixedMath.One);
    public FsVecParam TgtPos = FsVecParam.PositionOf(FsParamIndex.Param1);
    public EffectAttachPos TgtAttachPos = EffectAttachPos.Body;
}

/// <summary>Plays a line between two points or entities that vanishes by itself.</summary>
[ResMeta(typeof(FcPlayLineEffectMeta))]
public sealed class FcPlayLineEffect : FunctionClipTick<FcPlayLineEffectMeta>
{
    public override void OnTick()
    {
        if (Area.ArtBase.Visible)
        {
            LineEnd start = GetEnd(Meta.Pos, Meta.AttachPos) ?? default;
            LineEnd end = GetEnd(Meta.TgtPos, Meta.TgtAttachPos) ?? start;
            Area.ArtBase.PlayLineEffect(Meta.EffectRes, Sequnece.SkinId, start, end, Meta.Scale.GetLength(Param), Meta.EffectTime);
        }
    }

    protected override void Warmup(FcPlayLineEffectMeta meta, uint skinId) => Warmupper.WarmupArtRes(meta.EffectRes, skinId);

    private LineEnd? GetEnd(FsVecParam pos, EffectAttachPos attachPos)
    {
        if (pos.Type != VecParamType.SelectedEntityPos)
        {
            return new LineEnd(null, attachPos, pos.GetVec(Param));
        }

        return pos.GetEntity(Param) is { } entity ? new LineEnd(entity.Performer, attachPos, entity.Trans.Pos) : null;
    }
}
