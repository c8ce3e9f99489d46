namespace Vexmoor.Simulation;

public sealed class StfNearestGridIncludeDirMeta : FinderMeta
{
    /// <summary>How many rings of cells around the caster are searched.</summary>
    public int Lenth;
    public SelectionOrder Order;

    public enum SelectionOrder
    {
        Random,
        Front2Back,
        Back2Front,
    }
}

/// <summary>A cell of the nearest ring around the caster that has one: at random, most nearly ahead or most nearly behind.</summary>
[ResMeta(typeof(StfNearestGridIncludeDirMeta))]
public sealed class StfNearestGridIncludeDir : SkillTargetFinder<StfNearestGridIncludeDirMeta>
{
    private readonly List<Entity> _ring = [];

    protected override Entity FindResult(Skill s, StfNearestGridIncludeDirMeta meta)
    {
        ComGrid origin = s.Entity.GetComponent<ComGridOccupy>()?.OccupyGrid;
        if (origin == null)
            return null;

        CollectNearestRing(s, meta, origin);
        if (_ring.Count == 0)
            return null;
        if (meta.Order == StfNearestGridIncludeDirMeta.SelectionOrder.Random)
            return _ring[s.BattleArea.Random.NextInt(_ring.Count)];
        return ByFacing(s.Entity.Trans, meta.Order == StfNearestGridIncludeDirMeta.SelectionOrder.Back2Front);
    }

    protected override bool CheckResultValid(Skill s, StfNearestGridIncludeDirMeta meta, Entity target)
    {
        ComGrid origin = s.Entity.GetComponent<ComGridOccupy>()?.OccupyGrid;
        ComGrid cell = target.GetComponent<ComGrid>();
        return origin != null && cell != null && Ring(origin, cell.X, cell.Y) <= meta.Lenth && meta.Passes(s, target);
    }

    private static int Ring(ComGrid origin, int x, int y) => Math.Max(Math.Abs(x - origin.X), Math.Abs(y - origin.Y));

    private void CollectNearestRing(Skill s, StfNearestGridIncludeDirMeta meta, ComGrid origin)
    {
        BattleArea area = s.BattleArea;
        int nearest = meta.Lenth;
        _ring.Clear();
        for (int x = 0; x < area.AreaWidth; x++)
        {
            for (int y = 0; y < area.AreaHeight; y++)
            {
                int ring = Ring(origin, x, y);
                if (ring == 0 || ring > nearest || !meta.Passes(s, area.GridMgr.GetGrid(x, y).Entity))
                    continue;

                if (ring < nearest)
                    _ring.Clear();
                nearest = ring;
                _ring.Add(area.GridMgr.GetGrid(x, y).Entity);
            }
        }
    }

    private Entity ByFacing(ComTransform caster, bool behind)
    {
        Entity choice = null;
        long best = FixedMath.Pi + 1;
        foreach (Entity cell in _ring)
        {
            long turn = (cell.Trans.Pos - caster.Pos).ToAngle() - caster.Angle;
            if (turn < 0)
                turn += FixedMath.TwoPi;
            if (turn > FixedMath.Pi)
                turn = FixedMath.TwoPi - turn;
            if (behind)
                turn = FixedMath.Pi - turn;
            if (turn < best)
                (choice, best) = (cell, turn);
        }
        return choice;
    }
}
