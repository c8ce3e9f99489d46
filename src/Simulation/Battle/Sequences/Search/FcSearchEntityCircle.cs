/*
 * Supplies only the circle query; the inherited tick resolves centre and radius, then filters,
 * caps, stores and recycles the returned list.
 */
namespace Vexmoor.Simulation;

public sealed class FcSearchEntityCircleMeta : AreaSearchMeta;

/// <summary>Finds entities in a circle.</summary>
[ResMeta(typeof(FcSearchEntityCircleMeta))]
public sealed class FcSearchEntityCircle : AreaSearchClip<FcSearchEntityCircleMeta>
{
    protected override List<Entity> Query(Vector2d pos, long radius, uint mask) =>
        Area.CollisionMgr.GetObjectsIncircle<Entity>(pos, radius, 0, CampCheckType.All, mask, null);
}
