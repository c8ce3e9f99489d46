/*
 * Tests circles, rings and points by comparing the distance of two centres with a limit made from
 * their radii. PushApart does this for solid outlines and writes the offset. For rings,
 * GetRingSide first decides whether the body is free in the hole, touches the inner border or
 * touches the outer one, and the inner case replaces the offset with one that leads back into the
 * hole. Offsets move the first shape, or the bare circle given by position and radius.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

public static partial class CollisionTester
{
    /// <summary>Where a round body lies against a ring whose outer circle it overlaps.</summary>
    private enum RingSide
    {
        InHole,
        InnerBorder,
        OuterBorder,
    }

    public static bool TestCollisionCircleCircle(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        // A shape that sees only centres drops the other one's radius. With the flag on both, the
        // limit is 0 and PushApart reports no contact.
        long limit = (c2.OnlyTestCenter ? 0 : ((ShapeCircle)c1).Radius) + (c1.OnlyTestCenter ? 0 : ((ShapeCircle)c2).Radius);
        if (!PushApart(c2.Pos - c1.Pos, limit, ref output))
        {
            return false;
        }

        output.CollisionPos = ContactBetween(c1.Pos, c1.BoundRaidus, c2);
        return true;
    }

    public static bool TestCollisionCirclePoint(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        if (!PushApart(c2.Pos - c1.Pos, c2.OnlyTestCenter ? 0 : ((ShapeCircle)c1).Radius, ref output))
        {
            return false;
        }

        if (c1.Pos != c2.Pos)
        {
            output.CollisionPos = c2.Pos;
        }

        return true;
    }

    public static bool TestCollisionAnnulusAnnulus(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        (ShapeAnnulus? a, ShapeAnnulus? b) = ((ShapeAnnulus)c1, (ShapeAnnulus)c2);
        Vector2d toB = b.Pos - a.Pos;
        (ShapeAnnulus? large, ShapeAnnulus? small) = a.InnerRadius >= b.OutterRadius ? (a, b) : (b, a);
        // The larger ring is the one whose hole can hold the other. If neither fits, the radius
        // exceeds the hole and the result is OuterBorder.
        RingSide side = GetRingSide(toB, small.OutterRadius, large);
        if (side == RingSide.InHole || !PushApart(toB, a.OutterRadius + b.OutterRadius, ref output))
        {
            return false;
        }

        if (side == RingSide.InnerBorder)
        {
            // With a hole of 10, a small ring of 3 and centres 8 apart, the distance must fall to
            // 7, so the first ring moves 1 toward the second, whichever of them is the larger.
            output.CollisionOffset = PushToDistance(toB, large.InnerRadius - small.OutterRadius);
        }

        output.CollisionPos = ContactBetween(a.Pos, a.BoundRaidus, b);
        return true;
    }

    public static bool TestCollisionAnnulusPoint(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        var ring = (ShapeAnnulus)c1;
        Vector2d toPoint = c2.Pos - ring.Pos;
        long squared = toPoint.SqrMagnitude();
        if (squared >= FixSquare(ring.OutterRadius) || squared < FixSquare(ring.InnerRadius))
        {
            return false;
        }

        long distance = FixSqrt(squared);
        // The shorter way out wins, and a tie leads outward. With radii 6 and 10 and a point at 9,
        // the ring backs off by 1 so that the point ends on the outer circle.
        bool leavesOutward = ring.OutterRadius - distance <= distance - ring.InnerRadius;
        output.CollisionOffset = PushToDistance(toPoint, leavesOutward ? ring.OutterRadius : ring.InnerRadius);
        output.CollisionPos = c2.Pos;
        return true;
    }

    public static bool TestCollisionCircleAnnulus(CollisionShape c1, CollisionShape c2, ref CollisionOutput output) =>
        TestCollisionAnnulus(c1.Pos, ((ShapeCircle)c1).Radius, c2, ref output);

    public static bool TestCollisionCircle(Vector2d pos, long radius, CollisionShape shape, ref CollisionOutput output) =>
        PushApart(shape.Pos - pos, ((ShapeCircle)shape).Radius + radius, ref output);

    public static bool TestCollisionAnnulus(Vector2d pos, long radius, CollisionShape shape, ref CollisionOutput output)
    {
        var ring = (ShapeAnnulus)shape;
        Vector2d toRing = ring.Pos - pos;
        RingSide side = GetRingSide(toRing, radius, ring);
        // GetRingSide also answers OuterBorder for a body far outside, so PushApart is still
        // needed to reject it.
        if (side == RingSide.InHole || !PushApart(toRing, ring.OutterRadius + radius, ref output))
        {
            return false;
        }

        if (side == RingSide.OuterBorder)
        {
            output.CollisionPos = ContactBetween(pos, radius, ring);
            return true;
        }

        output.CollisionOffset = PushToDistance(toRing, ring.InnerRadius - radius);
        output.CollisionPos = ring.Pos - output.CollisionOffset.Normalized.FixMul(ring.OutterRadius);
        return true;
    }

    private static RingSide GetRingSide(Vector2d between, long radius, ShapeAnnulus ring)
    {
        // A body wider than the hole can only be pushed outward. Otherwise, with inner radius 10,
        // middle radius 12 and a body of 3, distances up to 7 are InHole, those below 12
        // InnerBorder, and the rest OuterBorder.
        if (radius > ring.InnerRadius)
        {
            return RingSide.OuterBorder;
        }

        long squared = between.SqrMagnitude();
        if (squared <= FixSquare(ring.InnerRadius - radius))
        {
            return RingSide.InHole;
        }

        return squared < FixSquare(ring.MiddleRadius) ? RingSide.InnerBorder : RingSide.OuterBorder;
    }

    /// <summary>Writes the push that brings two centres to a distance; false when they are at least that far apart.</summary>
    private static bool PushApart(Vector2d toOther, long limit, ref CollisionOutput output)
    {
        // Circles that merely touch do not count as overlapping.
        if (toOther.SqrMagnitude() >= FixSquare(limit))
        {
            return false;
        }

        // Equal centres give no direction to push along, so a fixed one is used over the full
        // limit.
        output.CollisionOffset = toOther.IsZero() ? DefaultCollisionDir.FixMul(limit) : PushToDistance(toOther, limit);
        return true;
    }

    /// <summary>
    /// A positive length moves the first centre toward the other, a negative one away: at distance
    /// 5 with 8 wanted, the length is -3.
    /// </summary>
    private static Vector2d PushToDistance(Vector2d toOther, long distance) => toOther.GetNormalizeTo(toOther.Magnitude() - distance);

    /// <summary>The point that divides the line between two centres as their radii do.</summary>
    private static Vector2d ContactBetween(Vector2d pos, long radius, CollisionShape other) =>
        pos.Lerped(other.Pos, FixDiv(radius, radius + other.BoundRaidus));
}
