namespace Vexmoor.Simulation;

public enum IdParamType
{
    None,

    /// <summary>The record that is named.</summary>
    FixedId,

    /// <summary>The id in a number slot.</summary>
    SelectedLong,

    /// <summary>The record of an entity slot.</summary>
    SelectedEntityResId,
}

/// <summary>Says where a record id comes from. <see cref="Id"/> also stands in for a slot that is missing.</summary>
public sealed class FsIdParam
{
    /// <summary>Where the id comes from. None is 0.</summary>
    public IdParamType Type = IdParamType.FixedId;

    /// <summary>The slot that is read.</summary>
    public FsParamIndex Index1;

    /// <summary>The record, or what stands in for a missing slot.</summary>
    public uint Id;

    public uint GetId(FsParam param, int idx = 0) => Type switch
    {
        IdParamType.FixedId => Id,
        IdParamType.SelectedLong => (uint)param.GetLong(Index1 + idx, Id),
        IdParamType.SelectedEntityResId => param.GetEntity(Index1 + idx)?.ResID ?? Id,
        _ => 0,
    };
}
