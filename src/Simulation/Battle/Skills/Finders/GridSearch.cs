namespace Vexmoor.Simulation;

/// <summary>Directions on the board, as the seeker's side sees them.</summary>
[Flags]
public enum OrthogonalDir
{
    None = 0,
    Forward = 1,
    Rear = 2,
    Left = 4,
    Right = 8,
}

/// <summary>How one of several equally near cells is chosen.</summary>
public enum SelectionOrder
{
    Random,

    /// <summary>The one most nearly ahead.</summary>
    Front2Back,

    /// <summary>The one most nearly behind.</summary>
    Back2Front,
}

/// <summary>The searches for a cell that skills, filters and clips share. Each gives the cell's entity, or null.</summary>
internal static class GridSearch
{
    [field: ThreadStatic]
    private static List<Entity> RingCells => field ??= [];

    /// <summary>The farthest free cell in the allowed directions from which a unit that passes the filters is in attack distance.</summary>
    public static Entity? FarthestInReach(Entity seeker, OrthogonalDir allowed, TargetFilterRes[] filter)
    {
        long reach = seeker.Attr.GetAttrValue(AttrType.AttackDistance);
        if (reach < 1)
        {
            return null;
        }

        IntVec2 origin = seeker.Trans.GridPos;
        int forward = seeker.CampId == seeker.BattleArea.EnemyCampId ? -1 : 1;
        Entity answer = null;
        long best = 0;
        foreach (ComGrid cell in seeker.BattleArea.GridMgr.Grids)
        {
            int dx = cell.X - origin.x;
            int dy = cell.Y - origin.y;
            long distance = BattleConst.GetGridDist(dx, dy);
            if (distance > best && cell.OccupyEntity == null && Allows(allowed, dx, dy * forward)
                && ReachesUnit(seeker, filter, cell, reach))
            {
                (answer, best) = (cell.Entity, distance);
            }
        }
        return answer;
    }

    /// <summary>The first free cell along a line, no farther than its length; the search ends at the edge of the board.</summary>
    public static Entity? FirstFreeAlong(BattleArea area, Vector2d start, Vector2d dir, long length)
    {
        var origin = start.ToIntVec2();
        var walk = Rasterizer.Alloc(start, start + dir.GetNormalizeTo(length), FixedMath.One);
        Entity found = null;
        while (found == null && walk.GetNext(out int x, out int y) && area.GridMgr.GetGrid(x, y) is { } cell)
        {
            if (cell.OccupyEntity == null && BattleConst.GetGridDist(origin.x - x, origin.y - y) <= length)
            {
                found = cell.Entity;
            }
        }
        walk.Recycle();
        return found;
    }

    /// <summary>A cell of the nearest square ring around the seeker's cell that has one which passes the filters.</summary>
    public static Entity? InNearestRing(Entity seeker, int rings, SelectionOrder order, TargetFilterRes[] filter)
    {
        if (seeker.GetComponent<ComGridOccupy>()?.OccupyGrid is not { } origin)
        {
            return null;
        }

        try
        {
            CollectNearestRing(seeker, origin, rings, filter);
            return order == SelectionOrder.Random && RingCells.Count > 0
                ? RingCells[seeker.BattleArea.Random.NextInt(RingCells.Count)]
                : ByFacing(seeker.Trans, order == SelectionOrder.Back2Front);
        }
        finally
        {
            // The next search may be that of another match.
            RingCells.Clear();
        }
    }

    public static int Ring(ComGrid origin, int x, int y) => Math.Max(Math.Abs(x - origin.X), Math.Abs(y - origin.Y));

    private static bool Allows(OrthogonalDir allowed, int right, int ahead)
    {
        bool allowsAhead = ahead == 0 || allowed.HasFlag(ahead > 0 ? OrthogonalDir.Forward : OrthogonalDir.Rear);
        bool allowsSide = right == 0 || allowed.HasFlag(right > 0 ? OrthogonalDir.Right : OrthogonalDir.Left);
        return allowsAhead && allowsSide;
    }

    private static bool ReachesUnit(Entity seeker, TargetFilterRes[] filter, ComGrid cell, long reach)
    {
        BattleArea area = seeker.BattleArea;
        foreach (ComUnit unit in area.UnitList)
        {
            IntVec2 place = unit.Entity.Trans.GridPos;
            if (BattleConst.GetGridDist(place.x - cell.X, place.y - cell.Y) <= reach
                && TargetFilter.Check(filter, area, seeker, unit.Entity))
            {
                return true;
            }
        }
        return false;
    }

    private static void CollectNearestRing(Entity seeker, ComGrid origin, int nearest, TargetFilterRes[] filter)
    {
        BattleArea area = seeker.BattleArea;
        for (int x = 0; x < area.AreaWidth; x++)
        {
            for (int y = 0; y < area.AreaHeight; y++)
            {
                int ring = Ring(origin, x, y);
                if (ring == 0 || ring > nearest || !TargetFilter.Check(filter, area, seeker, area.GridMgr.GetGrid(x, y).Entity))
                {
                    continue;
                }

                if (ring < nearest)
                {
                    RingCells.Clear();
                }

                nearest = ring;
                RingCells.Add(area.GridMgr.GetGrid(x, y).Entity);
            }
        }
    }

    private static Entity? ByFacing(ComTransform seeker, bool behind)
    {
        Entity choice = null;
        long best = FixedMath.Pi + 1;
        foreach (Entity cell in RingCells)
        {
            long turn = (cell.Trans.Pos - seeker.Pos).ToAngle() - seeker.Angle;
            if (turn < 0)
            {
                turn += FixedMath.TwoPi;
            }

            if (turn > FixedMath.Pi)
            {
                turn = FixedMath.TwoPi - turn;
            }

            if (behind)
            {
                turn = FixedMath.Pi - turn;
            }

            if (turn < best)
            {
                (choice, best) = (cell, turn);
            }
        }
        return choice;
    }
}
