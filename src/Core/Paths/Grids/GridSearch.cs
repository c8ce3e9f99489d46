namespace Vexmoor.Core;

/// <summary>What all searches on a grid share: one node for each cell, and the order in which nodes are expanded.</summary>
internal sealed class GridSearch
{
    public const int StraightCost = 10;
    public const int DiagonalCost = 14;

    /// <summary>The four straight ones, then the diagonals.</summary>
    public static readonly IntVec2[] Directions =
        [new(-1, 0), new(0, -1), new(1, 0), new(0, 1), new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)];

    private readonly OpenList<SearchNode> _open = new();
    private readonly Array2D<SearchNode> _nodes;
    private IntVec2? _end;
    private long _search;

    public GridSearch(int width, int height)
    {
        _nodes = new(width, height);
        _open.EnsureCapacity(width * height);
        foreach (ref SearchNode node in _nodes.InnerArray.AsSpan())
        {
            node = new SearchNode();
        }
    }

    /// <summary>The cost of the way between two cells of an empty grid.</summary>
    public static int Distance(IntVec2 a, IntVec2 b)
    {
        (int dx, int dy) = (Math.Abs(b.x - a.x), Math.Abs(b.y - a.y));
        return StraightCost * Math.Max(dx, dy) + (DiagonalCost - StraightCost) * Math.Min(dx, dy);
    }

    public bool Contains(IntVec2 cell) => _nodes.IsValid(cell.x, cell.y);

    /// <summary>With an end cell, the distance to it guides the search.</summary>
    public void Begin(IntVec2? end)
    {
        _end = end;
        _search++;
        _open.Clear();
    }

    public SearchNode? Take() => _open.Take();

    /// <summary>Opens the cell, unless it was reached as cheaply before.</summary>
    public void Reach(IntVec2 cell, IntVec2 direction, int cost, SearchNode? from)
    {
        SearchNode node = _nodes[cell.x, cell.y];
        if (node.Search == _search)
        {
            if (cost >= node.AlreadyCost)
            {
                return;
            }

            _open.Remove(node);
        }

        node.Search = _search;
        node.Cell = cell;
        node.Direction = direction;
        node.AlreadyCost = cost;
        node.LastNode = from;
        _open.Push(node, _end is { } end ? cost + Distance(cell, end) : cost);
    }
}
