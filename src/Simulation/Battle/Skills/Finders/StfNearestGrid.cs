/*
 * Finds the closest cell in one pass by letting the range limit shrink to the distance of each
 * cell that passes the filters.
 */
namespace Vexmoor.Simulation;

public sealed class StfNearestGridMeta : FinderMeta;

/// <summary>The nearest cell in range.</summary>
[ResMeta(typeof(StfNearestGridMeta))]
public sealed class StfNearestGrid : SkillTargetFinder<StfNearestGridMeta>
{
    protected override Entity? FindResult(Skill s, StfNearestGridMeta meta)
    {
        Entity nearest = null;
        long bound = RangeBound(s);
        foreach (ComGrid cell in s.BattleArea.GridMgr.Grids)
        {
            long distance = SqrDistance(s, cell.Entity);
            // With distances 9, 4 and 4, all in range and passing, the bound drops to 9, then 4,
            // and the second 4 is refused, so the first stays.
            if (distance < bound && meta.Passes(s, cell.Entity))
            {
                (nearest, bound) = (cell.Entity, distance);
            }
        }
        return nearest;
    }

    protected override bool CheckResultValid(Skill s, StfNearestGridMeta meta, Entity target)
    {
        return InRange(s, target) && meta.Passes(s, target);
    }
}
