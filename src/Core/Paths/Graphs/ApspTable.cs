/*
 * Precomputes routes with the Floyd-Warshall algorithm, so that a distance or next step is a
 * single table lookup. Edits change only the edge lengths and the invalid counts, and raise Dirty
 * when an edge's usable length changes. GeneratePath then rebuilds the distances and first steps
 * from them; until it runs, route queries answer from the previous tables. GetEdgeDistance and
 * QueryEdges read the edges directly and so see edits at once.
 */
namespace Vexmoor.Core;

/// <summary>
/// The shortest routes between all vertices of a small graph. Edit, call <see cref="GeneratePath"/> while it is
/// <see cref="Dirty"/>, then ask. The largest <typeparamref name="TLength"/> means "no edge"; invalid edges are not used.
/// </summary>
public abstract class ApspTableBase<TLength, TVertex> : IGraph
    where TLength : IBinaryInteger<TLength>, IMinMaxValue<TLength>
    where TVertex : IBinaryInteger<TVertex>
{
    /// <summary>The distance where there is no edge or no route.</summary>
    public const int Unreachable = int.MaxValue;

    private TLength[,] _edges = EmptyArray2D<TLength>.Get;
    /// <summary>
    /// Holds only the first step of each route; the rest follows by asking again from that vertex.
    /// </summary>
    private TVertex[,] _next = EmptyArray2D<TVertex>.Get;
    private int[,] _distances = EmptyArray2D<int>.Get;
    /// <summary>
    /// How many reasons block each edge; it is usable only at exactly 0, so additions and removals
    /// must be paired.
    /// </summary>
    private int[,] _invalid = EmptyArray2D<int>.Get;

    public int VertexCount { get; private set; }

    public bool Dirty { get; private set; }

    public void Init(TVertex vertexCount)
    {
        int count = VertexCount = int.CreateChecked(vertexCount);
        if (_next.GetLength(0) < count)
        {
            // Twice the needed side leaves room for later growth without allocating, so loops and
            // checks must use VertexCount, not the array size.
            int side = 2 * count;
            (_edges, _next) = (new TLength[side, side], new TVertex[side, side]);
            (_distances, _invalid) = (new int[side, side], new int[side, side]);
        }

        for (int from = 0; from < count; from++)
        {
            for (int to = 0; to < count; to++)
            {
                _edges[from, to] = from == to ? TLength.Zero : TLength.MaxValue;
                _invalid[from, to] = 0;
            }
        }

        Dirty = true;
    }

    public void SetEdge(int startIndex, int endIndex, TLength d, bool twoSide)
    {
        // A change of 0 keeps the invalid count, so a blocked edge stays blocked under its new
        // length.
        Edit(startIndex, endIndex, d, 0);
        if (twoSide)
        {
            Edit(endIndex, startIndex, d, 0);
        }
    }

    /// <summary>Counted: the edge is valid again after as many removals.</summary>
    public void AddInvalidEdge(int startIndex, int endIndex, bool twoSide) => CountInvalid(startIndex, endIndex, twoSide, 1);

    public void RemoveInvalidEdge(int startIndex, int endIndex, bool twoSide) => CountInvalid(startIndex, endIndex, twoSide, -1);

    public void AddInvalidVertex(int index) => CountInvalid(index, 1);

    public void RemoveInvalidVertex(int index) => CountInvalid(index, -1);

    public void GeneratePath()
    {
        for (int from = 0; from < VertexCount; from++)
        {
            for (int to = 0; to < VertexCount; to++)
            {
                _distances[from, to] = UsableLength(from, to);
                // Starts as the end itself even without an edge, which is what lets
                // GetPathVertexCount stop: it gives 2 when there is no route.
                _next[from, to] = TVertex.CreateTruncating(to);
            }
        }

        // The via loop must be outermost: after each round the distances are the best that use
        // only the vertices up to via as stops.
        for (int via = 0; via < VertexCount; via++)
        {
            for (int from = 0; from < VertexCount; from++)
            {
                ShortenRoutes(from, via);
            }
        }

        Dirty = false;
    }

    /// <summary>-1 for an unknown vertex; the end itself when there is no route.</summary>
    public int GetNextVertex(int startIndex, int endIndex) =>
        Has(startIndex, endIndex) ? int.CreateTruncating(_next[startIndex, endIndex]) : -1;

    public int GetEdgeDistance(int startIndex, int endIndex) => Has(startIndex, endIndex) ? Length(startIndex, endIndex) : Unreachable;

    public int GetDistance(int startIndex, int endIndex) => Has(startIndex, endIndex) ? _distances[startIndex, endIndex] : Unreachable;

    /// <summary>Both ends included; 0 for an unknown vertex.</summary>
    public int GetPathVertexCount(int startIndex, int endIndex)
    {
        if (!Has(startIndex, endIndex))
        {
            return 0;
        }

        int count = 1;
        for (int at = startIndex; at != endIndex; at = GetNextVertex(at, endIndex))
        {
            count++;
        }

        return count;
    }

    public void QueryVertexs(List<int> vertices)
    {
        for (int id = 0; id < VertexCount; id++)
        {
            vertices.Add(id);
        }
    }

    public void QueryEdges(int id, List<GraphEdge> edges)
    {
        // Has ends the loop at VertexCount and also makes an unknown id add nothing.
        for (int to = 0; Has(id, to); to++)
        {
            if (UsableLength(id, to) is var length and not Unreachable)
            {
                edges.Add(new(id, to, length));
            }
        }
    }

    private bool Has(int from, int to) => (uint)from < VertexCount && (uint)to < VertexCount;

    /// <summary>
    /// Turns the type's own "no edge" value, such as 255 for a byte, into the one marker that
    /// distances use.
    /// </summary>
    private int Length(int from, int to) => _edges[from, to] == TLength.MaxValue ? Unreachable : int.CreateTruncating(_edges[from, to]);

    /// <summary>
    /// A vertex's entry to itself ignores the invalid count, so it stays reachable from itself
    /// while blocked.
    /// </summary>
    private int UsableLength(int from, int to) => from == to || _invalid[from, to] == 0 ? Length(from, to) : Unreachable;

    private void ShortenRoutes(int from, int via)
    {
        for (int to = 0; to < VertexCount; to++)
        {
            // Summed as long, since Unreachable plus a length would overflow an int and look like
            // a very short route.
            long distance = (long)_distances[from, via] + _distances[via, to];
            if (to != from && distance < _distances[from, to])
            {
                _distances[from, to] = (int)distance;
                // The route now begins like the one to via. With 0 to 1 = 4, 1 to 2 = 3 and 0 to 2
                // = 9, via 1 gives 7, and the first step from 0 to 2 becomes 1.
                _next[from, to] = _next[from, via];
            }
        }
    }

    private void CountInvalid(int vertex, int change)
    {
        for (int other = 0; other < VertexCount; other++)
        {
            // Blocks or frees the edges in both directions, on top of any count an edge already
            // has of its own.
            CountInvalid(other, vertex, twoSide: true, change);
        }
    }

    private void CountInvalid(int from, int to, bool twoSide, int change)
    {
        Edit(from, to, _edges[from, to], change);
        if (twoSide)
        {
            Edit(to, from, _edges[to, from], change);
        }
    }

    private void Edit(int from, int to, TLength length, int invalidChange)
    {
        int before = UsableLength(from, to);
        _edges[from, to] = length;
        _invalid[from, to] += invalidChange;
        // Compares usable lengths, so a new length on a blocked edge does not raise Dirty; freeing
        // that edge later does.
        Dirty |= UsableLength(from, to) != before;
    }
}

public sealed class ApspTable : ApspTableBase<int, int>;

/// <summary>The compact form: a byte for each edge, where 255 means none.</summary>
public sealed class IndexedApspTable : ApspTableBase<byte, ushort>;
