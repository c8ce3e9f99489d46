namespace Vexmoor.Simulation;

public enum IdParamType
{
    None,
    FixedId,
    SelectedLong,
    SelectedEntityResId,
}

/// <summary>Says where a record id comes from. <see cref="Id"/> also stands in for a slot that is missing.</summary>
public sealed class FsIdParam
{
    public IdParamType Type = IdParamType.FixedId;
    public FsParamIndex Index1;
    public uint Id;

    public uint GetId(FsParam param, int idx = 0) => Type switch
    {
        IdParamType.FixedId => Id,
        IdParamType.SelectedLong => (uint)param.GetLong(Index1 + idx, Id),
        IdParamType.SelectedEntityResId => param.GetEntity(Index1 + idx)?.ResID ?? Id,
        _ => 0,
    };
}
