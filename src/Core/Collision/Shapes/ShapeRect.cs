/*
 * Places a rectangle and answers ray, overlap and containment questions about it. UpdateTransform
 * derives HalfSize, the two axes and the box from BaseHalfSize, and the other methods read only
 * those, so it has to run after InitShape or DuplicateShape. Points are moved into the rectangle's
 * own frame by Locate and back by ToWorld. Rays go through GetSlabs, which treats the rectangle as
 * the overlap of two strips, one for each axis.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>The parameters of a <see cref="ShapeRect"/>.</summary>
public sealed class ShapeRectDefine : IShapeDefine
{
    /// <summary>y lies along the facing direction, x across it.</summary>
    public Vector2d Size = Vector2d.One;

    public long ShapeRadius => Max(Size.x, Size.y) / 2;

    public long ShapeWidth => Size.x;

    public long ShapeHeight => Size.y;
}

/// <summary>A rectangle whose y axis is the facing direction.</summary>
public sealed class ShapeRect : CollisionShape
{
    public Vector2d BaseHalfSize = Vector2d.Half;
    public Vector2d HalfSize;
    public Vector2d AxisX = Vector2d.Right;
    public Vector2d AxisY = Vector2d.Up;

    public override ShapeType ShapeType => ShapeType.Rect;

    /// <summary>
    /// Half the diagonal, so the circle reaches the corners: a half size of 3 by 4 gives 5.
    /// </summary>
    public override long BoundRaidus => HalfSize.Magnitude();

    /// <summary>From the centre to the middle of the sides.</summary>
    internal (Vector2d U, Vector2d V) HalfAxes => (AxisX.FixMul(HalfSize.x), AxisY.FixMul(HalfSize.y));

    public static ShapeRect Alloc() => ObjectPool<ShapeRect>.DefaultAlloc();

    /// <summary>Half the extent of a rectangle along an axis.</summary>
    public static long GetProjectionRadius(Vector2d axis, Vector2d axisX, Vector2d axisY, Vector2d halfSize) =>
        FixMul(axisX.AbsDot(axis), halfSize.x) + FixMul(axisY.AbsDot(axis), halfSize.y);

    public long GetProjectionRadius(Vector2d axis) => GetProjectionRadius(axis, AxisX, AxisY, HalfSize);

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public override void InitShape(IShapeDefine sd) => BaseHalfSize = ((ShapeRectDefine)sd).Size / 2;

    public override void DuplicateShape(CollisionShape cs) => BaseHalfSize = ((ShapeRect)cs).BaseHalfSize;

    public override void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        // The base method is not called here, so Pos and Aabb both have to be set in this one.
        Pos = pos;
        HalfSize = BaseHalfSize.FixMul(scale);
        AxisY = rot;
        AxisX = rot.rotatedLeft;

        // The larger of the two projections, not their sum: too small for a turned rectangle, but all clients file it by this box.
        (Vector2d u, Vector2d v) = HalfAxes;
        var reach = Vector2d.Max(u.Abs(), v.Abs());
        Aabb = new AABB2d(pos - reach, pos + reach);
    }

    public override bool RayCast(ref RayCastInput input, ref RayCastOutput output)
    {
        output.Distance = 0;
        (Slab x, Slab y) = GetSlabs(input.StartPos, input.Direction);
        // A ray parallel to a strip can never enter it, so it misses if it starts outside. With
        // IgnoreStart it also misses if the other strip holds the start, because it then begins
        // inside the rectangle.
        if (x.MissesInParallel(input.IgnoreStart && y.HoldsStart) || y.MissesInParallel(input.IgnoreStart && x.HoldsStart))
        {
            return false;
        }

        (long enter, long leave) = x.IsParallel ? (0, input.MaxDistance) : (Max(0, x.Enter), Min(input.MaxDistance, x.Leave));
        if (!y.IsParallel)
        {
            // Both strips were entered behind the start, so the ray begins inside the rectangle or
            // already past it. Neither is a hit when the start is ignored.
            if (input.IgnoreStart && !x.IsParallel && x.Enter < 0 && y.Enter < 0)
            {
                return false;
            }

            (enter, leave) = (Max(enter, y.Enter), Min(leave, y.Leave));
        }

        // The ray is inside the rectangle only while it is in both strips. Strips crossed from 2
        // to 6 and from 4 to 9 give a hit at 4; had the second begun at 7, the span from 7 to 6
        // would be empty. A start inside gives 0.
        output.Distance = enter <= leave ? enter : 0;
        return enter <= leave;
    }

    public override bool RectTest(Vector2d pos, Vector2d halfSize, Vector2d axisX, Vector2d axisY)
    {
        // Tests the two axes of each rectangle; a gap along one of them is enough to part the two.
        // Touching is no overlap: with a half width of 2 here, a reach of 1 there and centres 3
        // apart, 1 < 1 fails.
        Vector2d own = Locate(pos).Outside;
        Vector2d other = new RectOffset(pos - Pos, axisX, axisY, halfSize).Outside;
        return own.x < GetProjectionRadius(AxisX, axisX, axisY, halfSize) && own.y < GetProjectionRadius(AxisY, axisX, axisY, halfSize)
            && other.x < GetProjectionRadius(axisX) && other.y < GetProjectionRadius(axisY);
    }

    public override bool CircleTest(Vector2d pos, long radius) => Locate(pos).IsWithin(radius);

    public override bool KeepPointInShape(ref Vector2d pos, long radius)
    {
        Vector2d local = Locate(pos).Local;
        // The centre of a circle of this radius may move only this far from Pos. A half size of 5
        // by 3 and a radius of 1 leave 4 by 2, so a local point (6, 1) is moved to (4, 1).
        Vector2d room = HalfSize - new Vector2d(radius, radius);
        if (Abs(local.x) <= room.x && Abs(local.y) <= room.y)
        {
            return false;
        }

        pos = ToWorld(local.Clamp(-room, room));
        return true;
    }

    public override Vector2d GetNormalizeDir(Vector2d pos)
    {
        RectOffset offset = Locate(pos);
        if (offset.FacesCorner)
        {
            // This answer keeps the full distance from the centre as its length, whereas the one
            // below is one of the axes.
            return pos - Pos;
        }

        (Vector2d axis, long along) = offset.Outside.x < offset.Outside.y ? (AxisY, offset.Local.y) : (AxisX, offset.Local.x);
        // The axis was chosen by the larger Outside value, with x winning a tie; the sign turns it
        // to the side where the point lies.
        return along < 0 ? -axis : axis;
    }

    public override Vector2d GetRayCastPos(Vector2d pos, Vector2d dir, bool min)
    {
        (Slab x, Slab y) = GetSlabs(pos, dir);
        // An axis along which the ray hardly moves borrows the other one's strip, which keeps a
        // division by almost zero out of the result.
        if (Abs(x.Direction) <= Epsilon)
        {
            x = y;
        }
        else if (Abs(y.Direction) <= Epsilon)
        {
            y = x;
        }

        // No hit is checked and no distance is clamped, so the point may lie behind pos.
        return pos + dir.FixMul(min ? Max(x.Enter, y.Enter) : Min(x.Leave, y.Leave));
    }

    internal RectOffset Locate(Vector2d point) => new(point - Pos, AxisX, AxisY, HalfSize);

    internal Vector2d ToWorld(Vector2d local) => Pos + AxisX.FixMul(local.x) + AxisY.FixMul(local.y);

    private (Slab X, Slab Y) GetSlabs(Vector2d start, Vector2d direction)
    {
        // Turning by the inverse of AxisX lays the sides along the coordinate axes, so each strip
        // needs only one coordinate.
        Vector2d from = (start - Pos).Rotated(AxisX.x, -AxisX.y);
        // Taken as the difference of two turned points. Turning the direction itself could round
        // differently in fixed point and shift the distances.
        Vector2d toward = (start + direction - Pos).Rotated(AxisX.x, -AxisX.y) - from;
        return (new Slab(from.x, toward.x, HalfSize.x), new Slab(from.y, toward.y, HalfSize.y));
    }

    /// <summary>A ray against the strip between two opposite sides.</summary>
    private readonly record struct Slab(long Start, long Direction, long HalfWidth)
    {
        /// <summary>
        /// Check this before using Enter or Leave, since both divide by Direction.
        /// </summary>
        public bool IsParallel => Abs(Direction) < Epsilon;

        /// <summary>
        /// A start exactly on a side is not held, yet MissesInParallel does not count it as outside
        /// either.
        /// </summary>
        public bool HoldsStart => Abs(Start) < HalfWidth;

        /// <summary>
        /// The sign of Direction decides which side comes first. From -5 with direction 1 and a
        /// half width of 2, the sides are 3 and 7 away, so Enter is 3 and Leave is 7.
        /// </summary>
        public long Enter => Min(DistanceTo(-HalfWidth), DistanceTo(HalfWidth));

        public long Leave => Max(DistanceTo(-HalfWidth), DistanceTo(HalfWidth));

        public bool MissesInParallel(bool startIsIgnored) => IsParallel && (Abs(Start) > HalfWidth || startIsIgnored);

        private long DistanceTo(long side) => FixDiv(side - Start, Direction);
    }
}
