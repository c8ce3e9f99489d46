namespace Vexmoor.Simulation;

public enum VecParamType
{
    None,

    /// <summary>The point that is written.</summary>
    Fixed,

    /// <summary>A vector slot.</summary>
    SelectedVec,

    /// <summary>The place of an entity slot.</summary>
    SelectedEntityPos,

    /// <summary>The facing of an entity slot.</summary>
    SelectedEntityDir,

    /// <summary>A number slot along x, with 0 along y.</summary>
    XLengthParam,

    /// <summary>A number slot along y, with 0 along x.</summary>
    YLengthParam,
}

/// <summary>Says where a point or vector comes from. <see cref="Fixed"/> also stands in for a slot that is missing.</summary>
public sealed class FsVecParam
{
    /// <summary>Where the point comes from. XLengthParam and YLengthParam read one number slot and leave the other axis 0.</summary>
    public VecParamType Type = VecParamType.Fixed;

    /// <summary>The slot that is read.</summary>
    public FsParamIndex Index1;

    /// <summary>The point, or what stands in for a missing slot.</summary>
    public Vector2d Fixed;

    public static FsVecParam PositionOf(FsParamIndex slot) => new() { Type = VecParamType.SelectedEntityPos, Index1 = slot };

    public Vector2d GetVec(FsParam param, int idx = 0)
    {
        if (TryGetVec(param, idx, out Vector2d vec))
        {
            return vec;
        }

        return Type is VecParamType.SelectedVec or VecParamType.SelectedEntityPos or VecParamType.SelectedEntityDir ? Fixed : Vector2d.Zero;
    }

    public bool TryGetVec(FsParam param, int idx, out Vector2d vec)
    {
        FsParamIndex slot = Index1 + idx;
        switch (Type)
        {
            case VecParamType.Fixed:
                vec = Fixed;
                return true;
            case VecParamType.SelectedVec:
                return param.TryGetVector(slot, out vec);
            case VecParamType.SelectedEntityPos when param.GetEntity(slot) is { } entity:
                vec = entity.Trans.Pos;
                return true;
            case VecParamType.SelectedEntityDir when param.GetEntity(slot) is { } entity:
                vec = entity.Trans.Direction;
                return true;
            case VecParamType.XLengthParam:
                vec = new Vector2d(param.GetLong(slot, Fixed.x), 0L);
                return true;
            case VecParamType.YLengthParam:
                vec = new Vector2d(0L, param.GetLong(slot, Fixed.y));
                return true;
            default:
                vec = Vector2d.Zero;
                return false;
        }
    }

    /// <summary>The entity that the vector is read from, if any.</summary>
    public Entity? GetEntity(FsParam param, int idx = 0) =>
        Type is VecParamType.SelectedEntityPos or VecParamType.SelectedEntityDir ? param.GetEntity(Index1 + idx) : null;
}
