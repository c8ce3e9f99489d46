namespace Vexmoor.Simulation;

public sealed class FcSetTimeScaleMeta : FunctionClipTickMeta
{
    public FsLengthParam Scale = new(FixedMath.One);
}

/// <summary>Changes the pace of the sequence's logic time.</summary>
[ResMeta(typeof(FcSetTimeScaleMeta))]
public sealed class FcSetTimeScale : FunctionClipTick<FcSetTimeScaleMeta>
{
    public override void OnTick() => Sequnece.SetTimeScale(Meta.Scale.GetLength(Param));
}
