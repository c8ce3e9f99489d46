using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>The parameters of a <see cref="ShapeAnnulus"/>: its middle radius and half its width.</summary>
public sealed class ShapeAnnulusDefine : RoundShapeDefine
{
    /// <summary>From the centre to the middle of the ring, in cells.</summary>
    [FixedNumber]
    public long Radius = FixedMath.Half;

    /// <summary>Half the ring's width, in cells.</summary>
    [FixedNumber]
    public long HalfExt = 50_000;

    /// <summary>The width stays the same at every scale.</summary>
    public bool ExtNoScale;

    public override long ShapeRadius => Radius;
}

/// <summary>A ring.</summary>
public sealed class ShapeAnnulus : CollisionShape
{
    public long BaseRadius;
    public long BaseHalfExt;
    public bool ExtNoScale;
    public long OutterRadius = FixedMath.Half;
    public long InnerRadius = FixedMath.Half;

    public override ShapeType ShapeType => ShapeType.Annulus;

    public override long BoundRaidus => OutterRadius;

    internal long MiddleRadius => (InnerRadius + OutterRadius) / 2;

    public static ShapeAnnulus Alloc() => ObjectPool<ShapeAnnulus>.DefaultAlloc();

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public override void InitShape(IShapeDefine sd)
    {
        var define = (ShapeAnnulusDefine)sd;
        BaseRadius = define.Radius;
        BaseHalfExt = define.HalfExt;
        ExtNoScale = define.ExtNoScale;
    }

    public override void DuplicateShape(CollisionShape cs)
    {
        var other = (ShapeAnnulus)cs;
        BaseRadius = other.BaseRadius;
        BaseHalfExt = other.BaseHalfExt;
        ExtNoScale = other.ExtNoScale;
    }

    public override void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        OutterRadius = Border(BaseHalfExt, scale);
        InnerRadius = Border(-BaseHalfExt, scale);
        base.UpdateTransform(pos, scale, rot);
    }

    /// <summary>The hole counts as filled.</summary>
    public override bool CircleTest(Vector2d pos, long radius) => pos.FastDistance(Pos) < FastSquare(radius + OutterRadius);

    private long Border(long offset, long scale) => ExtNoScale ? FixMul(BaseRadius, scale) + offset : FixMul(BaseRadius + offset, scale);
}
