namespace Vexmoor.Simulation;

public sealed class FcLongParamCurveMeta : FcLongParamLerpMeta
{
    /// <summary>From the share of the clip's time to the share of the way from Start to End.</summary>
    public CurveLine Curve = new();
}

/// <summary>Moves a long slot from one value to another along a curve over the clip's time.</summary>
[ResMeta(typeof(FcLongParamCurveMeta))]
public sealed class FcLongParamCurve : FunctionClip<FcLongParamCurveMeta>
{
    protected override void OnStart() => OnUpdate(0);

    protected override void OnUpdate(int timeMs) => Meta.Store(Param, Meta.Curve.Evaluate(GetTimeRatio(timeMs)));
}
