/*
 * Compares the bounding-box tree with a brute-force scan under random changes, then checks how ray
 * handlers steer a cast and which pairs the broad phase reports. Proxies are stored with enlarged
 * boxes, so expectations are stated against GetFatAABB and not the box passed in. The broad phase
 * reports pairs only for proxies created, touched or moved out of their enlarged box since the
 * last UpdatePairs, which makes the order of calls in the last test matter.
 */
namespace Vexmoor.Core.Tests;

public class TreeTests
{
    [Fact]
    public void QueriesAgreeWithAPlainScanWhileProxiesComeMoveAndGo()
    {
        var tree = new DynamicTree<int>();
        var live = new List<int>();
        var random = new Random(5);
        for (int round = 0; round < 2_000; round++)
        {
            AABB2d box = Box(random.Next(60), random.Next(60));
            // Random.Next(0) returns 0, so drawing from the empty list is valid; the count check
            // below then keeps pick unused.
            int pick = random.Next(live.Count);
            // Four rounds make two proxies, move one and destroy one, so 2,000 rounds leave 500
            // alive.
            if (live.Count < 2 || round % 4 < 2)
            {
                live.Add(tree.CreateProxy(ref box, round));
            }
            else if (round % 4 == 2)
            {
                tree.MoveProxy(live[pick], ref box, Plane.At(random.Next(-1, 2), 1));
            }
            else
            {
                tree.DestroyProxy(live[pick]);
                live.RemoveAt(pick);
            }

            // Rebuilding once in mid-run makes the later inserts, moves and removals work on a
            // rebuilt tree.
            if (round == 400)
            {
                tree.RebuildBottomUp();
            }

            SortedSet<int> found = [];
            // SortedSet.Add is the callback itself: it returns true for a new id, and sorts the
            // ids for the comparison.
            tree.Query(found.Add, ref box);
            Assert.Equal(live.Where(id => tree.GetFatAABB(id).TestOverlap(ref box)).Order(), found);
        }

        Assert.Equal(tree.ComputeHeight(), tree.GetHeight());
        // 500 leaves in a binary tree need at least nine levels, since 2^8 is only 256; the upper
        // bound catches lost balance.
        Assert.InRange(tree.GetHeight(), 9, 14);
    }

    /// <summary>
    /// A negative answer lets the ray go on, 0 ends it, and a positive one shortens it, here to
    /// short of the box at the origin. The third box has user data 0 + 10 * 5 = 50 and lies off the
    /// diagonal, so it never shows up.
    /// </summary>
    [Theory]
    [InlineData(-1, "5 0 ")]
    [InlineData(0, "5 ")]
    [InlineData(500_000, "5 ")]
    public void AHandlerShortensOrEndsARay(long answer, string expected)
    {
        var tree = new DynamicTree<int>();
        foreach ((int x, int y) in new[] { (0, 0), (5, 5), (0, 5) })
        {
            AABB2d box = Box(x, y);
            tree.CreateProxy(ref box, x + 10 * (y - x));
        }

        (RayCastInput ray, Hits? hits) = (RayCastInput.Between(Plane.At(5, 5), Plane.At(0, 0)), new Hits(tree, answer));
        tree.RayCast(hits, ref ray);
        Assert.Equal(expected, hits.Text);
    }

    [Fact]
    public void PairsOfMovedProxiesAreReportedOnceAndInOrder()
    {
        (BroadPhase? phase, AABB2d box) = (new BroadPhase(), Box(0, 0));
        int[] ids = [.. "abcd".Select(name => phase.CreateProxy(ref box, new SimCollider { UserData = name }))];
        phase.DestroyProxy(ids[3]);
        Assert.Equal("ab ac bc ", Pairs(phase));

        // The box moves to 0..1 in x, still inside the enlarged -1.5..1.5, so nothing is queued.
        box = Box(0.5, 0);
        phase.MoveProxy(ids[0], ref box, Vector2d.Right);
        Assert.Equal("", Pairs(phase));
        phase.TouchProxy(ids[1]);
        Assert.Equal("ab bc ", Pairs(phase));

        box = Box(20, 0);
        phase.MoveProxy(ids[0], ref box, Vector2d.Left);
        // The margin is 1 on each side, and the side facing the move gains twice the displacement:
        // 19.5 - 1 - 2 = 16.5.
        Assert.Equal(new AABB2d(Plane.At(16.5, -1.5), Plane.At(21.5, 1.5)), phase.GetFatAABB(ids[0]));
    }

    private static AABB2d Box(double x, double y) => AABB2d.Around(Plane.At(x, y), FixedMath.Half);

    private static string Pairs(BroadPhase phase)
    {
        string pairs = "";
        phase.UpdatePairs((a, b) => pairs += $"{a.UserData}{b.UserData} ");
        return pairs;
    }

    private sealed class Hits(DynamicTree<int> tree, long answer) : IDynmicTreeRayCastHandler
    {
        public string Text { get; private set; } = "";

        public long OnHitTreeNode(RayCastInput input, int nodeId)
        {
            Text += $"{tree.GetUserData(nodeId)} ";
            return answer;
        }
    }
}
