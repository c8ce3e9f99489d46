using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>The parameters of a <see cref="ShapeArc"/>: its middle radius, half its thickness and its opening angle.</summary>
public sealed class ShapeArcDefine : RoundShapeDefine
{
    /// <summary>From the centre to the middle of the arc, in cells.</summary>
    [FixedNumber]
    public long Radius = FixedMath.Half;

    /// <summary>Half its thickness, in cells.</summary>
    [FixedNumber]
    public long HalfExt;

    /// <summary>The thickness stays the same at every scale.</summary>
    public bool ExtNoScale;

    /// <summary>The full opening.</summary>
    [FixedRad]
    public long Rad = Pi;

    public override long ShapeRadius => Radius + HalfExt;
}

/// <summary>A piece of a ring, centred on the facing direction.</summary>
public sealed class ShapeArc : CollisionShape
{
    public long BaseRadius = FixedMath.Half;
    public long BaseHalfExt;
    public bool ExtNoScale;
    public long Rad;
    public long CosHalfRad;
    public long SinHalfRad;
    public long Radius;
    public long HalfExt;

    /// <summary>The middle of the window in which rays see the arc. Placing leaves it at world +x, as on every other client.</summary>
    public long Angle;

    public Vector2d Rot = Vector2d.Right;

    public override ShapeType ShapeType => ShapeType.Arc;

    public override long BoundRaidus => Radius + HalfExt;

    public static ShapeArc Alloc() => ObjectPool<ShapeArc>.DefaultAlloc();

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public override void InitShape(IShapeDefine sd)
    {
        var define = (ShapeArcDefine)sd;
        BaseRadius = define.Radius;
        BaseHalfExt = define.HalfExt;
        ExtNoScale = define.ExtNoScale;
        Rad = define.Rad;
        (CosHalfRad, SinHalfRad) = (FixCos(Rad / 2), FixSin(Rad / 2));
    }

    public override void DuplicateShape(CollisionShape cs)
    {
        var other = (ShapeArc)cs;
        BaseRadius = other.BaseRadius;
        BaseHalfExt = other.BaseHalfExt;
        ExtNoScale = other.ExtNoScale;
        Rad = other.Rad;
        (CosHalfRad, SinHalfRad) = (other.CosHalfRad, other.SinHalfRad);
    }

    public override void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        Radius = FixMul(BaseRadius, scale);
        HalfExt = ExtNoScale ? BaseHalfExt : FixMul(BaseHalfExt, scale);
        Rot = rot;
        base.UpdateTransform(pos, scale, rot);
    }

    public override bool RayCast(ref RayCastInput input, ref RayCastOutput output)
    {
        output.Distance = 0;
        if (!CrossCircle(input, Radius, out long enter, out long leave))
        {
            return false;
        }

        bool hitsOnEntry = IsInWindow(input, enter);
        if (!hitsOnEntry && !(leave < input.MaxDistance && IsInWindow(input, leave)))
        {
            return false;
        }

        output.Distance = hitsOnEntry ? enter : leave;
        return true;
    }

    public override bool RectTest(Vector2d pos, Vector2d halfSize, Vector2d axisX, Vector2d axisY) => true;

    private bool IsInWindow(in RayCastInput ray, long distance)
    {
        Vector2d point = ray.StartPos + ray.Direction.FixMul(distance) - Pos;
        return Abs(Repeat(point.ToAngle() - Angle, TwoPi, -Pi)) <= Rad / 2;
    }
}
