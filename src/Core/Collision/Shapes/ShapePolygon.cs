/*
 * Derives a placed polygon's Points and Edges from the unscaled ones in Def, which duplicates
 * share. InitShape only sizes the two arrays; UpdateTransform stores Scale and Rot and then has
 * UpdatePointsEdge fill them. Code that sets Scale or Rot directly must call UpdatePointsEdge
 * itself.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>A convex polygon. Its points and edges are turned and scaled, but stay relative to its centre.</summary>
public sealed class ShapePolygon : CollisionShape
{
    /// <summary>Shared with the record that it came from.</summary>
    public ShapePolygonDefine Def = null!;

    public Vector2d[] Points = [];
    public PolygonEdgeInfo[] Edges = [];
    public long Scale = One;
    public Vector2d Rot = Vector2d.Right;

    public override ShapeType ShapeType => ShapeType.Polygon;

    public override long BoundRaidus => FixMul(Def.Radius, Scale);

    public static ShapePolygon Alloc() => ObjectPool<ShapePolygon>.DefaultAlloc();

    public override void RecycleSelf() => this.RecycleToObjectPool();

    public override void InitShape(IShapeDefine sd)
    {
        Def = (ShapePolygonDefine)sd;
        Def.CalcEdgeRadiusIfNeeded();
        // Arrays of the right length are reused and keep their old contents until the next
        // UpdateTransform.
        if (Points.Length != Def.Points.Length)
        {
            Points = new Vector2d[Def.Points.Length];
            Edges = new PolygonEdgeInfo[Def.Points.Length];
        }
    }

    public override void DuplicateShape(CollisionShape cs) => InitShape(((ShapePolygon)cs).Def);

    public override void UpdateTransform(Vector2d pos, long scale, Vector2d rot)
    {
        Scale = scale;
        Rot = rot;
        base.UpdateTransform(pos, scale, rot);
        UpdatePointsEdge();
    }

    public void UpdatePointsEdge()
    {
        // Turns and scales a point in one multiplication. Normals are turned by Rot alone, which
        // keeps their length, so the scale goes into their min and max instead.
        Vector2d turnAndScale = Rot.FixMul(Scale);
        for (int i = 0; i < Points.Length; i++)
        {
            (Vector2d normal, long min, long max) = Def.Edges[i];
            Points[i] = Def.Points[i].Rotated(turnAndScale);
            Edges[i] = new PolygonEdgeInfo(normal.Rotated(Rot), FixMul(min, Scale), FixMul(max, Scale));
        }
    }
}
