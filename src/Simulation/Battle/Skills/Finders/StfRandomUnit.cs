namespace Vexmoor.Simulation;

public sealed class StfRandomUnitMeta : UnitFinderMeta;

/// <summary>A random unit in range.</summary>
[ResMeta(typeof(StfRandomUnitMeta))]
public sealed class StfRandomUnit : SkillTargetFinder<StfRandomUnitMeta>
{
    /// <summary>Stops at the k-th candidate when k + 2 divides the draw, else at the last: uneven, but alike on all clients.</summary>
    internal static Entity? Pick(Skill s, UnitFinderMeta meta, BattleArea board, long bound, long draw)
    {
        Entity choice = null;
        int divisor = 2;
        foreach (ComUnit unit in board.UnitList)
        {
            if (SqrDistance(s, unit.Entity) > bound || !meta.Accepts(s, unit.Entity))
            {
                continue;
            }

            choice = unit.Entity;
            if (draw % divisor++ == 0)
            {
                break;
            }
        }
        return choice;
    }

    protected override Entity? FindResult(Skill s, StfRandomUnitMeta meta)
    {
        return Pick(s, meta, s.BattleArea, RangeBound(s), s.BattleArea.Random.NextRandom());
    }

    protected override bool CheckResultValid(Skill s, StfRandomUnitMeta meta, Entity target)
    {
        return InRange(s, target) && meta.Accepts(s, target);
    }
}
