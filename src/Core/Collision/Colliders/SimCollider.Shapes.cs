/*
 * Gives the collider its shape and takes it back. The setters go through Bind, which has
 * SetShapeType swap the shape only when the kind differs, sets OnlyTestCenter, and returns the
 * shape so that its parameters can be filled in. Placing the shape is left to UpdateTransform.
 */
namespace Vexmoor.Core;

public sealed partial class SimCollider
{
    /// <summary>Keeps a shape of the same kind as it is; an unknown kind leaves no shape.</summary>
    public void SetShapeType(ShapeType st)
    {
        if (st == Shape?.ShapeType)
        {
            return;
        }

        ClearShape();
        Shape = st switch
        {
            ShapeType.Rect => ShapeRect.Alloc(),
            ShapeType.Circle => ShapeCircle.Alloc(),
            ShapeType.Annulus => ShapeAnnulus.Alloc(),
            ShapeType.Polygon => ShapePolygon.Alloc(),
            ShapeType.Sector => ShapeSector.Alloc(),
            ShapeType.Point => ShapePoint.Alloc(),
            ShapeType.Arc => ShapeArc.Alloc(),
            _ => null,
        };
    }

    /// <summary>
    /// For an unknown kind Define is null, but Bind then returns null as well, so InitShape is not
    /// called with it.
    /// </summary>
    public void SetShape(ShapeDefine def) => SetShape(def.Type, def.OnlyTestCenter, def.Define!);

    public void SetShape(ShapeType st, bool onlyTestCenter, IShapeDefine def) => Bind(st, onlyTestCenter)?.InitShape(def);

    /// <summary>Takes a shape of its own with the same parameters.</summary>
    public void SetShape(CollisionShape shape) => Bind(shape.ShapeType, shape.OnlyTestCenter)?.DuplicateShape(shape);

    public void SetCircle(long radius, bool onlyTestCenter = false) =>
        ((ShapeCircle)Bind(ShapeType.Circle, onlyTestCenter)!).InitCircle(radius);

    /// <summary>
    /// Stores half the size on each axis: a size of (4, 2) becomes (2, 1).
    /// </summary>
    public void SetRect(Vector2d size, bool onlyTestCenter = false) =>
        ((ShapeRect)Bind(ShapeType.Rect, onlyTestCenter)!).BaseHalfSize = size / 2;

    public void ClearShape()
    {
        Shape?.RecycleSelf();
        Shape = null;
    }

    private CollisionShape? Bind(ShapeType kind, bool onlyTestCenter)
    {
        SetShapeType(kind);
        Shape?.OnlyTestCenter = onlyTestCenter;
        return Shape;
    }
}
