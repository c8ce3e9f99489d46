namespace Vexmoor.Core;

/// <summary>The end of one straight leg of a path. Whoever asked for the path gives its entries back to their pool.</summary>
public sealed class JpsGridPath : LinkNode<JpsGridPath>
{
    public IntVec2 Pos;
}

/// <summary>
/// A jump-point search for one cell. A path to a blocked cell ends one cell before it; unless arrival must be ensured,
/// a path to a cell out of reach ends on the nearest jump point.
/// </summary>
public sealed class JpsPathFinder
{
    private JumpSearch _search = new(new JumpBoard(0, 0));

    public static int GetDistance(int sx, int sy, int ex, int ey) => GridSearch.Distance(new(sx, sy), new(ex, ey));

    /// <summary>Makes a grid on which every cell is free.</summary>
    public void Initialize(int countX, int countY) => _search = new(new JumpBoard(countX, countY));

    public void SetNodeState(int x, int y, bool canPath) => _search.Board.SetPassable(x, y, canPath);

    /// <summary>The first jump point and the path's last cell; false, with the start cell in both, when there is no path.</summary>
    public bool FindNextCornor(IntVec2 startPos, IntVec2 endPos, out IntVec2 nextPos, out IntVec2 realEndPos, bool ensureArrival)
    {
        SearchNode? last = ProcessPathFind(startPos, endPos, ensureArrival);
        nextPos = realEndPos = last?.Cell ?? startPos;
        for (SearchNode? node = last; node is not null; node = node.LastNode)
        {
            nextPos = node.Cell;
        }

        return last is not null;
    }

    public JpsGridPath? FindPath(IntVec2 startPos, IntVec2 endPos, bool ensureArrival)
    {
        JpsGridPath? head = null;
        IntVec2 lastDirection = default;
        for (SearchNode? node = ProcessPathFind(startPos, endPos, ensureArrival); node is not null; node = node.LastNode)
        {
            if (node.Direction != lastDirection)
            {
                lastDirection = node.Direction;
                JpsGridPath entry = ObjectPool<JpsGridPath>.DefaultAlloc();
                entry.Pos = node.Cell;
                entry.AddToList(ref head);
            }
        }

        return head;
    }

    private SearchNode? ProcessPathFind(IntVec2 start, IntVec2 end, bool ensureArrival)
    {
        JumpBoard board = _search.Board;
        bool endIsFree = board.IsPassable(end.x, end.y);
        board.ClearGoals();
        board.SetGoal(end.x, end.y);
        board.SetPassable(end.x, end.y, true);
        SearchNode? last = Search(start, end, ensureArrival);
        board.SetPassable(end.x, end.y, endIsFree);
        if (endIsFree || last is null || last.Cell != end)
        {
            return last;
        }

        last.Cell -= last.Direction;
        return last.Cell == (last.LastNode?.Cell ?? start) ? last.LastNode : last;
    }

    private SearchNode? Search(IntVec2 start, IntVec2 end, bool ensureArrival)
    {
        SearchNode? best = null;
        (int Distance, int Cost) bestRank = (Distance: GridSearch.Distance(start, end), Cost: 0);
        _search.Begin(start, end);
        while (_search.Take() is { } node)
        {
            if (node.Cell == end)
            {
                return node;
            }

            (int, int AlreadyCost) rank = (GridSearch.Distance(node.Cell, end), node.AlreadyCost);
            if (!ensureArrival && rank.CompareTo(bestRank) < 0)
            {
                (best, bestRank) = (node, rank);
            }

            _search.Expand(node);
        }

        return best;
    }
}
