/*
 * Turns plain numbers into fixed-point values and ready shapes, so that tests can be written in
 * decimals. Shape picks a definition for the kind, sets it on a new SimCollider and places it,
 * then returns the shape that the collider holds.
 */
namespace Vexmoor.Core.Tests;

/// <summary>Fixed-point values and placed shapes from plain decimal numbers.</summary>
internal static class Plane
{
    public static long Fix(double value) => FixedMath.DoubleToFix(value);

    public static Vector2d At(double x, double y) => new(x, y);

    /// <summary>A shape of a kind, with measures around 1.0.</summary>
    public static CollisionShape Shape(ShapeType kind, double x = 0, double y = 0, long angle = 0, double scale = 1)
    {
        IShapeDefine define = kind switch
        {
            ShapeType.Rect => new ShapeRectDefine { Size = At(2, 2) },
            ShapeType.Circle => new ShapeCircleDefine { Radius = Fix(1) },
            ShapeType.Annulus => new ShapeAnnulusDefine { Radius = Fix(3), HalfExt = Fix(0.5) },
            ShapeType.Polygon => new ShapePolygonDefine { Points = [At(-1, -1), At(1, -1), At(1, 1), At(-1, 1)] },
            ShapeType.Sector => new ShapeSectorDefine { Radius = Fix(1), Rad = FixedMath.PiOver2 },
            ShapeType.Arc => new ShapeArcDefine { Radius = Fix(3), HalfExt = Fix(0.1), Rad = FixedMath.PiOver2 },
            _ => new ShapePointDefine(),
        };
        var collider = new SimCollider();
        collider.SetShape(kind, onlyTestCenter: false, define);
        // Position and scale are converted from decimals, but angle is passed on as it is, so a
        // caller must give it in the unit that UpdateTransform takes.
        collider.UpdateTransform(At(x, y), Fix(scale), angle);
        return collider.Shape!;
    }
}
