namespace Vexmoor.Simulation;

public sealed class FcPlayEffectMeta : EffectPlaceMeta, ITickMeta
{
    /// <summary>Whether the effect comes at the clip's start; otherwise it comes when the clip stops.</summary>
    public bool Start = true;

    /// <summary>How many seconds it stays.</summary>
    public float EffectTime = 2;

    /// <summary>With what its size changes.</summary>
    public EffectScaleMode ScaleMode;

    /// <summary>Where it faces. None leaves it as it is.</summary>
    public FsDirParam Dir = new();

    bool ITickMeta.FiresAtStart => Start;
}

/// <summary>Plays an effect that vanishes by itself, on the board of the entity that it is placed at.</summary>
[ResMeta(typeof(FcPlayEffectMeta))]
public sealed class FcPlayEffect : FunctionClipTick<FcPlayEffectMeta>
{
    public override void OnTick()
    {
        IAreaView view = (Meta.Pos.GetEntity(Param)?.BattleArea ?? Area).ArtBase;
        if (view.Visible)
        {
            long? facing = Meta.Dir.Type == DirParamType.None ? null : Meta.Dir.GetAngle(Param);
            view.PlayEffect(Meta.EffectRes, Meta.GetPlacement(Param, Meta.ScaleMode), facing, Meta.EffectTime);
        }
    }

    protected override void Warmup(FcPlayEffectMeta meta, uint skinId) => Warmupper.WarmupArtRes(meta.EffectRes, skinId);
}
