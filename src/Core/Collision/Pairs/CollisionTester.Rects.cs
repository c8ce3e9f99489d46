/*
 * Tests rectangles against other rectangles, circles, rings and points. Two rectangles are
 * compared on the four axes of their sides. The other tests turn a centre into the rectangle's own
 * axes with Locate and let PushRectOffCircle decide the overlap and write the offset, with a point
 * as a circle of radius 0. That helper moves the rectangle, so a caller that wants the circle
 * moved negates its result.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

public static partial class CollisionTester
{
    /// <summary>Looks for a separating axis, and else pushes along the axis of least overlap; of equal ones the earlier stays.</summary>
    public static bool TestCollisionRectRect(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        (ShapeRect? a, ShapeRect? b) = ((ShapeRect)c1, (ShapeRect)c2);
        Vector2d toB = b.Pos - a.Pos;
        long bestGap = long.MinValue;
        Vector2d bestNormal = Vector2d.Zero;
        ReadOnlySpan<(Vector2d Axis, long HalfSize)> sides =
            [(a.AxisX, a.HalfSize.x), (a.AxisY, a.HalfSize.y), (b.AxisX, b.HalfSize.x), (b.AxisY, b.HalfSize.y)];
        for (int i = 0; i < sides.Length; i++)
        {
            (Vector2d axis, long halfSize) = sides[i];
            // The first two axes are a's sides, so b is projected on them; for the last two the
            // roles change.
            ShapeRect other = i < 2 ? b : a;
            (Vector2d u, Vector2d v) = other.HalfAxes;
            long alongU = u.Dot(axis);
            long alongV = v.Dot(axis);
            long along = toB.Dot(axis);

            // The last axis rounds differently, and all clients must agree on it.
            long gap = Abs(along) - halfSize - (i < 3 ? Abs(alongU) + Abs(alongV) : a.GetProjectionRadius(axis));
            // A gap of 0 is mere touching. Earlier axes may have written CollisionPos by now, so
            // output holds a result only when the method returns true.
            if (gap >= 0)
            {
                return false;
            }

            if (gap > bestGap)
            {
                bestGap = gap;
                // The normal points from a to b and the gap is negative, so their product moves a
                // away. With half sizes 2 and 3 and centres 4 apart, the gap is -1 and a moves
                // back by 1.
                bestNormal = along < 0 ? -axis : axis;
                output.CollisionPos = other.Pos + (alongU > 0 ? -u : u) + (alongV > 0 ? -v : v);
            }
        }

        output.CollisionOffset = bestNormal.FixMul(bestGap);
        return true;
    }

    public static bool TestCollisionRectCircle(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        var rect = (ShapeRect)c1;
        long radius = rect.OnlyTestCenter ? 0 : ((ShapeCircle)c2).Radius;
        RectOffset center = rect.Locate(c2.Pos);
        if (!PushRectOffCircle(rect, center, radius, ref output))
        {
            return false;
        }

        // Facing a corner, the contact is that corner, chosen by the signs of Local. Facing a
        // side, it is the point of the circle's rim in the direction of the push.
        output.CollisionPos = center.FacesCorner
            ? rect.ToWorld(new Vector2d(SignBy(rect.HalfSize.x, center.Local.x), SignBy(rect.HalfSize.y, center.Local.y)))
            : c2.Pos + output.CollisionOffset.Normalized.FixMul(radius);
        return true;
    }

    public static bool TestCollisionRectAnnulus(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        (ShapeRect? rect, ShapeAnnulus? ring) = ((ShapeRect)c1, (ShapeAnnulus)c2);
        RectOffset center = rect.Locate(ring.Pos);
        Vector2d toRing = ring.Pos - rect.Pos;
        long squared = toRing.SqrMagnitude();
        // The greatest distance of the centres at which the rectangle's bounding circle still fits
        // in the hole; negative if it never fits.
        long room = ring.InnerRadius - rect.BoundRaidus;
        if (Max(center.Outside.x, center.Outside.y) >= ring.OutterRadius || (room >= 0 && squared <= FixSquare(room)))
        {
            return false;
        }

        // Nearer to the hole than to the outside, the rectangle is pulled back in: with inner
        // radius 10 and bounding radius 4, room is 6, so at distance 8 it moves 2 toward the
        // ring's centre. Beyond that, the ring acts as a solid disc.
        if (room >= 0 && squared <= FixSquare(ring.MiddleRadius))
        {
            output.CollisionOffset = PushToDistance(toRing, room);
        }
        else if (!PushRectOffCircle(rect, center, ring.OutterRadius, ref output))
        {
            return false;
        }

        output.CollisionPos = ContactBetween(rect.Pos, rect.BoundRaidus, ring);
        return true;
    }

    public static bool TestCollisionRectPoint(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        var rect = (ShapeRect)c1;
        if (!PushRectOffCircle(rect, rect.Locate(c2.Pos), 0, ref output))
        {
            return false;
        }

        output.CollisionPos = c2.Pos;
        return true;
    }

    public static bool TestCollisionRect(Vector2d pos, long radius, CollisionShape shape, ref CollisionOutput output)
    {
        var rect = (ShapeRect)shape;
        if (!PushRectOffCircle(rect, rect.Locate(pos), radius, ref output))
        {
            return false;
        }

        // Here the circle is the one to move. The contact point is not computed and keeps the
        // caller's value.
        output.CollisionOffset = -output.CollisionOffset;
        return true;
    }

    /// <summary>Writes the push along one of the rectangle's axes that takes it clear of a circle; false without an overlap.</summary>
    private static bool PushRectOffCircle(ShapeRect rect, in RectOffset center, long radius, ref CollisionOutput output)
    {
        if (!center.IsWithin(radius))
        {
            return false;
        }

        (Vector2d axis, long along, long outside, long across) = center.Outside.x < center.Outside.y
            ? (rect.AxisY, center.Local.y, center.Outside.y, center.Outside.x)
            : (rect.AxisX, center.Local.x, center.Outside.x, center.Outside.y);
        // The axis with the larger Outside needs the shorter push, and a tie takes X. At a corner
        // the circle reaches less far along it: with radius 5 and across 3, reach is 4, so an
        // outside of 3.5 needs a push of 0.5. IsWithin has already ensured that across is below
        // the radius, which keeps the root's argument positive.
        long reach = center.FacesCorner ? FixSqrt(FixSquare(radius) - FixSquare(across)) : radius;
        output.CollisionOffset = axis.FixMul(SignBy(outside - reach, along));
        return true;
    }
}
