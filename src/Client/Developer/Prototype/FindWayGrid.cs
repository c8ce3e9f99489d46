/*
 * Finds a way for a piece between two cells of a rectangular field. FindWay grows outwards from
 * the start, taking neighbours from Around and costs from Distance, until it takes the end from
 * the open list; WayBack then follows the parent links home. Costs and links are stored in the
 * cells themselves, so two searches over the same cells must not overlap.
 */
namespace Vexmoor.Client;

/// <summary>A cell as the path search sees it.</summary>
public class FindWayNode : Component
{
    public bool isObstacle;
    public int x;
    public int y;

    internal int gCost;
    internal int hCost;
    internal FindWayNode? parentNode;

    internal int fCost => gCost + hCost;
}

/// <summary>A* over a field of cells, with diagonal steps.</summary>
public sealed class FindWayGrid(FindWayNode[,] findWayNodes)
{
    /// <summary>The cells after the start, up to the end, which may be an obstacle; none when there is no way.</summary>
    public List<FindWayNode>? FindWay(FindWayNode start, FindWayNode end)
    {
        List<FindWayNode> open = [start];
        HashSet<FindWayNode> closed = [];
        // Costs left by an earlier search do no harm to other cells, as a cell new to the open
        // list is overwritten whatever its gCost.
        start.gCost = 0;
        while (open.Count > 0)
        {
            FindWayNode best =
                open.Aggregate((chosen, other) => other.fCost <= chosen.fCost && other.hCost < chosen.hCost ? other : chosen);
            open.Remove(best);
            closed.Add(best);
            if (best == end)
            {
                return WayBack(start, end);
            }

            foreach (FindWayNode next in Around(best).Where(node => (!node.isObstacle || node == end) && !closed.Contains(node)))
            {
                int cost = best.gCost + Distance(best, next);
                bool isNew = !open.Contains(next);
                if (isNew || cost < next.gCost)
                {
                    next.gCost = cost;
                    next.hCost = Distance(next, end);
                    next.parentNode = best;
                }

                if (isNew)
                {
                    open.Add(next);
                }
            }
        }

        return null;
    }

    /// <summary>
    /// A straight step costs 10 and a diagonal one 14: for 3 across and 1 along, 30 + 4 = 34, one
    /// diagonal and two straight steps.
    /// </summary>
    private static int Distance(FindWayNode a, FindWayNode b)
    {
        int across = Math.Abs(a.x - b.x), along = Math.Abs(a.y - b.y);
        return 10 * Math.Max(across, along) + 4 * Math.Min(across, along);
    }

    /// <summary>
    /// Empty when start and end are the same cell.
    /// </summary>
    private static List<FindWayNode> WayBack(FindWayNode start, FindWayNode end)
    {
        List<FindWayNode> way = [];
        for (FindWayNode node = end; node != start; node = node.parentNode!)
        {
            way.Insert(0, node);
        }

        return way;
    }

    /// <summary>
    /// The block of nine includes the node itself, which FindWay filters out because it is already
    /// closed.
    /// </summary>
    private IEnumerable<FindWayNode> Around(FindWayNode node) =>
        from x in Enumerable.Range(node.x - 1, 3)
        from y in Enumerable.Range(node.y - 1, 3)
        where x >= 0 && y >= 0 && x < findWayNodes.GetLength(0) && y < findWayNodes.GetLength(1)
        select findWayNodes[x, y];
}
