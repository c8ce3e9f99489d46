namespace Vexmoor.Simulation;

public enum RadParamType
{
    None,

    /// <summary>The angle that is written.</summary>
    FixedRad,

    /// <summary>The angle in a number slot.</summary>
    SelectedRad,

    /// <summary>The direction of a vector slot.</summary>
    SelectedVecDir,
}

/// <summary>Says where an angle comes from. <see cref="Rad"/> also stands in for a slot that is missing.</summary>
public sealed class FsRadParam
{
    /// <summary>Where the angle comes from. None is 0.</summary>
    public RadParamType Type = RadParamType.FixedRad;

    /// <summary>The slot that is read.</summary>
    public FsParamIndex Index1;

    /// <summary>The angle, or what stands in for a missing slot.</summary>
    [FixedRad] public long Rad;

    public long GetRad(FsParam param, int idx = 0) => Type switch
    {
        RadParamType.FixedRad => Rad,
        RadParamType.SelectedRad => param.GetLong(Index1 + idx, Rad),
        RadParamType.SelectedVecDir => param.GetVector(Index1 + idx) is var vec && vec != Vector2d.Zero ? vec.ToAngle() : Rad,
        _ => 0,
    };
}
