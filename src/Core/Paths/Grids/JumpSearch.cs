/*
 * Runs a jump-point search over a JumpBoard, with GridSearch holding the nodes and their order.
 * Begin opens the first jumps from the start; the caller then alternates Take and Expand and
 * decides itself when a goal is reached. Blocked cells and goals must be set before Begin, which
 * already jumps.
 */
namespace Vexmoor.Core;

/// <summary>
/// A jump-point search, driven node by node. Jump rules, costs and tie-breaks are part of a match's result;
/// a plain shortest-path search picks other corners.
/// </summary>
internal sealed class JumpSearch(JumpBoard board)
{
    /// <summary>
    /// Ten turns weigh as much as one straight step.
    /// </summary>
    private const int TurnCost = 1;

    private readonly GridSearch _nodes = new(board.Width, board.Height);
    private IntVec2 _start;

    public JumpBoard Board => board;

    public void Begin(IntVec2 start, IntVec2? end = null)
    {
        _start = start;
        _nodes.Begin(end);
        foreach ((int dx, int dy) in GridSearch.Directions)
        {
            // The start gets no node here, so the first leg has no predecessor and pays for no
            // turn.
            TryJump(null, dx, dy);
        }
    }

    public SearchNode? Take() => _nodes.Take();

    public void Expand(SearchNode node)
    {
        (int dx, int dy) = node.Direction;
        TryJump(node, dx, dy);
        if (dx == 0 || dy == 0)
        {
            // Moving (1, 0) with (0, 1) blocked, this tries (1, 1).
            TryJumpAround(node, new(-dy, dx), new(dx - dy, dx + dy));
            TryJumpAround(node, new(dy, -dx), new(dx + dy, dy - dx));
            return;
        }

        // The straight parts of the diagonal: (1, 1) gives (0, 1) and (1, 0).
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
        if (!Board.IsPassable(node.Cell.x + neighbour.x, node.Cell.y + neighbour.y))
        {
            TryJump(node, direction.x, direction.y);
        }
    }

    private void TryJump(SearchNode? from, int dx, int dy)
    {
        (int x, int y) = from?.Cell ?? _start;
        int length = Board.Jump(x, y, dx, dy);
        if (length == JumpBoard.NoJump)
        {
            return;
        }

        var direction = new IntVec2(dx, dy);
        int cost = length * (dx != 0 && dy != 0 ? GridSearch.DiagonalCost : GridSearch.StraightCost);
        if (from is not null)
        {
            // Three cells straight, then two diagonally, cost 30 + 28 + 1 = 59.
            cost += from.AlreadyCost + (from.Direction == direction ? 0 : TurnCost);
        }

        _nodes.Reach(new(x + dx * length, y + dy * length), direction, cost, from);
    }
}
