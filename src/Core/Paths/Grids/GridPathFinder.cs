namespace Vexmoor.Core;

/// <summary>One cell of a path. Whoever asked for the path gives its entries back to their pool.</summary>
public sealed class GridPath : LinkNode<GridPath>
{
    public ShortVec2 Pos;
}

/// <summary>A cell-by-cell search that cuts no corners and is told with each query which cells are free.</summary>
public sealed class GridPathFinder
{
    private GridSearch _search = new(0, 0);
    private IntVec2 _size;

    public static int GetDistance(int sx, int sy, int ex, int ey) => GridSearch.Distance(new(sx, sy), new(ex, ey));

    public void Initialize(int countX, int countY) => (_search, _size) = (new(countX, countY), new(countX, countY));

    public GridPath? FindPath(bool[,] pathTable, ShortVec2 startPos, ShortVec2 endPos, bool mergePath, int maxIter) =>
        FindPath(new Cells(pathTable, null), startPos, endPos, mergePath, maxIter);

    /// <summary>
    /// The cells after the start, or with <paramref name="mergePath"/> the corners, on the way to the end or else to the
    /// nearest of the fewer than <paramref name="maxIter"/> cells tried. Null when no cell is nearer than the start.
    /// </summary>
    public GridPath? FindPath(Func<int, int, bool> nodeChecker, ShortVec2 startPos, ShortVec2 endPos, bool mergePath, int maxIter) =>
        FindPath(new Cells(null, nodeChecker), startPos, endPos, mergePath, maxIter);

    private GridPath? FindPath(Cells cells, ShortVec2 start, ShortVec2 end, bool mergePath, int maxIter)
    {
        GridPath? head = null;
        IntVec2 lastStep = default;
        for (SearchNode? node =
            Search(cells, new(start.x, start.y), new(end.x, end.y), maxIter); node?.LastNode is not null; node = node.LastNode)
        {
            if (mergePath && node.Direction == lastStep)
            {
                continue;
            }

            lastStep = node.Direction;
            GridPath entry = ObjectPool<GridPath>.DefaultAlloc();
            entry.Pos = new((short)node.Cell.x, (short)node.Cell.y);
            entry.AddToList(ref head);
        }

        return head;
    }

    private SearchNode? Search(Cells cells, IntVec2 start, IntVec2 end, int maxIter)
    {
        _search.Begin(end);
        _search.Reach(start, default, 0, null);
        SearchNode? best = null;
        for (int taken = 1; _search.Take() is { } node; taken++)
        {
            if (best is null || GridSearch.Distance(node.Cell, end) < GridSearch.Distance(best.Cell, end))
            {
                best = node;
            }

            if (node.Cell == end || taken >= maxIter)
            {
                break;
            }

            foreach (IntVec2 step in GridSearch.Directions)
            {
                if (CanStep(cells, node.Cell, node.Cell + step))
                {
                    _search.Reach(node.Cell + step, step, node.AlreadyCost + GridSearch.StraightCost, node);
                }
            }
        }

        return best;
    }

    // A diagonal step never lands on the outermost ring.
    private bool CanStep(Cells cells, IntVec2 from, IntVec2 to) => from.x == to.x || from.y == to.y
        ? _search.Contains(to) && cells[to.x, to.y]
        : to.x > 0 && to.y > 0 && to.x < _size.x - 1 && to.y < _size.y - 1
            && cells[to.x, to.y] && cells[from.x, to.y] && cells[to.x, from.y];

    private readonly struct Cells(bool[,]? table, Func<int, int, bool>? checker)
    {
        public bool this[int x, int y] => table?[x, y] ?? checker!(x, y);
    }
}
