/*
 * Checks the queries of the collision world: which colliders they find, in what order, and how
 * camps, layers, shapes and blocking walls limit them. Each test places bodies in a small grid and
 * asks around its center. Changes reach the grid in UpdateFrame, so it has to run between a change
 * and the query; Add does this after every body. Several results depend on the cells that a
 * collider covers and on when it was filed there, not just on distances.
 */
using static Vexmoor.Core.CampCheckType;
using static Vexmoor.Core.Tests.Plane;

namespace Vexmoor.Core.Tests;

public class QueryTests
{
    private const uint Units = 1;
    private const uint Walls = 2;

    private static readonly Vector2d Center = At(4.5, 4.5);

    private readonly CollisionManager _world = new();

    public QueryTests() => _world.Initialize(8, 8, edgeMask: Walls);

    [Fact]
    public void ResultsComeByRowThenColumnThenNewestFiled()
    {
        Body mover = Add("m", 0.5, 0.5);
        Add("t", 3.5, 5.5);
        Add("r", 5.5, 3.5);
        Add("a", 3.4, 3.5);
        Add("b", 3.6, 3.5);
        Add("w", 4, 5, radius: 0.9);
        // The move files m anew, which makes it the newest in its cell, before b and a.
        mover.Pos = At(3.5, 3.5);
        _world.UpdateFrame();

        // Row 3 gives m, b, a and then r in a later column. The large circle w reaches down into
        // row 4 and so comes before t, which lies in row 5 only.
        Assert.Equal("mbarwt", string.Concat(_world.GetObjectsIncircle<Body>(Center, Fix(2), 0, All, Units)));
    }

    [Fact]
    public void CollidersAddedInOneFrameStandOldestFirst()
    {
        // Created directly and not through Add, so both are filed by the same UpdateFrame. Their
        // order is then the reverse of that for bodies filed one frame after another.
        _ = new Body(_world, "a", 4.4, 4.5, 0.2, Body.Ghost);
        _ = new Body(_world, "b", 4.6, 4.5, 0.2, Body.Ghost);
        _world.UpdateFrame();
        Assert.Equal("ab", string.Concat(_world.GetObjectsPosIncircle<Body>(Center, Fix(1), 0, All, Units)));
    }

    [Fact]
    public void ACampChangeWithinACellLeavesTheCellsSummaryOld()
    {
        Body turncoat = Add("a", 4.5, 4.5);
        turncoat.Collider.SetCamp(1);
        turncoat.Collider.SetDirty();
        _world.UpdateFrame();
        // The query asks for enemies of camp 0. The body has joined camp 1 but has not left its
        // cell, so the cell still counts as holding camp 0 only. Moving to another cell brings
        // this up to date.
        Assert.False(_world.CheckObjectsPosIncircle<Body>(Center, Fix(2), 0, EnemyCamp, Units));

        turncoat.Pos = At(5.5, 4.5);
        _world.UpdateFrame();
        Assert.True(_world.CheckObjectsPosIncircle<Body>(Center, Fix(2), 0, EnemyCamp, Units));
        Assert.False(_world.CheckObjectsPosIncircle<Body>(Center, Fix(2), 0, SelfCamp, Units));
    }

    [Fact]
    public void OnlyQueriesByBoundingCircleFindSectors()
    {
        // The shape set here replaces the circle that the body got first.
        Add("s", 4.5, 4.5, setUp: collider => collider.SetShape(new ShapeDefine { Type = ShapeType.Sector }));
        Assert.Single(_world.GetCollidersIncircle(Center, Fix(1), 0, All, Units));
        Assert.False(_world.CircleTest(Center, Fix(1), 0, All, Units));
        Assert.Null(_world.FindNearestInCircle<Body>(Center, Fix(1), 0, All, Units));
    }

    [Fact]
    public void RingsAndSectorsSelectTheirPart()
    {
        Add("c", 4.6, 4.5, radius: 1);
        Add("e", 6.2, 4.5, radius: 1);
        Add("n", 4.5, 5.5);
        Add("w", 3.5, 4.5);

        // The centre of c is only 0.1 away, inside the hole, so c is left out although its circle
        // reaches across the ring. The centre of e lies beyond the ring, but its circle reaches
        // in.
        Assert.Equal("ewn", string.Concat(_world.GetObjectsInAnnulus<Body>(Center, Fix(1), Fix(0.5), 0, All, Units)));
        Assert.Equal("ce", string.Concat(_world.GetObjectsInSector<Body>(Center, Fix(2), Vector2d.Right, Fix(1), 0, All, Units)));
        // The angle is the whole opening, so 5 means 2.5 radians to each side: n at a right angle
        // is inside, w straight behind is not. This time there is an inner radius, which drops c.
        Assert.Equal("en", string.Concat(_world.GetObjectsInSector<Body>(Center, Fix(0.5), Fix(2), Vector2d.Right, Fix(5), 0, All, Units)));
        Assert.Equal("c", _world.FindNearestInCircle(Center, Fix(2), 0, All, Units)?.UserData?.ToString());
    }

    [Fact]
    public void PriorityBeatsNearnessAndWallsHide()
    {
        Body near = Add("a", 5.5, 4.5);
        Body far = Add("b", 2.5, 4.5);
        Body onRim = Add("c", 4.5, 1.5);
        // The wall stands between the center and the far body. Its own layer keeps it out of the
        // results for Units.
        Add("wall", 3.5, 4.5, setUp: collider => collider.Mask = Walls);
        Body? Find(Body favourite, uint blockMask) =>
            _world.FindNearestObjectIncircle<Body>(Center, Fix(3), 0, All, Units, (body, _) => body == favourite ? 1 : 0, blockMask);

        Assert.Same(far, Find(far, 0));
        Assert.Same(near, Find(far, Walls));
        // This body has the higher priority, but its centre is exactly 3 away, and the rim does
        // not count as inside.
        Assert.Same(near, Find(onRim, 0));
    }

    [Theory]
    [InlineData(6, Walls, "a")]
    [InlineData(9, Walls, "b")]
    [InlineData(7, Walls, "c")]
    [InlineData(7, 0, "a")]
    public void TheSeedPicksAnObjectOnlyWithBlockingLayers(long seed, uint blockMask, string expected)
    {
        // All three are 1 away from the center, so distance cannot decide. Without blocking layers
        // seed 7 gives the first body by row, with them it gives c.
        Add("a", 4.5, 3.5);
        Add("b", 3.5, 4.5);
        Add("c", 4.5, 5.5);
        Assert.Equal(expected, _world.FindRandomObjectInCircle<Body>(Center, Fix(2), 0, All, Units, seed, null, blockMask)?.Name);
    }

    [Fact]
    public void ARayStopsAtTheFirstCellWithAHit()
    {
        (Vector2d start, Vector2d end) = (At(0.5, 4.1), At(20, 4.1));
        // The circle begins at x = 3.5 - 1.52 = 1.98, so it is also filed in column 1, which the
        // ray crosses before the column of the small body.
        Body large = Add("l", 3.5, 5.6, radius: 1.52);
        Add("s", 2.5, 4.1);
        var hits = new List<SimCollider>();
        _world.RayCastAll(start, end, false, 0, All, Units, null, hits.Add);

        // The large body covers several cells on the way but is reported once.
        Assert.Equal(2, hits.Count);
        Assert.True(_world.RayCast(start, end, false, 0, All, Units, null, out SimCollider? hit, out long distance));
        // The small body would be hit after about 1.8, yet the large one at about 2.755 wins,
        // because it is found in an earlier cell and the search stops there.
        Assert.Equal((large.Collider, 2_755_000), (hit, distance));
        Assert.Equal("ls", string.Concat(_world.GetObjectsInRay<Body>(start, end, 0, All, Units)));
        // A ray without length hits nothing, even inside a body.
        Assert.False(_world.RayCast(At(2.5, 4.1), At(2.5, 4.1), false, 0, All, Units));
    }

    [Fact]
    public void ACircleLearnsHowFarItWouldBePushed()
    {
        Add("unit", 0.8, 4.5, 0.5, collider => collider.CMask = Units);
        Add("wall", 0.4, 5.3, 0.5, collider => (collider.CMask, collider.Flag) = (Units, ColliderFlag.Static));
        _world.TestCollision(At(0.4, 4.5),
            Fix(0.5), out Vector2d min, out Vector2d max, out Vector2d wallMin, out Vector2d wallMax, 0, All, 0, Units | Walls);

        Assert.Equal((At(-0.2, -0.2), At(0.1, 0)), (min, max));
        // The circle reaches 0.1 over the edge at x = 0, which pushes it right by 0.1. The static
        // body is 0.8 away with radii adding up to 1, which pushes it down by 0.2. The movable
        // unit counts only in the first pair, where it adds the push to the left.
        Assert.Equal((At(0, -0.2), At(0.1, 0)), (wallMin, wallMax));
    }

    [Theory]
    [InlineData(0.5, 0.5, 0.5, 0.5, "00")]
    [InlineData(0.5, 0.5, 3.5, 0.5, "00 10 20 30")]
    [InlineData(0.5, 0.2, 0.8, 2.7, "00 01 02")]
    [InlineData(0.5, 0.5, 1.5, 1.2, "00 10 11")]
    [InlineData(2.5, 2.5, 0.5, 0.5, "22 12 11 01 00")]
    [InlineData(0.2, 3.5, 3.7, 0.4, "03 02 12 11 21 31 30")]
    [InlineData(-0.5, -0.5, 1.5, -0.5, "00 10")]
    public void SegmentsCrossCellsColumnByColumn(double x, double y, double endX, double endY, string expected)
    {
        var cells = new List<string>();
        // From (0.2, 3.5) to (3.7, 0.4) the line leaves column 0 at a height of about 2.8, so rows
        // 3 and 2 come first, then column 1 starts in row 2. Through an exact corner a
        // neighbouring cell is included, as in "22 12 11". Points at -0.5 count as column or row
        // 0.
        var rasterizer = Rasterizer.Alloc(At(x, y), At(endX, endY), FixedMath.One);
        while (rasterizer.GetNext(out int column, out int row))
        {
            cells.Add($"{column}{row}");
        }

        Assert.Equal(expected, string.Join(' ', cells));
    }

    private Body Add(string name, double x, double y, double radius = 0.2, Action<SimCollider>? setUp = null)
    {
        // Ghost runs first, so setUp can give back the collision masks; adding null to the
        // delegate leaves Ghost alone.
        var body = new Body(_world, name, x, y, radius, Body.Ghost + setUp);
        _world.UpdateFrame();
        return body;
    }
}
