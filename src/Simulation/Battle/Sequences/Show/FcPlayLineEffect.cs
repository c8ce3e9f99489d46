namespace Vexmoor.Simulation;

public sealed class FcPlayLineEffectMeta : FunctionClipTickMeta
{
    /// <summary>The effect's key.</summary>
    [ResourcePath] public string EffectRes;

    /// <summary>How many seconds it stays.</summary>
    public float EffectTime = 2;

    /// <summary>Where the line begins.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>Where on the figure it begins, if it begins at one.</summary>
    public EffectAttachPos AttachPos = EffectAttachPos.Body;

    /// <summary>A factor on its size.</summary>
    public FsLengthParam Scale = new(FixedMath.One);

    /// <summary>Where it ends.</summary>
    public FsVecParam TgtPos = FsVecParam.PositionOf(FsParamIndex.Param1);

    /// <summary>Where on the figure it ends, if it ends at one.</summary>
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
