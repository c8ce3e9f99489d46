namespace Vexmoor.Simulation;

/// <summary>A ray that only entities which pass a filter list can stop. Each cast has its own, so filters may cast again.</summary>
internal sealed class FilteredRay
{
    private readonly Func<SimCollider, bool> _stops;
    private Entity _viewer;
    private TargetFilterRes[] _filter;

    public FilteredRay()
    {
        _stops = collider => collider.UserData is Entity entity && TargetFilter.Check(_filter, entity.BattleArea, _viewer, entity);
    }

    public static bool Cast(
        Entity viewer, Vector2d from, Vector2d to, CampCheckType camps, PhysicsLayer layers, TargetFilterRes[] filter, out long distance)
    {
        FilteredRay ray = ObjectPool<FilteredRay>.DefaultAlloc();
        (ray._viewer, ray._filter) = (viewer, filter);
        bool hit = viewer.BattleArea.CollisionMgr.RayCast(
            from, to, false, viewer.CampId, camps, (uint)layers, ray._stops, out _, out distance);
        ObjectPool<FilteredRay>.DefaultRecycle(ray);
        return hit;
    }
}
