/*
 * Searches a graph whose edges a callback supplies on demand: for the cheapest path to one vertex,
 * for a visit of what can be reached, or for the path to a vertex that passes a check. A search
 * starts with Begin, then takes the cheapest open node, asks for its edges and opens their ends,
 * until it is stopped or nothing is open. The open list, nodes and edge list are reused from
 * search to search, so results are copied out as ids before returning.
 */
namespace Vexmoor.Core;

public enum GraphTraverseState
{
    /// <summary>Go on, but not through this vertex.</summary>
    Break,
    Continue,

    /// <summary>End the traversal.</summary>
    Success,
}

/// <summary>Searches a graph whose edges it asks for as it goes. A callback must not start a search of the same traverser.</summary>
public sealed class GraphTraverser
{
    private readonly OpenList<Node> _open = new();
    private readonly Dictionary<int, Node> _nodes = [];
    private readonly List<Node> _pool = [];
    private readonly List<GraphEdge> _edges = [];

    /// <summary>
    /// Created on first use by each thread, so threads share no search state; a static initialiser
    /// would run on one thread only.
    /// </summary>
    [field: ThreadStatic]
    public static GraphTraverser Default => field ??= new();

    /// <summary>Appends the cheapest path to <paramref name="result"/>; false, appending nothing, when there is none.</summary>
    public bool FindPath(
        Action<int, List<GraphEdge>> edgeQuerier, Func<int, int, long> estimator, int startIndex, int endIndex,
        List<int> result, bool pathIncludeStart, bool pathIncludeEnd)
    {
        Begin(startIndex, estimator(startIndex, endIndex));
        while (_open.Take() is { } node)
        {
            if (node.Id == endIndex)
            {
                // With start equal to end and the end left out, LastNode is null: nothing is
                // appended, yet the result is true.
                AppendPath(pathIncludeEnd ? node : node.LastNode, result, pathIncludeStart);
                return true;
            }

            foreach (GraphEdge edge in EdgesOf(node, edgeQuerier))
            {
                long cost = node.AlreadyCost + edge.Length;
                // A cheaper way reopens even a vertex that was taken before. The path is sure to
                // be the cheapest only if the estimate never exceeds the true remaining cost.
                if (!_nodes.TryGetValue(edge.EndID, out Node? known) || cost < known.AlreadyCost)
                {
                    Open(edge.EndID, node, cost, estimator(edge.EndID, endIndex));
                }
            }
        }

        return false;
    }

    /// <summary>Visits each vertex once, in the order of the costs at which they were first found.</summary>
    public void Traverse(Action<int, List<GraphEdge>> edgeQuerier, int startIndex, Func<int, long, GraphTraverseState> delg)
    {
        Begin(startIndex, 0);
        while (_open.Take() is { } node)
        {
            GraphTraverseState state = delg(node.Id, node.AlreadyCost);
            if (state == GraphTraverseState.Success)
            {
                return;
            }

            if (state != GraphTraverseState.Break)
            {
                OpenNew(node, EdgesOf(node, edgeQuerier));
            }
        }
    }

    /// <summary>Appends the path to the first vertex that passes the check and was found within the distance.</summary>
    public bool FindValidPath(
        Action<int, List<GraphEdge>> edgeQuerier, int startIndex, List<int> result, Func<int, bool> checker,
        long maxDistance, bool pathIncludeStart)
    {
        Begin(startIndex, 0);
        // Without an estimate, nodes come out by rising cost, so the first one too far away ends
        // the search.
        while (_open.Take() is { } node && node.AlreadyCost <= maxDistance)
        {
            if (checker(node.Id))
            {
                AppendPath(node, result, pathIncludeStart);
                return true;
            }

            List<GraphEdge> edges = EdgesOf(node, edgeQuerier);
            // OpenNew keeps the first edge to a vertex, so of two parallel edges of 7 and 3 the
            // shorter must come first.
            edges.InsertionSort(static (a, b) => a.CompareTo(b));
            OpenNew(node, edges);
        }

        return false;
    }

    /// <summary>
    /// Walks back from the last node, then reverses just the added part, leaving earlier entries of
    /// the list in place.
    /// </summary>
    private static void AppendPath(Node? last, List<int> result, bool includeStart)
    {
        int first = result.Count;
        for (Node? node = last; node is not null && (includeStart || node.LastNode is not null); node = node.LastNode)
        {
            result.Add(node.Id);
        }

        result.Reverse(first, result.Count - first);
    }

    private void Begin(int start, long estimate)
    {
        _open.Clear();
        _nodes.Clear();
        Open(start, null, 0, estimate);
    }

    /// <summary>
    /// The returned list is overwritten by the next call.
    /// </summary>
    private List<GraphEdge> EdgesOf(Node node, Action<int, List<GraphEdge>> edgeQuerier)
    {
        _edges.Clear();
        edgeQuerier(node.Id, _edges);
        return _edges;
    }

    /// <summary>
    /// A known vertex keeps its first cost: with edges A-B 10, A-C 1 and C-B 1, B stays at 10, not
    /// 2.
    /// </summary>
    private void OpenNew(Node from, List<GraphEdge> edges)
    {
        foreach (GraphEdge edge in edges)
        {
            if (!_nodes.ContainsKey(edge.EndID))
            {
                Open(edge.EndID, from, from.AlreadyCost + edge.Length, 0);
            }
        }
    }

    private void Open(int id, Node? from, long cost, long estimate)
    {
        if (_nodes.TryGetValue(id, out Node? node))
        {
            // The old entry must go before the push below, or the node would be listed twice.
            _open.Remove(node);
        }
        else
        {
            if (_pool.Count == _nodes.Count)
            {
                _pool.Add(new Node());
            }

            // The first _nodes.Count pooled nodes are in use, so this index is the next free one.
            node = _pool[_nodes.Count];
            _nodes.Add(id, node);
        }

        node.Id = id;
        node.LastNode = from;
        node.AlreadyCost = cost;
        _open.Push(node, cost + estimate);
    }

    private sealed class Node
    {
        public int Id;
        public long AlreadyCost;
        public Node? LastNode;
    }
}
