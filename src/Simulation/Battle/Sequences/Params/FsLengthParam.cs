namespace Vexmoor.Simulation;

public enum LengthParamType
{
    None,

    /// <summary>The number that is written.</summary>
    FixedLong,

    /// <summary>The number in a slot.</summary>
    SelectedLong,

    /// <summary>The length of a vector slot.</summary>
    SelectedVecLength,

    /// <summary>The size of an entity slot, as a factor.</summary>
    SelectedEntScale,

    /// <summary>The height of an entity's body.</summary>
    SelectedEntHeight,

    /// <summary>How high an entity is above the ground.</summary>
    SelectedEntHeightPos,

    /// <summary>The count in a number slot.</summary>
    SelectedIntToFixedNumber,
}

/// <summary>Says where a fixed-point number comes from. <see cref="Len"/> also stands in, unscaled, for a slot that is missing.</summary>
public sealed class FsLengthParam
{
    /// <summary>Where the number comes from. None is 0, or what the clip's field says.</summary>
    public LengthParamType Type = LengthParamType.FixedLong;

    /// <summary>The slot that is read.</summary>
    public FsParamIndex Index1;

    /// <summary>A factor on what the slot gives.</summary>
    [FixedNumber] public long Scale = FixedMath.One;

    /// <summary>The number, or what stands in for a missing slot.</summary>
    [FixedNumber] public long Len;

    public FsLengthParam()
    {
    }

    public FsLengthParam(long len) => Len = len;

    public static FsLengthParam FromSlot(FsParamIndex slot) => new() { Type = LengthParamType.SelectedLong, Index1 = slot };

    public long GetLength(FsParam param, int idx = 0)
    {
        FsParamIndex slot = Index1 + idx;
        return Type switch
        {
            LengthParamType.FixedLong => Len,
            LengthParamType.SelectedLong => Scaled(param.TryGetLong(slot, out long value) ? value : null),
            LengthParamType.SelectedVecLength => Scaled(param.TryGetVector(slot, out Vector2d vec) ? vec.Magnitude() : null),
            LengthParamType.SelectedEntScale => Scaled(param.GetEntity(slot)?.Trans.Scale),
            LengthParamType.SelectedEntHeight => Scaled(param.GetEntity(slot)?.Trans.Height),
            LengthParamType.SelectedEntHeightPos => Scaled(param.GetEntity(slot)?.Trans.HeightPos),
            LengthParamType.SelectedIntToFixedNumber => param.TryGetLong(slot, out long count) ? count * Scale : Len,
            _ => 0,
        };
    }

    private long Scaled(long? value) => value is { } found ? FixedMath.FixMul(found, Scale) : Len;
}
