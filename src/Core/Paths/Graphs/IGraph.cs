namespace Vexmoor.Core;

/// <summary>A directed graph of numbered vertices. Both queries append to the list.</summary>
public interface IGraph
{
    void QueryVertexs(List<int> vertices);

    void QueryEdges(int id, List<GraphEdge> edges);
}

/// <summary>An edge of a length that is not negative; edges are ordered by it.</summary>
public readonly record struct GraphEdge(int StartID, int EndID, long Length) : IComparable<GraphEdge>
{
    public int CompareTo(GraphEdge other) => Length.CompareTo(other.Length);
}
