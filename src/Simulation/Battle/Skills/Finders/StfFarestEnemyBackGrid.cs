/*
 * Scans the units for foes in range that the meta accepts, and for each one farther than the best
 * so far looks for a free cell on its far side. The result is that cell, not the foe, so the later
 * validity check concerns the cell alone.
 */
namespace Vexmoor.Simulation;

public sealed class StfFarestEnemyBackGridMeta : UnitFinderMeta;

/// <summary>The free cell behind the farthest foe in range that has one within the caster's attack distance.</summary>
[ResMeta(typeof(StfFarestEnemyBackGridMeta))]
public sealed class StfFarestEnemyBackGrid : SkillTargetFinder<StfFarestEnemyBackGridMeta>
{
    protected override Entity? FindResult(Skill s, StfFarestEnemyBackGridMeta meta)
    {
        Entity answer = null;
        long best = -1;
        foreach (ComUnit unit in s.BattleArea.UnitList)
        {
            Entity foe = unit.Entity;
            long distance = SqrDistance(s, foe);
            if (distance <= best || !InRange(s, foe) || foe.CampId == s.Entity.CampId || !meta.Accepts(s, foe))
            {
                continue;
            }

            // A foe without a free cell behind it leaves the best distance as it was, so a nearer
            // foe can still win.
            if (CellBehind(s.Entity, foe.Trans.Pos) is { } cell)
            {
                (answer, best) = (cell, distance);
            }
        }
        return answer;
    }

    protected override bool CheckResultValid(Skill s, StfFarestEnemyBackGridMeta meta, Entity target)
    {
        // Range and unit conditions were applied to the foe, so here the cell only has to be still
        // unoccupied.
        return target.GetComponent<ComGrid>() is { OccupyEntity: null };
    }

    private static Entity? CellBehind(Entity caster, Vector2d foe)
    {
        long reach = caster.Attr.GetAttrValue(AttrType.AttackDistance);
        // The walk runs from the far point back towards the foe, so the first free cell met lies
        // near the far end of the reach.
        var walk = Rasterizer.Alloc(foe + (foe - caster.Trans.Pos).GetNormalizeTo(reach), foe, FixedMath.One);
        Entity found = null;
        while (found == null && walk.GetNext(out int x, out int y))
        {
            ComGrid cell = caster.BattleArea.GridMgr.GetGrid(x, y);
            // A null cell fails the pattern and the walk goes on, since the far point may lie off
            // the board.
            if (cell is { OccupyEntity: null } && cell.Entity.Trans.Pos.SqrDistance(foe) < FixedMath.FixSquare(reach))
            {
                found = cell.Entity;
            }
        }
        walk.Recycle();
        return found;
    }
}
