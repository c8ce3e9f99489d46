namespace Vexmoor.Simulation;

public sealed class FcSearchEntityInSectorMeta : AreaSearchMeta
{
    /// <summary>Leaves out what is nearer to the tip, in cells. The tip moves back by it, so that the search begins at Pos.</summary>
    public FsLengthParam InnerRadius = new();

    /// <summary>Where its middle points.</summary>
    public FsDirParam Dir = new() { Type = DirParamType.SelectedVector };

    /// <summary>Its full opening.</summary>
    public FsRadParam Angle = new();
}

/// <summary>Finds entities in a sector.</summary>
[ResMeta(typeof(FcSearchEntityInSectorMeta))]
public sealed class FcSearchEntityInSector : AreaSearchClip<FcSearchEntityInSectorMeta>
{
    protected override List<Entity> Query(Vector2d pos, long radius, uint mask)
    {
        long inner = Meta.InnerRadius.GetLength(Param);
        Vector2d axis = Meta.Dir.GetDir(Param);
        Vector2d apex = inner > 0 ? pos - axis.FixMul(inner) : pos;
        return Area.CollisionMgr.GetObjectsInSector<Entity>(
            apex, inner, radius, axis, Meta.Angle.GetRad(Param), 0, CampCheckType.All, mask, null);
    }
}
