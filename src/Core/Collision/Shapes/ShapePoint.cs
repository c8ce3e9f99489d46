/*
 * Lets a bare position take part in collision tests: its bound radius is 0, and its tests ask only
 * whether Pos lies within the other shape.
 */
namespace Vexmoor.Core;

/// <summary>The parameters of a <see cref="ShapePoint"/>: it has none.</summary>
public sealed class ShapePointDefine : RoundShapeDefine
{
    public override long ShapeRadius => 0;
}

/// <summary>A shape without extent.</summary>
public sealed class ShapePoint : CollisionShape
{
    public override ShapeType ShapeType => ShapeType.Point;

    public override long BoundRaidus => 0;

    public static ShapePoint Alloc() => ObjectPool<ShapePoint>.DefaultAlloc();

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public override bool RectTest(Vector2d pos, Vector2d halfSize, Vector2d axisX, Vector2d axisY) =>
        new RectOffset(Pos - pos, axisX, axisY, halfSize).IsWithin(0);

    /// <summary>
    /// A point on the rim still hits: at distance 3, a radius of 3 is enough.
    /// </summary>
    public override bool CircleTest(Vector2d pos, long radius) => pos.SqrDistance(Pos) <= FixedMath.FixSquare(radius);
}
