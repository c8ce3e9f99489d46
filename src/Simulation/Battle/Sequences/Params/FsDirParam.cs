namespace Vexmoor.Simulation;

public enum DirParamType
{
    /// <summary>To the right.</summary>
    None,

    /// <summary>The angle.</summary>
    FixedDir,

    /// <summary>That of a vector slot.</summary>
    SelectedVector,

    /// <summary>The facing of an entity slot.</summary>
    SelectedEntityDir,

    /// <summary>From one entity slot to another.</summary>
    Select1Select2Offset,
}

/// <summary>Says where a direction comes from; <see cref="Angle"/> turns it further.</summary>
public sealed class FsDirParam
{
    /// <summary>Where the direction comes from. None is to the right.</summary>
    public DirParamType Type;

    /// <summary>The slot that is read.</summary>
    public FsParamIndex Index1;

    /// <summary>The slot of the entity to which the direction leads, for Select1Select2Offset.</summary>
    public FsParamIndex Index2 = FsParamIndex.Param1;

    /// <summary>The direction itself, or an angle by which it is turned further.</summary>
    [FixedRad] public long Angle;

    public Vector2d GetDir(FsParam param, int idx = 0) => Type switch
    {
        DirParamType.FixedDir => Vector2d.CreateRotation(Angle),
        DirParamType.SelectedVector => Turn(param.GetVector(Index1 + idx).Normalized),
        DirParamType.SelectedEntityDir => Turn(param.GetEntity(Index1 + idx)?.Trans.Direction ?? Vector2d.Right),
        DirParamType.Select1Select2Offset => Turn(GetOffset(param, idx)?.Normalized ?? Vector2d.Right),
        _ => Vector2d.Right,
    };

    public long GetAngle(FsParam param, int idx = 0) => Type switch
    {
        DirParamType.FixedDir => Angle,
        DirParamType.SelectedVector => param.GetVector(Index1 + idx).ToAngle() + Angle,
        DirParamType.SelectedEntityDir => (param.GetEntity(Index1 + idx)?.Trans.Angle ?? 0) + Angle,
        DirParamType.Select1Select2Offset => (GetOffset(param, idx)?.ToAngle() ?? 0) + Angle,
        _ => 0,
    };

    // The offset steps only the second slot: one shooter, several targets.
    private Vector2d? GetOffset(FsParam param, int idx) =>
        param.GetEntity(Index1) is { } from && param.GetEntity(Index2 + idx) is { } to ? to.Trans.Pos - from.Trans.Pos : null;

    private Vector2d Turn(Vector2d dir) => Angle == 0 ? dir : dir.Rotated(Angle);
}
