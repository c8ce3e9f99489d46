/*
 * Holds the board's cells and finds free ones near a position or row. Initialize creates a cell
 * entity for each place and ties its occupancy to the path finder; the searches then read the
 * cells directly through EmptyAt. A search only names a cell and does not reserve it, so the
 * caller has to occupy it before searching again. A row limit of half the height keeps a search
 * within the own half.
 */
namespace Vexmoor.Simulation;

/// <summary>The cells of a board, and the path finder that knows which are free.</summary>
public sealed class BattleGridMgr
{
    /// <summary>Row by row.</summary>
    public readonly List<ComGrid> Grids = [];

    public readonly BattleGridPathFinder PathFinder = new();

    private int _width;
    private int _height;

    /// <summary>
    /// The middle of a cell in fixed point: cell 2 spans 2 to 3, so its centre is at 2.5.
    /// </summary>
    public static Vector2d CenterOf(int x, int y) => new(x * FixedMath.One + FixedMath.Half, y * FixedMath.One + FixedMath.Half);

    /// <summary>Null outside the board.</summary>
    public ComGrid? GetGrid(int x, int y) => (uint)x < _width && (uint)y < _height ? Grids[x + y * _width] : null;

    public ComGrid? FindNearestEmptyGrid(int x, int y) => FindNearestEmpty(x, y, _height);

    public ComGrid? FindNearestEmptyGridOnSelfCamp(int x, int y) => FindNearestEmpty(x, y, _height / 2);

    /// <summary>The first free cell of the row, else of the rows below and above it by turns, within the own half.</summary>
    public ComGrid? FindEmptyGridAroundRow(int row)
    {
        int half = _height / 2;
        ComGrid found = FirstEmptyInRow(row, _height);
        // With height 8 and row 2 the order is 2, 1, 3, 0; rows 4 and 5 are refused by the limit
        // of 4, and row -1 by GetGrid.
        for (int step = 1; found == null && step < half; step++)
        {
            found = FirstEmptyInRow(row - step, _height) ?? FirstEmptyInRow(row + step, half);
        }

        return found;
    }

    internal void Initialize(BattleArea area)
    {
        _width = area.AreaWidth;
        _height = area.AreaHeight;
        PathFinder.Initialize(_width, _height);
        uint resId = BattleConfig.Instance.GridEntityResId;
        Action<ComGrid> onChange = cell => PathFinder.SetNodeState(cell.X, cell.Y, cell.OccupyEntity == null);
        for (int i = 0; i < _width * _height; i++)
        {
            // The position must be the reverse of the index in GetGrid: with width 7, i = 9 gives
            // x 2, y 1, and 2 + 1 * 7 is 9 again.
            Entity entity = area.EntityMgr.CreateEntity(new EntityCreateInfo { ResId = resId, Pos = CenterOf(i % _width, i / _width) });
            ComGrid cell = entity?.GetComponent<ComGrid>()
                ?? throw new InvalidDataException(
                    $"The battle records need an entity {resId} with ComTransform and ComGrid: the board's cell.");
            // Subscribing has to follow creation, because ComGrid clears its callbacks when it is
            // initialized.
            cell.OccupyStateChangeCallback += onChange;
            Grids.Add(cell);
        }
    }

    /// <summary>
    /// The limit checks the upper end only; negative rows and columns outside the board become null
    /// in GetGrid.
    /// </summary>
    private ComGrid? EmptyAt(int x, int y, int rows) => y < rows && GetGrid(x, y) is { OccupyEntity: null } cell ? cell : null;

    private ComGrid? FirstEmptyInRow(int y, int rows)
    {
        ComGrid found = null;
        for (int x = 0; found == null && x < _width; x++)
        {
            found = EmptyAt(x, y, rows);
        }

        return found;
    }

    // The rings stop short of the farthest cells. All clients agree on that, and callers take null as "no place".
    private ComGrid? FindNearestEmpty(int x, int y, int rows)
    {
        if (EmptyAt(x, y, rows) is { } start)
        {
            return start;
        }

        if (x < -_width || x >= 2 * _width || y < -_height || y >= 2 * _height)
        {
            return null;
        }

        int rings = Math.Max(Math.Max(x, _width - 1 - x), Math.Min(y, rows - 1 - y));
        long best = long.MaxValue;
        ComGrid nearest = null;
        // Stops once the best distance is no more than the ring's number, relying on no cell of
        // ring r being nearer than r.
        for (int r = 1; r < rings && r * FixedMath.One < best; r++)
        {
            // Each s stands for four cells, a quarter turn apart and equally far. For r = 1, s =
            // -1 gives the corners and s = 0 the sides: 8 cells, none twice.
            for (int s = -r; s < r; s++)
            {
                long distance = BattleConst.GetGridDist(r, s);
                // On equal distance the cell found first stays, so the order of the probes decides
                // ties.
                if (distance >= best)
                {
                    continue;
                }

                ComGrid cell = EmptyAt(x + r, y + s, rows) ?? EmptyAt(x + s, y - r, rows)
                    ?? EmptyAt(x - r, y - s, rows) ?? EmptyAt(x - s, y + r, rows);
                if (cell != null)
                {
                    (nearest, best) = (cell, distance);
                }
            }
        }

        return nearest;
    }
}
