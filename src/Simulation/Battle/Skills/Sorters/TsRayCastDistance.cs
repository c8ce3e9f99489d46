namespace Vexmoor.Simulation;

public sealed class TsRayCastDistanceMeta
{
    public EntitySelection Start = EntitySelection.Executer;
    public EntitySelection End = EntitySelection.Target;
    public PhysicsLayer Mask;
    public CampCheckType Cct = CampCheckType.All;
    public TargetFilterRes[] Filter = [];
}

/// <summary>How far a ray between two entities gets; the smallest number when nothing stops it.</summary>
[ResMeta(typeof(TsRayCastDistanceMeta))]
public sealed class TsRayCastDistance : TargetSorter<TsRayCastDistanceMeta>
{
    protected override long GetSortKey(TsRayCastDistanceMeta meta, Entity src, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.Start, src, target);
        Entity to = BattleCommon.GetEntity(meta.End, src, target);
        if (from == null || to == null)
        {
            return long.MinValue;
        }

        return FilteredRay.Cast(src, from.Trans.Pos, to.Trans.Pos, meta.Cct, meta.Mask, meta.Filter, out long way) ? way : long.MinValue;
    }
}
