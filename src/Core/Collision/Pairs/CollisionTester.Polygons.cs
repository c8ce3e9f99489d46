/*
 * Tests convex outlines by projecting both shapes on edge normals: one normal without overlap
 * proves them apart, and else the normal of least overlap gives the push. FindWayOut does this for
 * a circle, with radius 0 for a point, and returns the move of the circle. OverlapsOnOwnAxes
 * handles one polygon's normals, so the polygon test runs it twice with the roles swapped.
 */
namespace Vexmoor.Core;

public static partial class CollisionTester
{
    public static bool TestCollisionCirclePolygon(CollisionShape c1, CollisionShape c2, ref CollisionOutput output) =>
        TestCollisionPolygon(c1.Pos, ((ShapeCircle)c1).Radius, c2, ref output);

    /// <summary>Tests on the polygon's edge normals only, so a circle near a corner counts as touching a little early.</summary>
    public static bool TestCollisionPolygon(Vector2d pos, long radius, CollisionShape shape, ref CollisionOutput output)
    {
        if (!FindWayOut((ShapePolygon)shape, pos, radius, out Vector2d normal, out long depth))
        {
            return false;
        }

        output.CollisionOffset = normal.FixMul(depth);
        // The middle of the overlap, seen from the circle's centre: with radius 4 and depth 2, it
        // lies 3 against the way out.
        output.CollisionPos = pos + normal.GetNormalizeTo(depth / 2 - radius);
        return true;
    }

    public static bool TestCollisionPolygonPoint(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        if (!TestCollisionPolygon(c2.Pos, 0, c1, ref output))
        {
            return false;
        }

        // The shared test moves the circle, here the point, but the polygon is the first shape and
        // must move the opposite way.
        output.CollisionOffset = -output.CollisionOffset;
        return true;
    }

    /// <summary>The collision world does not use this test: there, two polygons never touch.</summary>
    public static bool TestCollisionPolygonPolygon(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        long least = long.MaxValue;
        // Collected apart from output, which stays untouched if the second pass finds a gap. The
        // second pass shares least, so it replaces the result only with a smaller overlap.
        var result = default(CollisionOutput);
        if (!OverlapsOnOwnAxes((ShapePolygon)c1, (ShapePolygon)c2, 1, ref least, ref result)
            || !OverlapsOnOwnAxes((ShapePolygon)c2, (ShapePolygon)c1, -1, ref least, ref result))
        {
            return false;
        }

        output = result;
        return true;
    }

    /// <summary>The shortest move of a circle out of a polygon; of equal ones the earlier stays.</summary>
    private static bool FindWayOut(ShapePolygon polygon, Vector2d center, long radius, out Vector2d direction, out long depth)
    {
        direction = Vector2d.Zero;
        depth = long.MaxValue;
        foreach ((Vector2d normal, long min, long max) in polygon.Edges)
        {
            long along = normal.Dot(center - polygon.Pos);
            // For a polygon from -5 to 5 and a circle of 1 at 3, forward is 3 and backward 9, so
            // the circle leaves along the normal by 3.
            long forward = max - (along - radius);
            long backward = along + radius - min;
            long overlap = Math.Min(forward, backward);
            if (overlap <= 0)
            {
                return false;
            }

            if (overlap < depth)
            {
                depth = overlap;
                direction = forward <= backward ? normal : -normal;
            }
        }

        return true;
    }

    private static bool OverlapsOnOwnAxes(ShapePolygon own, ShapePolygon other, int sign, ref long least, ref CollisionOutput result)
    {
        foreach ((Vector2d normal, long ownMin, long ownMax) in own.Edges)
        {
            long shift = (other.Pos - own.Pos).Dot(normal);
            (long otherMin, long otherMax) = ShapePolygonDefine.Project(other.Points, normal);
            // Both ranges are taken relative to the other polygon. With -2 to 2 for each and a
            // shift of 3, backward is 1 and forward 7: own moves back by 1, and the contact lies
            // at -1.5 from the other's centre.
            long backward = ownMax - shift - otherMin;
            long forward = otherMax - (ownMin - shift);
            long overlap = Math.Min(backward, forward);
            if (overlap <= 0)
            {
                return false;
            }

            if (overlap < least)
            {
                least = overlap;
                (long contact, long push) = backward < forward ? (otherMin + overlap / 2, -overlap) : (otherMax - overlap / 2, overlap);
                result.CollisionPos = other.Pos + normal.FixMul(contact);
                // The push is worked out for own; sign turns it into a move of the first polygon
                // when the roles are swapped.
                result.CollisionOffset = normal.FixMul(sign * push);
            }
        }

        return true;
    }
}
