namespace Vexmoor.Simulation;

public sealed class FcLongParamCurveMeta : FcLongParamLerpMeta
{
    public CurveLine Curve = new();
}

/// <summary>Moves a long slot from one value to another along a curve over the clip's time.</summary>
[ResMeta(typeof(FcLongParamCurveMeta))]
public sealed class FcLongParamCurve : FunctionClip<FcLongParamCurveMeta>
{
    protected override void OnStart() => OnUpdate(0);

    protected override void OnUpdate(int timeMs) => Meta.Store(Param, Meta.Curve.Evaluate(GetTimeRatio(timeMs)));
}
