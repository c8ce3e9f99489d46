namespace Vexmoor.Simulation;

public sealed class FcSetTimeScaleMeta : FunctionClipTickMeta
{
    /// <summary>The pace: 1 is normal, 0 stands still, and less runs backward.</summary>
    public FsLengthParam Scale = new(FixedMath.One);
}

/// <summary>Changes the pace of the sequence's logic time.</summary>
[ResMeta(typeof(FcSetTimeScaleMeta))]
public sealed class FcSetTimeScale : FunctionClipTick<FcSetTimeScaleMeta>
{
    public override void OnTick() => Sequnece.SetTimeScale(Meta.Scale.GetLength(Param));
}
