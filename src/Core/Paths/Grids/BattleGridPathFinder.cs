namespace Vexmoor.Core;

/// <summary>
/// Decides where a piece walks next: a jump-point search for the cheapest free cell within reach of a target.
/// A query is <see cref="InitPathFind"/>, any number of <see cref="AddValidEndPos"/>, then <see cref="ProcessFindNextCornor"/>.
/// </summary>
public sealed class BattleGridPathFinder
{
    private JumpSearch _search = new(new JumpBoard(0, 0));
    private IntVec2 _start;

    private JumpBoard Board => _search.Board;

    /// <summary>The cost of the way between two cells of an empty board.</summary>
    public static int GetDistance(int sx, int sy, int ex, int ey) => GridSearch.Distance(new(sx, sy), new(ex, ey));

    /// <summary>Makes a board on which every cell is free.</summary>
    public void Initialize(int countX, int countY) => _search = new(new JumpBoard(countX, countY) { SqueezesOntoGoals = true });

    public void SetNodeState(int x, int y, bool canPath) => Board.SetPassable(x, y, canPath);

    /// <summary>A mover that has been pushed off the board starts from the nearest cell.</summary>
    public void InitPathFind(IntVec2 startPos)
    {
        _start = new(Math.Max(0, Math.Min(startPos.x, Board.Width - 1)), Math.Max(0, Math.Min(startPos.y, Board.Height - 1)));
        Board.ClearGoals();
    }

    /// <summary>Makes the free cells within a fixed-point radius goals. The mover's own cell is occupied, so it is never one.</summary>
    public void AddValidEndPos(IntVec2 endPos, long radius)
    {
        int reach = FixedMath.FixToInt(radius);
        for (int x = Math.Max(0, endPos.x - reach); x < Math.Min(Board.Width, endPos.x + reach + 1); x++)
        {
            for (int y = Math.Max(0, endPos.y - reach); y < Math.Min(Board.Height, endPos.y + reach + 1); y++)
            {
                if (!Board.IsGoal(x, y) && Board.IsPassable(x, y) && new Vector2d(endPos - new IntVec2(x, y)).Magnitude() <= radius)
                {
                    Board.SetGoal(x, y);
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

        for (SearchNode? node = corner.LastNode; node is not null; node = node.LastNode)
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
        _search.Begin(_start);
        while (_search.Take() is { } node)
        {
            if (Board.IsGoal(node.Cell.x, node.Cell.y))
            {
                return node;
            }

            _search.Expand(node);
        }

        return null;
    }
}
