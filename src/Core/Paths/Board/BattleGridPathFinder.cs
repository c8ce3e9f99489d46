namespace Vexmoor.Core;

/// <summary>
/// Decides where a piece walks next: a jump-point search for the cheapest free cell within reach of a target.
/// A query is <see cref="InitPathFind"/>, any number of <see cref="AddValidEndPos"/>, then <see cref="ProcessFindNextCornor"/>.
/// Jump rules, costs and tie-breaks are part of the match's result; a plain shortest-path search picks other corners.
/// </summary>
public sealed class BattleGridPathFinder
{
    private const int StraightCost = 10;
    private const int DiagonalCost = 14;
    private const int TurnCost = 1;

    private static readonly IntVec2[] StartDirections =
        [new(-1, 0), new(0, -1), new(1, 0), new(0, 1), new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)];

    // From the dearest to the cheapest and taken from the end; of equal nodes the newest is taken first.
    private readonly FastList<SearchNode> _open = [];
    private JumpBoard _board = new(0, 0);
    private SearchNode[] _nodes = [];
    private IntVec2 _start;
    private long _search;

    /// <summary>The cost of the way between two cells of an empty board.</summary>
    public static int GetDistance(int sx, int sy, int ex, int ey)
    {
        var (dx, dy) = (Math.Abs(ex - sx), Math.Abs(ey - sy));
        return StraightCost * Math.Max(dx, dy) + (DiagonalCost - StraightCost) * Math.Min(dx, dy);
    }

    /// <summary>Makes a board on which every cell is free.</summary>
    public void Initialize(int countX, int countY)
    {
        _board = new JumpBoard(countX, countY);
        _open.EnsureCapacity(_board.CellCount);
        _nodes = new SearchNode[_board.CellCount];
        for (int i = 0; i < _nodes.Length; i++)
        {
            _nodes[i] = new SearchNode();
        }
    }

    public void SetNodeState(int x, int y, bool canPath) => _board.SetPassable(x, y, canPath);

    public void InitPathFind(IntVec2 startPos)
    {
        _start = startPos;
        _board.ClearGoals();
    }

    /// <summary>Makes the free cells within a fixed-point radius goals. The mover's own cell is occupied, so it is never one.</summary>
    public void AddValidEndPos(IntVec2 endPos, long radius)
    {
        int reach = FixedMath.FixToInt(radius);
        for (int x = Math.Max(0, endPos.x - reach); x < Math.Min(_board.Width, endPos.x + reach + 1); x++)
        {
            for (int y = Math.Max(0, endPos.y - reach); y < Math.Min(_board.Height, endPos.y + reach + 1); y++)
            {
                if (!_board.IsGoal(x, y) && _board.IsPassable(x, y) && new Vector2d(endPos - new IntVec2(x, y)).Magnitude() <= radius)
                {
                    _board.SetGoal(x, y);
                }
            }
        }
    }

    /// <summary>The end of the path's first straight leg; false, with the start cell, when no goal can be reached.</summary>
    public bool ProcessFindNextCornor(out IntVec2 nextPos)
    {
        nextPos = _start;
        if (ProcessPathFind() is not { } corner)
        {
            return false;
        }

        for (var node = corner.LastNode; node is not null; node = node.LastNode)
        {
            if (node.Direction != corner.Direction)
            {
                corner = node;
            }
        }

        nextPos = corner.Cell;
        return true;
    }

    /// <summary>The last node of the cheapest path; it and its predecessors stay readable until the next search.</summary>
    public SearchNode? ProcessPathFind()
    {
        _search++;
        _open.Clear();
        foreach (var (dx, dy) in StartDirections)
        {
            TryJump(null, dx, dy);
        }

        while (_open.Count > 0)
        {
            var node = _open.PopLast();
            if (_board.IsGoal(node.Cell.x, node.Cell.y))
            {
                return node;
            }

            Expand(node);
        }

        return null;
    }

    private void Expand(SearchNode node)
    {
        var (dx, dy) = node.Direction;
        TryJump(node, dx, dy);
        if (dx == 0 || dy == 0)
        {
            TryJumpAround(node, new(-dy, dx), new(dx - dy, dx + dy));
            TryJumpAround(node, new(dy, -dx), new(dx + dy, dy - dx));
            return;
        }

        var left = new IntVec2((dx - dy) / 2, (dx + dy) / 2);
        var right = new IntVec2((dx + dy) / 2, (dy - dx) / 2);
        TryJump(node, left.x, left.y);
        TryJump(node, right.x, right.y);
        TryJumpAround(node, -right, new(-dy, dx));
        TryJumpAround(node, -left, new(dy, -dx));
    }

    /// <summary>Turns around a neighbouring cell, if that is blocked.</summary>
    private void TryJumpAround(SearchNode node, IntVec2 neighbour, IntVec2 direction)
    {
        if (!_board.IsPassable(node.Cell.x + neighbour.x, node.Cell.y + neighbour.y))
        {
            TryJump(node, direction.x, direction.y);
        }
    }

    private void TryJump(SearchNode? from, int dx, int dy)
    {
        var (x, y) = from?.Cell ?? _start;
        int length = _board.Jump(x, y, dx, dy);
        if (length == JumpBoard.NoJump)
        {
            return;
        }

        var direction = new IntVec2(dx, dy);
        int cost = length * (dx != 0 && dy != 0 ? DiagonalCost : StraightCost);
        if (from is not null)
        {
            cost += from.AlreadyCost + (from.Direction == direction ? 0 : TurnCost);
        }

        var cell = new IntVec2(x + dx * length, y + dy * length);
        var node = _nodes[_board.IndexOf(cell.x, cell.y)];
        if (node.Search == _search)
        {
            if (cost >= node.AlreadyCost)
            {
                return;
            }

            _open.Remove(node);
        }

        (node.Search, node.Cell, node.Direction, node.AlreadyCost, node.LastNode) = (_search, cell, direction, cost, from);
        int place = _open.Count;
        while (place > 0 && _open[place - 1].AlreadyCost < cost)
        {
            place--;
        }

        _open.Insert(place, node);
    }

    /// <summary>A board cell at which a path may turn.</summary>
    public sealed class SearchNode
    {
        public IntVec2 Cell { get; internal set; }

        /// <summary>Of the jump that reached it.</summary>
        public IntVec2 Direction { get; internal set; }

        public int AlreadyCost { get; internal set; }

        /// <summary>Null for a node that is reached straight from the start.</summary>
        public SearchNode? LastNode { get; internal set; }

        internal long Search { get; set; }
    }
}
