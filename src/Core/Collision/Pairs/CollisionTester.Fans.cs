/*
 * Tests sectors and arcs, which cover only a window of directions around their centre. Sector
 * tests combine a distance check with OpensToward and, for circles, the two straight edges; they
 * leave the offset at zero. Arc tests measure how far points lie from the middle line at Radius,
 * accept a band of HalfExt on both sides, and use cosines against CosHalfRad for the window.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

public static partial class CollisionTester
{
    /// <summary>Sectors report contact but never push.</summary>
    public static bool TestCollisionCircleSector(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        (ShapeCircle? circle, ShapeSector? sector) = ((ShapeCircle)c1, (ShapeSector)c2);
        // Touching counts as contact here, unlike in the circle tests.
        if (circle.Pos.Distance(sector.Pos) > sector.Radius + circle.Radius)
        {
            return false;
        }

        Vector2d centers = circle.Pos + sector.Pos;
        // A centre inside the opening is enough after the distance check. From outside it, the
        // circle must cross one of the edges that run from the sector's centre to P1 and P2.
        if (sector.OpensToward(circle.Pos))
        {
            output.CollisionPos = centers / 2;
        }
        else if (MathUtility.IsCircleIntersectLineSeg(circle.Pos, circle.Radius, sector.Pos, sector.P1))
        {
            output.CollisionPos = (centers + sector.P1) / 3;
        }
        else if (MathUtility.IsCircleIntersectLineSeg(circle.Pos, circle.Radius, sector.Pos, sector.P2))
        {
            output.CollisionPos = (centers + sector.P2) / 3;
        }
        else
        {
            return false;
        }

        output.CollisionOffset = Vector2d.Zero;
        return true;
    }

    public static bool TestCollisionSectorPoint(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        var sector = (ShapeSector)c1;
        if (c2.Pos.Distance(sector.Pos) > sector.Radius || !sector.OpensToward(c2.Pos))
        {
            return false;
        }

        output = new CollisionOutput { CollisionPos = (c2.Pos + sector.Pos) / 2 };
        return true;
    }

    /// <summary>Of the rectangle's centre and corners inside the arc's window, finds the nearest on each side of its middle line.</summary>
    public static bool TestCollisionRectArc(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        // The negated maximum, not long.MinValue, keeps the sums with offLine below from
        // overflowing while a side is still empty.
        const long NoneInside = -long.MaxValue;
        const long NoneOutside = long.MaxValue;
        (ShapeRect? rect, ShapeArc? arc) = ((ShapeRect)c1, (ShapeArc)c2);
        Vector2d center = rect.Pos - arc.Pos;
        Vector2d nearest = center;
        (long inside, long outside) = (NoneInside, NoneOutside);
        if (CosineToFacing(center, arc) >= arc.CosHalfRad)
        {
            long offLine = center.Magnitude() - arc.Radius;
            (inside, outside) = offLine <= 0 ? (offLine, outside) : (inside, offLine);
        }

        (Vector2d u, Vector2d v) = rect.HalfAxes;
        foreach (Vector2d corner in (ReadOnlySpan<Vector2d>)[center + u + v, center + u - v, center - u + v, center - u - v])
        {
            long offLine = corner.Magnitude() - arc.Radius;
            // Only a corner inside the window and nearer to the line than the best on its own side
            // goes on.
            if (offLine <= inside || offLine >= outside || CosineToFacing(corner, arc) <= arc.CosHalfRad)
            {
                continue;
            }

            // The contact point changes only if the corner also beats the other side: with inside
            // at -2, a corner at 1 takes over, while one at 3 only updates outside.
            if (offLine <= 0 ? offLine + outside > 0 : offLine + inside < 0)
            {
                nearest = corner;
            }

            (inside, outside) = offLine <= 0 ? (offLine, outside) : (inside, offLine);
        }

        bool straddles = inside != NoneInside && outside != NoneOutside;
        // Points on both sides mean that the rectangle spans the line. Otherwise one must lie in
        // the band: with HalfExt 1, a lone corner at -3 is a miss. Finding no point at all also
        // ends here.
        if (!straddles && inside < -arc.HalfExt && outside > arc.HalfExt)
        {
            return false;
        }

        output.CollisionPos = arc.Pos + nearest;
        // The push leads toward the arc's centre and has a fixed length, whatever the overlap.
        output.CollisionOffset = center.GetNormalizeTo(-rect.BoundRaidus);
        return true;
    }

    /// <summary>Always pushes the circle away from the arc's centre.</summary>
    public static bool TestCollisionCircleArc(CollisionShape c1, CollisionShape c2, ref CollisionOutput output)
    {
        var arc = (ShapeArc)c2;
        Vector2d center = c1.Pos - arc.Pos;
        long distance = center.Magnitude();
        long reach = arc.HalfExt + ((ShapeCircle)c1).Radius;
        if (Abs(distance - arc.Radius) > reach || FixDiv(center.Dot(arc.Rot), distance) < arc.CosHalfRad)
        {
            return false;
        }

        output.CollisionPos = arc.Pos + center.GetNormalizeTo(distance <= arc.Radius ? arc.Radius - arc.HalfExt : arc.BoundRaidus);
        // Brings the circle just beyond the outer edge: with Radius 10, HalfExt 1, a circle of 2
        // and distance 9, reach is 3 and the push 4, which ends at 13.
        output.CollisionOffset = center.GetNormalizeTo(arc.Radius - distance + reach);
        return true;
    }

    private static long CosineToFacing(Vector2d fromCenter, ShapeArc arc)
    {
        long length = fromCenter.Magnitude();
        // A point almost on the arc's centre has no usable direction and counts as straight ahead.
        return length > Epsilon ? FixDiv(fromCenter.Dot(arc.Rot), length) : One;
    }
}
