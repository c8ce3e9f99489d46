/*
 * Checks overlap tests, ray casts, circle tests, point clamping and placement of collision shapes
 * against numbers that can be worked out by hand. Case rows give plain decimals, which Fix and At
 * turn into integers with six decimal places, so comparisons are exact to the last unit. In the
 * overlap tests the first shape stands at the origin and the second at the row's x and y. The rows
 * imply a circle of radius 1, a box reaching 1 from its centre and an annulus covering distances
 * 2.5 to 3.5. The last test also drives the shape pool through recycling, allocation and clearing.
 */
using static Vexmoor.Core.ShapeType;
using static Vexmoor.Core.Tests.Plane;

namespace Vexmoor.Core.Tests;

public class ShapeTests
{
    private const ShapeType Box = ShapeType.Rect;

    /// <summary>
    /// The push is the move that takes the first shape out of the second. Two circles 1.5 apart
    /// overlap by 2 - 1.5 = 0.5, so the first goes to -0.5 and the contact lies midway at 0.75.
    /// Coincident circles have no direction between them, and the rule is +x by the full 2. Against
    /// an annulus the nearer edge decides: at distance 2 the circle reaches 3, which is 0.5 past
    /// the inner edge, and is pushed inward; at distance 4 it is pushed outward.
    /// </summary>
    [Theory]
    [InlineData(Circle, Circle, 1.5, 0, -0.5, 0, 0.75, 0)]
    [InlineData(Circle, Circle, 0, 0, 2, 0, 0, 0)]
    [InlineData(Circle, Point, 0, 0.75, 0, -0.25, 0, 0.75)]
    [InlineData(Point, Circle, 0.75, 0, -0.25, 0, 0, 0)]
    [InlineData(Circle, Annulus, 2, 0, 0.5, 0, -1.5, 0)]
    [InlineData(Circle, Annulus, 4, 0, -0.5, 0, 0.888888, 0)]
    [InlineData(Annulus, Annulus, 6, 0, -1, 0, 3, 0)]
    [InlineData(Annulus, Point, 3, 0, -0.5, 0, 3, 0)]
    [InlineData(Annulus, Point, 2.6, 0, 0.1, 0, 2.6, 0)]
    [InlineData(Box, Box, 1.9, 0, -0.1, 0, 0.9, 1)]
    [InlineData(Box, Circle, 1.5, 0.5, -0.5, 0, 0.5, 0.5)]
    [InlineData(Box, Circle, 1.6, 1.6, 0, -0.2, 1, 1)]
    [InlineData(Box, Point, -0.75, 0.5, 0.25, 0, -0.75, 0.5)]
    [InlineData(Box, Annulus, 2, 0, 0.914, 0, 0.575498, 0)]
    [InlineData(Box, Annulus, 4, 0, -0.5, 0, 1.150996, 0)]
    [InlineData(Box, Arc, -3, 0, -1.414, 0, 0, 0)]
    [InlineData(Box, Arc, -3.8, 0, -1.414, 0, -1, 1)]
    [InlineData(Circle, Polygon, 1.8, 0, -0.2, 0, 0.9, 0)]
    [InlineData(Polygon, Point, 0, 0.9, 0, -0.1, 0, 0.95)]
    [InlineData(Sector, Point, 0.5, 0, 0, 0, 0.25, 0)]
    [InlineData(Circle, Sector, -1.5, 0, 0, 0, -0.75, 0)]
    [InlineData(Circle, Sector, 0, 1.2, 0, 0, 0.235666, 0.564297)]
    [InlineData(Circle, Arc, -2.5, 0, 1.6, 0, 0.4, 0)]
    public void OverlapsGiveAPushAndAContact(
        ShapeType first, ShapeType second, double x, double y, double pushX, double pushY, double contactX, double contactY)
    {
        var output = default(CollisionOutput);
        Assert.True(CollisionTester.GetCollisionOffset(Shape(first), Shape(second, x, y), ref output));
        Assert.Equal((Fix(pushX), Fix(pushY)), (output.CollisionOffset.x, output.CollisionOffset.y));
        Assert.Equal((Fix(contactX), Fix(contactY)), (output.CollisionPos.x, output.CollisionPos.y));
    }

    /// <summary>
    /// Overlap is strict: circles exactly 2 apart, or a circle reaching exactly the inner edge of
    /// the annulus (1.5 + 1 = 2.5), give no contact. The two polygon rows at distance 0 show that
    /// GetCollisionOffset reports nothing for those pairs even on the same centre.
    /// </summary>
    [Theory]
    [InlineData(Circle, Circle, 2, 0)]
    [InlineData(Circle, Annulus, 1.5, 0)]
    [InlineData(Annulus, Point, 3.5, 0)]
    [InlineData(Box, Box, 2, 0)]
    [InlineData(Box, Circle, 1.6, 1.8)]
    [InlineData(Box, Point, 1, 0)]
    [InlineData(Box, Annulus, 1, 0)]
    [InlineData(Box, Arc, 3, 0)]
    [InlineData(Circle, Polygon, 2, 0)]
    [InlineData(Circle, Arc, 3, 0)]
    [InlineData(Circle, Sector, 1.5, 0)]
    [InlineData(Sector, Point, -0.5, 0)]
    [InlineData(Polygon, Polygon, 0, 0)]
    [InlineData(Box, Polygon, 0, 0)]
    public void TouchingAndUntestedKindsAreNoContact(ShapeType first, ShapeType second, double x, double y)
    {
        var output = default(CollisionOutput);
        Assert.False(CollisionTester.GetCollisionOffset(Shape(first), Shape(second, x, y), ref output));
    }

    [Fact]
    public void AFlaggedCircleSeesOnlyCentres()
    {
        var output = default(CollisionOutput);
        CollisionShape flagged = Shape(Circle);
        flagged.OnlyTestCenter = true;

        // The half-scale circle at 1.2 would overlap by radii (1 + 0.5 > 1.2), but the flag drops
        // the other circle's radius, so its centre must come within 1. At 0.9 it does, and the
        // push is 1 - 0.9 = 0.1.
        Assert.False(CollisionTester.GetCollisionOffset(flagged, Shape(Circle, 1.2, scale: 0.5), ref output));
        Assert.True(CollisionTester.GetCollisionOffset(flagged, Shape(Circle, 0.9, scale: 0.5), ref output));
        Assert.Equal(At(-0.1, 0), output.CollisionOffset);
    }

    [Fact]
    public void PolygonsCanBeTestedDirectly()
    {
        var output = default(CollisionOutput);
        // Calls the pair test itself, because GetCollisionOffset answers false for two polygons.
        Assert.True(CollisionTester.TestCollisionPolygonPolygon(Shape(Polygon), Shape(Polygon, 1.8, 0.5), ref output));
        Assert.Equal((At(-0.2, 0), At(0.9, 0.5)), (output.CollisionOffset, output.CollisionPos));
    }

    /// <summary>
    /// Distance runs along the ray to the entry point. The slanted box ray is 5 long and meets x =
    /// -1 halfway, hence 2.5. A ray that only grazes the circle misses. Starting inside, the box
    /// gives 0 or, with ignoreStart, no hit, while the circle still gives 0 with ignoreStart set.
    /// </summary>
    [Theory]
    [InlineData(Circle, -3, 0, 3, 0, false, 2.0)]
    [InlineData(Circle, -3, 1, 3, 1, false, null)]
    [InlineData(Circle, 0, 0, 3, 0, true, 0.0)]
    [InlineData(Circle, -3, 0, -1.5, 0, false, null)]
    [InlineData(Box, -3, 0.5, 3, 0.5, false, 2.0)]
    [InlineData(Box, 0.5, 4, 0.5, -4, true, 3.0)]
    [InlineData(Box, -2.5, -2, 0.5, 2, true, 2.5)]
    [InlineData(Box, -3, 1.5, 3, 1.5, false, null)]
    [InlineData(Box, 0, 0, 3, 4, false, 0.0)]
    [InlineData(Box, 0, 0, 3, 4, true, null)]
    [InlineData(Box, 0, 0, 3, 0, true, null)]
    [InlineData(Arc, -5, 0, 5, 0, false, 8.0)]
    [InlineData(Arc, 0, -5, 0, 5, false, null)]
    [InlineData(Polygon, -3, 0, 3, 0, false, null)]
    public void RaysEnterShapes(ShapeType kind, double x, double y, double endX, double endY, bool ignoreStart, double? distance)
    {
        var ray = RayCastInput.Between(At(x, y), At(endX, endY), ignoreStart);
        // Built with -1 so that a miss is seen to leave Distance at 0 rather than untouched.
        var hit = new RayCastOutput(-1);
        Assert.Equal(distance is not null, Shape(kind).RayCast(ref ray, ref hit));
        Assert.Equal(Fix(distance ?? 0), hit.Distance);
    }

    [Fact]
    public void RaysSeeAnArcAroundWorldXWhateverItFaces()
    {
        // The ray comes in from +x. The arc is turned by half a circle, so a test that followed
        // its facing would look on the other side and miss.
        var ray = RayCastInput.Between(At(5, 0), At(0, 0));
        var hit = default(RayCastOutput);
        Assert.True(Shape(Arc, angle: FixedMath.Pi).RayCast(ref ray, ref hit));
    }

    /// <summary>
    /// Touching counts for a circle here (distance 2) but not for a box. The annulus answers true
    /// even for a radius 1 circle in the middle of its hole, and sector and polygon answer false at
    /// their own centre.
    /// </summary>
    [Theory]
    [InlineData(Circle, 2, true)]
    [InlineData(Box, 2, false)]
    [InlineData(Box, 1.9, true)]
    [InlineData(Annulus, 0, true)]
    [InlineData(Sector, 0, false)]
    [InlineData(Polygon, 0, false)]
    public void CirclesReachShapes(ShapeType kind, double x, bool expected) =>
        Assert.Equal(expected, Shape(kind).CircleTest(At(x, 0), Fix(1)));

    [Theory]
    [InlineData(Circle)]
    [InlineData(Box)]
    public void PointsAndLinesFindTheOutline(ShapeType kind)
    {
        Vector2d point = At(3, 0);
        Assert.True(Shape(kind).KeepPointInShape(ref point, Fix(0.25)));
        Assert.Equal(At(0.75, 0), point);
        // The point now sits exactly on the limit, 1 - 0.25 = 0.75, and a point that needs no move
        // returns false.
        Assert.False(Shape(kind).KeepPointInShape(ref point, Fix(0.25)));
        // With min the line gives the crossing nearest its start, without it the far one.
        Assert.Equal(At(-1, 0), Shape(kind).GetRayCastPos(At(-3, 0), Vector2d.Right, min: true));
        Assert.Equal(At(1, 0), Shape(kind).GetRayCastPos(At(-3, 0), Vector2d.Right, min: false));
    }

    [Fact]
    public void PlacingScalesAndTurns()
    {
        var collider = new SimCollider { Offset = At(1, 0) };
        collider.SetRect(At(1, 2));
        // The offset scales too, so the centre is 3 + 1 * 2 = 5. At angle 0 the second size
        // component lies along x: 2 * 2 = 4 wide and 1 * 2 = 2 high.
        collider.UpdateTransform(At(3, 0), Fix(2), 0);
        Assert.Equal(new AABB2d(At(3, -1), At(7, 1)), collider.Aabb);

        collider.SetShape(Annulus, false, new ShapeAnnulusDefine { Radius = Fix(1), HalfExt = Fix(0.1), ExtNoScale = true });
        collider.UpdateTransform(At(3, 0), Fix(2), FixedMath.PiOver2);
        // ExtNoScale keeps the half thickness at 0.1 while the radius doubles, giving 2.1. The
        // extra 0.000008 in y is twice the 0.000004 by which the fixed-point sine exceeds 1 at a
        // quarter turn.
        Assert.Equal((Fix(2.1), At(3, 2.000008)), (collider.Shape!.BoundRaidus, collider.Pos));
        Assert.Equal(new Vector2d(707_000, -707_107), ((ShapeSector)Shape(Sector)).P1);
    }

    [Fact]
    public void ShapesAreReusedWithinAMatchButNotInTheNext()
    {
        CollisionShape used = Shape(Circle, 5, 5);
        used.RecycleSelf();
        Assert.Same(used, ShapeCircle.Alloc());

        used.RecycleSelf();
        // After Clear the shape that was placed at (5, 5) must not come back with that position.
        ObjectPoolManager.Clear();
        Assert.Equal(Vector2d.Zero, ShapeCircle.Alloc().Pos);
    }
}
