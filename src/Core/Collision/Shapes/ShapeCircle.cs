/*
 * Describes a disc: InitShape and DuplicateShape set only the unscaled BaseRadius, and
 * UpdateTransform turns it into Radius. The ray, rectangle and circle tests and KeepPointInShape
 * read Radius and Pos, so a new size shows only after the next UpdateTransform. Contact at the rim
 * counts as a hit in CircleTest.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>The parameters of a <see cref="ShapeCircle"/>.</summary>
public sealed class ShapeCircleDefine : RoundShapeDefine
{
    /// <summary>In cells.</summary>
    [FixedNumber]
    public long Radius = FixedMath.Half;

    public override long ShapeRadius => Radius;
}

/// <summary>A disc.</summary>
public sealed class ShapeCircle : CollisionShape
{
    public long BaseRadius = FixedMath.Half;
    public long Radius;

    public override ShapeType ShapeType => ShapeType.Circle;

    public override long BoundRaidus => Radius;

    public static ShapeCircle Alloc() => ObjectPool<ShapeCircle>.DefaultAlloc();

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public void InitCircle(long radius) => BaseRadius = radius;

    public override void InitShape(IShapeDefine sd) => InitCircle(((ShapeCircleDefine)sd).Radius);

    public override void DuplicateShape(CollisionShape cs) => InitCircle(((ShapeCircle)cs).BaseRadius);

    public override void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        // Set before the base call, so that BoundRaidus already gives the new size while the base
        // method runs.
        Radius = FixMul(BaseRadius, scale);
        base.UpdateTransform(pos, scale, rot);
    }

    public override bool RayCast(ref RayCastInput input, ref RayCastOutput output)
    {
        bool hit = CrossCircle(input, Radius, out long enter, out _);
        output.Distance = hit ? enter : 0;
        return hit;
    }

    public override bool RectTest(Vector2d pos, Vector2d halfSize, Vector2d axisX, Vector2d axisY) =>
        new RectOffset(Pos - pos, axisX, axisY, halfSize).IsWithin(Radius);

    public override bool CircleTest(Vector2d pos, long radius) => pos.SqrDistance(Pos) <= FixSquare(radius + Radius);

    public override bool KeepPointInShape(ref Vector2d pos, long radius)
    {
        // A negative radius shrinks the disc: with Radius 5 and radius 2, a point up to 3 from the
        // centre stays put and the answer is false, while one at 4 is pulled back to 3.
        if (CircleTest(pos, -radius))
        {
            return false;
        }

        pos = Pos + (pos - Pos).GetNormalizeTo(Radius - radius);
        return true;
    }
}
