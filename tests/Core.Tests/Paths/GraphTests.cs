/*
 * Checks path searches and route tables on one small directed graph, which the constructor builds
 * anew for each test case. The way 0-1-3 costs 15 and 0-2-1-3 costs 12, so a result tells which
 * one was taken. GraphTraverser reads the edges through QueryEdges, while the tables answer from
 * what GeneratePath computed.
 */
namespace Vexmoor.Core.Tests;

public class GraphTests
{
    private readonly GraphTraverser _traverser = new();
    private readonly ApspTable _graph = new();

    // Two ways from 0 to 3, the longer edge first; 4 lies apart.
    public GraphTests()
    {
        _graph.Init(5);
        foreach ((int from, int to, int length) in new[] { (0, 1, 5), (0, 2, 1), (2, 1, 1), (1, 3, 10) })
        {
            _graph.SetEdge(from, to, length, twoSide: false);
        }
    }

    /// <summary>
    /// The estimate of 8 puts vertex 2 at 1 + 8 = 9, so vertex 1 is closed at cost 5 before 2
    /// offers it for 2. The 9 already in the list must stay in front, and an unreachable end adds
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(3, true, true, "9 0 2 1 3")]
    [InlineData(3, false, false, "9 2 1")]
    [InlineData(0, true, true, "9 0")]
    [InlineData(0, false, false, "9")]
    [InlineData(4, true, true, "9")]
    public void ACheaperWayReopensAVertexThatAMisleadingEstimateClosed(int end, bool withStart, bool withEnd, string expected)
    {
        List<int> path = [9];
        Assert.Equal(end != 4, _traverser.FindPath(_graph.QueryEdges, (id, _) => id == 2 ? 8 : 0, 0, end, path, withStart, withEnd));
        Assert.Equal(expected, string.Join(' ', path));
    }

    /// <summary>
    /// Vertex 1 is visited at 5, the cost of its edge from 0, although the way over 2 costs 2.
    /// Break only keeps a vertex from being expanded, while Success ends the whole walk.
    /// </summary>
    [Theory]
    [InlineData(GraphTraverseState.Continue, "0:0 2:1 1:5 3:15 ")]
    [InlineData(GraphTraverseState.Break, "0:0 2:1 1:5 ")]
    [InlineData(GraphTraverseState.Success, "0:0 2:1 ")]
    public void VerticesAreVisitedAtTheCostOfTheirDiscovery(GraphTraverseState answer, string expected)
    {
        string visits = "";
        _traverser.Traverse(_graph.QueryEdges, 0, (id, cost) =>
        {
            visits += $"{id}:{cost} ";
            return id == 0 ? GraphTraverseState.Continue : answer;
        });
        Assert.Equal(expected, visits);
    }

    [Theory]
    [InlineData(15, "1 3")]
    [InlineData(14, "")]
    public void AValidVertexIsSoughtWithinTheDistance(long maxDistance, string expected)
    {
        List<int> path = [];
        _traverser.FindValidPath(_graph.QueryEdges, 0, path, id => id == 3, maxDistance, pathIncludeStart: false);
        Assert.Equal(expected, string.Join(' ', path));
    }

    [Fact]
    public void RoutesAvoidAVertexUntilItsLastInvalidationIsRemoved()
    {
        _graph.AddInvalidVertex(2);
        _graph.AddInvalidVertex(2);
        _graph.GeneratePath();
        Assert.Equal((15, 1, 3), (_graph.GetDistance(0, 3), _graph.GetNextVertex(0, 3), _graph.GetPathVertexCount(0, 3)));
        // Invalidations are counted, so vertex 2 stays out after one removal. Neither this nor
        // setting an edge to its present length makes the table dirty.
        _graph.RemoveInvalidVertex(2);
        _graph.SetEdge(0, 1, 5, twoSide: false);
        Assert.False(_graph.Dirty);
        _graph.RemoveInvalidVertex(2);
        Assert.True(_graph.Dirty);
        _graph.GeneratePath();
        Assert.Equal((12, 2, 4), (_graph.GetDistance(0, 3), _graph.GetNextVertex(0, 3), _graph.GetPathVertexCount(0, 3)));
        Assert.Equal((int.MaxValue, 2, -1), (_graph.GetDistance(3, 0), _graph.GetPathVertexCount(3, 0), _graph.GetNextVertex(0, 5)));
    }

    [Fact]
    public void TheCompactTableTakesNoShortCutOverAMissingEdge()
    {
        var table = new IndexedApspTable();
        table.Init(3);
        table.SetEdge(0, 1, 200, twoSide: true);
        table.SetEdge(1, 2, 200, twoSide: true);
        table.GeneratePath();
        // An absent edge 0-2 that counted as anything below 400 would win over 200 + 200.
        Assert.Equal((400, 1), (table.GetDistance(2, 0), table.GetNextVertex(2, 0)));
    }
}
