/*
 * Picks the closest accepted unit in one pass over the board's unit list; a chosen target is later
 * rechecked for range and acceptance, not for being nearest still.
 */
namespace Vexmoor.Simulation;

public sealed class StfNearestUnitMeta : UnitFinderMeta;

/// <summary>The nearest unit in range.</summary>
[ResMeta(typeof(StfNearestUnitMeta))]
public sealed class StfNearestUnit : SkillTargetFinder<StfNearestUnitMeta>
{
    protected override Entity? FindResult(Skill s, StfNearestUnitMeta meta)
    {
        Entity nearest = null;
        // The bound starts as the range limit, so one comparison tests both range and nearness,
        // and equal distances go to the earlier unit.
        long bound = RangeBound(s);
        foreach (ComUnit unit in s.BattleArea.UnitList)
        {
            long distance = SqrDistance(s, unit.Entity);
            if (distance < bound && meta.Accepts(s, unit.Entity))
            {
                (nearest, bound) = (unit.Entity, distance);
            }
        }
        return nearest;
    }

    protected override bool CheckResultValid(Skill s, StfNearestUnitMeta meta, Entity target)
    {
        return InRange(s, target) && meta.Accepts(s, target);
    }
}
