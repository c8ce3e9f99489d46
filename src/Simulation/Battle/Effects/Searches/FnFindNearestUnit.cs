/*
 * Scans the area's units once for the accepted one closest to the centre entity, then runs the
 * functions on it and passes on their result. Finding nobody still counts as success; a missing
 * centre does not.
 */
namespace Vexmoor.Simulation;

public sealed class FnFindNearestUnitMeta : UnitSearchMeta
{
    /// <summary>How far it can be from the centre, in cells.</summary>
    [FixedNumber] public long Distance;
}

/// <summary>Runs functions on the nearest unit in range.</summary>
[ResMeta(typeof(FnFindNearestUnitMeta))]
public sealed class FnFindNearestUnit : Function<FnFindNearestUnitMeta>
{
    protected override bool Exec(FnFindNearestUnitMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity centre = BattleCommon.GetEntity(meta.Ent, executor, target);
        if (centre == null)
        {
            return false;
        }

        Entity nearest = null;
        // Distances stay squared. The extra 1, the smallest fixed-point step, lets the strict
        // comparison below admit a unit exactly at Distance.
        long bound = FixedMath.FixSquare(meta.Distance) + 1;
        for (int i = 0; i < area.UnitList.Count; i++)
        {
            Entity candidate = area.UnitList[i].Entity;
            long distance = candidate.Trans.Pos.SqrDistance(centre.Trans.Pos);
            // On a tie the unit earlier in the list wins, since an equal distance fails this test.
            if (distance < bound && meta.Accepts(area, executor, candidate))
            {
                (nearest, bound) = (candidate, distance);
            }
        }
        return nearest == null || ExecFunction(meta.Fn, area, executor, nearest);
    }

    protected override void Warmup(FnFindNearestUnitMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);
}
