namespace Vexmoor.Simulation;

public enum IntParamType
{
    None,

    /// <summary>The number that is written.</summary>
    FixedInt,

    /// <summary>The count in a number slot.</summary>
    SelectedInt,

    /// <summary>The number in a slot, rounded.</summary>
    SelectedLongRoundToInt,

    /// <summary>The number in a slot, rounded down.</summary>
    SelectedLongFloorToInt,

    /// <summary>The number in a slot, rounded up.</summary>
    SelectedLongCeilToInt,
}

/// <summary>Says where an integer comes from. <see cref="Int"/> also stands in for a slot that is missing.</summary>
public sealed class FsIntParam
{
    /// <summary>Where the number comes from. None is 0, or what the clip's field says.</summary>
    public IntParamType Type = IntParamType.FixedInt;

    /// <summary>The slot that is read.</summary>
    public FsParamIndex Index1;

    /// <summary>The number, or what stands in for a missing slot.</summary>
    public int Int;

    public FsIntParam()
    {
    }

    public FsIntParam(int value) => Int = value;

    public static FsIntParam FromSlot(FsParamIndex slot) => new() { Type = IntParamType.SelectedInt, Index1 = slot };

    public int GetInt(FsParam param, int idx = 0) => Type switch
    {
        IntParamType.FixedInt => Int,
        IntParamType.SelectedInt => (int)param.GetLong(Index1 + idx, Int),
        IntParamType.SelectedLongRoundToInt => (int)FixedMath.FixRoundToInt(GetFixed(param, idx)),
        IntParamType.SelectedLongFloorToInt => (int)FixedMath.FixFloorToInt(GetFixed(param, idx)),
        IntParamType.SelectedLongCeilToInt => (int)FixedMath.FixCeilToInt(GetFixed(param, idx)),
        _ => 0,
    };

    private long GetFixed(FsParam param, int idx) => param.GetLong(Index1 + idx, FixedMath.IntToFix(Int));
}
