namespace Vexmoor.Simulation;

public class FcLongParamLerpMeta
{
    /// <summary>The value at the clip's start.</summary>
    public FsLengthParam Start = new();

    /// <summary>The value at its end.</summary>
    public FsLengthParam End = new();

    /// <summary>The number slot that is kept at the value.</summary>
    public FsParamIndex StoreIndex;

    public void Store(FsParam param, long share) =>
        param.SetLong(StoreIndex, FixedMath.FixLerp(Start.GetLength(param), End.GetLength(param), share));
}

/// <summary>Moves a long slot evenly from one value to another over the clip's time.</summary>
[ResMeta(typeof(FcLongParamLerpMeta))]
public sealed class FcLongParamLerp : FunctionClip<FcLongParamLerpMeta>
{
    protected override void OnStart() => OnUpdate(0);

    protected override void OnUpdate(int timeMs) => Meta.Store(Param, GetTimeRatio(timeMs));
}
