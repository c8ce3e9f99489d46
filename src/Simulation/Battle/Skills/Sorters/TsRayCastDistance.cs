namespace Vexmoor.Simulation;

public sealed class TsRayCastDistanceMeta
{
    /// <summary>Where the ray begins.</summary>
    public EntitySelection Start = EntitySelection.Executer;

    /// <summary>Where it ends.</summary>
    public EntitySelection End = EntitySelection.Target;

    /// <summary>The layers on which something can stop it.</summary>
    public PhysicsLayer Mask;

    /// <summary>Whose bodies can stop it, seen from the caster.</summary>
    public CampCheckType Cct = CampCheckType.All;

    /// <summary>What must be passed to stop it.</summary>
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
