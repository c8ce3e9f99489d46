namespace Vexmoor.Simulation;

/// <summary>Directions on the board, as the caster's side sees them.</summary>
[Flags]
public enum OrthogonalDir
{
    None = 0,
    Forward = 1,
    Rear = 2,
    Left = 4,
    Right = 8,
}

public sealed class StfFarestOrthogonalGridMeta : FinderMeta
{
    public OrthogonalDir Dir;
}

/// <summary>The farthest free cell in the allowed directions from which a unit that passes the filters is in attack distance.</summary>
[ResMeta(typeof(StfFarestOrthogonalGridMeta))]
public sealed class StfFarestOrthogonalGrid : SkillTargetFinder<StfFarestOrthogonalGridMeta>
{
    protected override Entity FindResult(Skill s, StfFarestOrthogonalGridMeta meta)
    {
        long reach = s.Entity.Attr.GetAttrValue(AttrType.AttackDistance);
        if (reach < 1)
            return null;

        IntVec2 origin = s.Entity.Trans.GridPos;
        int forward = s.Entity.CampId == s.BattleArea.EnemyCampId ? -1 : 1;
        Entity answer = null;
        long best = 0;
        foreach (ComGrid cell in s.BattleArea.GridMgr.Grids)
        {
            int dx = cell.X - origin.x;
            int dy = cell.Y - origin.y;
            long distance = BattleConst.GetGridDist(dx, dy);
            if (distance > best && cell.OccupyEntity == null && Allows(meta.Dir, dx, dy * forward) && ReachesUnit(s, meta, cell, reach))
                (answer, best) = (cell.Entity, distance);
        }
        return answer;
    }

    protected override bool CheckResultValid(Skill s, StfFarestOrthogonalGridMeta meta, Entity target)
    {
        return InRange(s, target) && meta.Passes(s, target);
    }

    private static bool Allows(OrthogonalDir allowed, int right, int ahead)
    {
        OrthogonalDir needed = (ahead > 0 ? OrthogonalDir.Forward : ahead < 0 ? OrthogonalDir.Rear : 0)
            | (right > 0 ? OrthogonalDir.Right : right < 0 ? OrthogonalDir.Left : 0);
        return (needed & ~allowed) == 0;
    }

    private static bool ReachesUnit(Skill s, FinderMeta meta, ComGrid cell, long reach)
    {
        foreach (ComUnit unit in s.BattleArea.UnitList)
        {
            IntVec2 place = unit.Entity.Trans.GridPos;
            if (BattleConst.GetGridDist(place.x - cell.X, place.y - cell.Y) <= reach && meta.Passes(s, unit.Entity))
                return true;
        }
        return false;
    }
}
