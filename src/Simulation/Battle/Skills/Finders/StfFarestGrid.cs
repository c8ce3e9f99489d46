/*
 * Walks all cells and keeps the farthest that passes the same range and filter test used later to
 * recheck the chosen target.
 */
namespace Vexmoor.Simulation;

public sealed class StfFarestGridMeta : FinderMeta;

/// <summary>The farthest cell in range.</summary>
[ResMeta(typeof(StfFarestGridMeta))]
public sealed class StfFarestGrid : SkillTargetFinder<StfFarestGridMeta>
{
    protected override Entity? FindResult(Skill s, StfFarestGridMeta meta)
    {
        Entity farthest = null;
        // Starting below zero lets a cell at distance 0 win; among equally far cells the first one
        // listed stays.
        long best = -1;
        foreach (ComGrid cell in s.BattleArea.GridMgr.Grids)
        {
            long distance = SqrDistance(s, cell.Entity);
            if (distance > best && CheckResultValid(s, meta, cell.Entity))
            {
                (farthest, best) = (cell.Entity, distance);
            }
        }
        return farthest;
    }

    protected override bool CheckResultValid(Skill s, StfFarestGridMeta meta, Entity target)
    {
        return InRange(s, target) && meta.Passes(s, target);
    }
}
