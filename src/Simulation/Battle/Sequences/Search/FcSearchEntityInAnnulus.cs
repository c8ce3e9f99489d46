namespace Vexmoor.Simulation;

public sealed class FcSearchEntityInAnnulusMeta : AreaSearchMeta
{
    /// <summary>The full width of the ring, in cells; Radius is that of its middle.</summary>
    public FsLengthParam AnnulusWidth = new(FixedMath.One);
}

/// <summary>Finds entities on a ring.</summary>
[ResMeta(typeof(FcSearchEntityInAnnulusMeta))]
public sealed class FcSearchEntityInAnnulus : AreaSearchClip<FcSearchEntityInAnnulusMeta>
{
    protected override List<Entity> Query(Vector2d pos, long radius, uint mask) =>
        Area.CollisionMgr.GetObjectsInAnnulus<Entity>(
            pos, radius, Meta.AnnulusWidth.GetLength(Param) / 2, 0, CampCheckType.All, mask, null);
}
