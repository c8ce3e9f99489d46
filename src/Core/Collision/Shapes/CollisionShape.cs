using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>
/// The geometry of a collider in world coordinates. Parameters take effect at the next <see cref="UpdateTransform"/>.
/// Shapes are pooled and come back with their old fields. A shape that does not answer a question is never found by it.
/// </summary>
public abstract class CollisionShape
{
    public Vector2d Pos;
    public AABB2d Aabb;

    /// <summary>The shape sees only the centres of other shapes.</summary>
    public bool OnlyTestCenter;

    public abstract ShapeType ShapeType { get; }

    /// <summary>The radius of a circle around <see cref="Pos"/> that holds the shape.</summary>
    public abstract long BoundRaidus { get; }

    /// <summary>For sectors up to a half turn.</summary>
    public static bool IsPointInSector(Vector2d point, Vector2d pos, long radius, Vector2d dirFrom, Vector2d dirTo)
    {
        Vector2d offset = point - pos;
        return offset.SqrMagnitude() <= FixSquare(radius) && offset.Cross(dirTo) >= 0 && offset.Cross(dirFrom) <= 0;
    }

    public abstract void RecycleSelf();

    public virtual void InitShape(IShapeDefine sd)
    {
    }

    /// <summary>Takes the parameters of another shape of the same kind.</summary>
    public virtual void DuplicateShape(CollisionShape cs)
    {
    }

    /// <summary>Places the shape; <paramref name="rot"/> is the (cos, sin) of its angle.</summary>
    public virtual void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        Pos = pos;
        Aabb = AABB2d.Around(pos, BoundRaidus);
    }

    public virtual bool RayCast(ref RayCastInput input, ref RayCastOutput output)
    {
        output.Distance = 0;
        return false;
    }

    public virtual bool RectTest(Vector2d pos, Vector2d halfSize, Vector2d axisX, Vector2d axisY) => false;

    public virtual bool CircleTest(Vector2d pos, long radius) => false;

    public bool PointTest(Vector2d pos) => CircleTest(pos, 0);

    /// <summary>Pulls a point with a radius back inside; false when it was inside already.</summary>
    public virtual bool KeepPointInShape(ref Vector2d pos, long radius) => true;

    /// <summary>Whether the centre lies in the ring sector that runs counter-clockwise from one direction to the other.</summary>
    public bool SectorTest(Vector2d pos, long minRadius, long maxRadius, Vector2d dirFrom, Vector2d dirTo)
    {
        long distance = pos.SqrDistance(Pos);
        return distance <= FixSquare(maxRadius) && distance >= FixSquare(minRadius)
            && IsInAngle(Pos, pos, pos + dirFrom, pos + dirTo, overHalfTurn: dirFrom.Cross(dirTo) < 0);
    }

    /// <summary>The direction that leads out of the shape at a point; it need not have length 1.0.</summary>
    public virtual Vector2d GetNormalizeDir(Vector2d pos) => pos - Pos;

    /// <summary>The nearer or the farther point at which a line crosses the outline, or its closest approach.</summary>
    public virtual Vector2d GetRayCastPos(Vector2d pos, Vector2d dir, bool min)
    {
        Vector2d start = pos - Pos;
        long a = dir.SqrMagnitude();
        long b = FixMul(dir.x, start.x) + FixMul(dir.y, start.y);
        long root = FixSqrt(FixSquare(b) - FixMul(a, start.SqrMagnitude() - FixSquare(BoundRaidus)));
        return pos + dir.FixMul(FixDiv(a > 0 == min ? -root - b : root - b, a));
    }

    internal static bool IsInAngle(Vector2d point, Vector2d apex, Vector2d from, Vector2d to, bool overHalfTurn)
    {
        bool pastFrom = MathUtility.EvaluatePointToLine(point, apex, from) <= 0;
        bool beforeTo = MathUtility.EvaluatePointToLine(point, apex, to) >= 0;
        return overHalfTurn ? pastFrom || beforeTo : pastFrom && beforeTo;
    }

    /// <summary>The segment of a ray that lies inside a circle around the centre. A grazing ray misses.</summary>
    private protected bool CrossCircle(in RayCastInput ray, long radius, out long enter, out long leave)
    {
        Vector2d start = ray.StartPos - Pos;
        long along = start.Dot(ray.Direction);
        long depth = FixSquare(along) + FixSquare(radius) - start.SqrMagnitude();
        long root = FixSqrt(depth);
        enter = Max(0, -along - root);
        leave = Min(ray.MaxDistance, root - along);
        return depth > 0 && enter <= leave;
    }
}
