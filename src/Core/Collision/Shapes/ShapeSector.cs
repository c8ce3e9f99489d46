namespace Vexmoor.Core;

/// <summary>The parameters of a <see cref="ShapeSector"/>: its radius and its opening angle.</summary>
public sealed class ShapeSectorDefine : RoundShapeDefine
{
    /// <summary>In cells.</summary>
    [FixedNumber]
    public long Radius = FixedMath.Half;

    /// <summary>The full opening.</summary>
    [FixedRad]
    public long Rad = FixedMath.Pi;

    public override long ShapeRadius => Radius;
}

/// <summary>A slice of a disc, centred on the facing direction.</summary>
public sealed class ShapeSector : CollisionShape
{
    public long BaseRadius = FixedMath.Half;
    public long Rad;
    public Vector2d HalfRadRot;
    public Vector2d Rot;
    public long Radius;

    /// <summary>The corner on the rim that lies clockwise of the facing direction.</summary>
    public Vector2d P1;

    /// <summary>The corner on the rim that lies counter-clockwise of the facing direction.</summary>
    public Vector2d P2;

    public override ShapeType ShapeType => ShapeType.Sector;

    public override long BoundRaidus => Radius;

    public static ShapeSector Alloc() => ObjectPool<ShapeSector>.DefaultAlloc();

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public override void InitShape(IShapeDefine sd) => Init(((ShapeSectorDefine)sd).Radius, ((ShapeSectorDefine)sd).Rad);

    public override void DuplicateShape(CollisionShape cs) => Init(((ShapeSector)cs).BaseRadius, ((ShapeSector)cs).Rad);

    public override void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        Radius = FixedMath.FixMul(BaseRadius, scale);
        Rot = rot;
        P1 = pos + rot.Rotated(HalfRadRot.x, -HalfRadRot.y).FixMul(Radius);
        P2 = pos + rot.Rotated(HalfRadRot).FixMul(Radius);
        base.UpdateTransform(pos, scale, rot);
    }

    public override bool RectTest(Vector2d pos, Vector2d halfSize, Vector2d axisX, Vector2d axisY) => true;

    internal bool OpensToward(Vector2d point) => IsInAngle(point, Pos, P1, P2, overHalfTurn: Rad > FixedMath.Pi);

    private void Init(long radius, long rad)
    {
        BaseRadius = radius;
        Rad = rad;
        HalfRadRot = Vector2d.CreateRotation(rad / 2);
    }
}
