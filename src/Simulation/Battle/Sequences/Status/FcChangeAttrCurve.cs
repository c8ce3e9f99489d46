namespace Vexmoor.Simulation;

public sealed class FcChangeAttrCurveMeta : AttrChangeMeta
{
    /// <summary>From the share of the clip's time to the share of the way from Start to End.</summary>
    public CurveLine Curve = new();

    /// <summary>The change where the curve is 0.</summary>
    public FsLengthParam Start = new();

    /// <summary>The change where the curve is 1.</summary>
    public FsLengthParam End = new();
}

/// <summary>Changes an attribute while it runs, by a value that follows a curve.</summary>
[ResMeta(typeof(FcChangeAttrCurveMeta))]
public sealed class FcChangeAttrCurve : AttrChangeClip<FcChangeAttrCurveMeta>
{
    protected override long GetValue(int timeMs) =>
        FixedMath.FixLerp(Meta.Start.GetLength(Param), Meta.End.GetLength(Param), Meta.Curve.Evaluate(GetTimeRatio(timeMs)));
}
