namespace Vexmoor.Core;

/// <summary>The result of a test between two shapes. A test leaves alone what it does not compute, so the caller clears it first.</summary>
public struct CollisionOutput
{
    /// <summary>The move that separates the first shape from the second.</summary>
    public Vector2d CollisionOffset;

    /// <summary>A point of contact, in world coordinates.</summary>
    public Vector2d CollisionPos;
}

/// <summary>A test between two shapes, the one of the lower kind first.</summary>
public delegate bool CollsionTestDelegate(CollisionShape c1, CollisionShape c2, ref CollisionOutput output);

/// <summary>Whether two shapes overlap, where, and how far the first must move to get clear. Kinds without a test never touch.</summary>
public static partial class CollisionTester
{
    private const int Kinds = (int)ShapeType.Count;

    private static readonly CollsionTestDelegate?[] Tests = new CollsionTestDelegate?[Kinds * Kinds];

    static CollisionTester()
    {
        SetTestCollisionDelg(ShapeType.Rect, ShapeType.Rect, TestCollisionRectRect);
        SetTestCollisionDelg(ShapeType.Rect, ShapeType.Circle, TestCollisionRectCircle);
        SetTestCollisionDelg(ShapeType.Rect, ShapeType.Annulus, TestCollisionRectAnnulus);
        SetTestCollisionDelg(ShapeType.Rect, ShapeType.Point, TestCollisionRectPoint);
        SetTestCollisionDelg(ShapeType.Rect, ShapeType.Arc, TestCollisionRectArc);
        SetTestCollisionDelg(ShapeType.Circle, ShapeType.Circle, TestCollisionCircleCircle);
        SetTestCollisionDelg(ShapeType.Circle, ShapeType.Annulus, TestCollisionCircleAnnulus);
        SetTestCollisionDelg(ShapeType.Circle, ShapeType.Polygon, TestCollisionCirclePolygon);
        SetTestCollisionDelg(ShapeType.Circle, ShapeType.Sector, TestCollisionCircleSector);
        SetTestCollisionDelg(ShapeType.Circle, ShapeType.Point, TestCollisionCirclePoint);
        SetTestCollisionDelg(ShapeType.Circle, ShapeType.Arc, TestCollisionCircleArc);
        SetTestCollisionDelg(ShapeType.Annulus, ShapeType.Annulus, TestCollisionAnnulusAnnulus);
        SetTestCollisionDelg(ShapeType.Annulus, ShapeType.Point, TestCollisionAnnulusPoint);
        SetTestCollisionDelg(ShapeType.Polygon, ShapeType.Point, TestCollisionPolygonPoint);
        SetTestCollisionDelg(ShapeType.Sector, ShapeType.Point, TestCollisionSectorPoint);
    }

    /// <summary>The direction of the push between two shapes with the same centre.</summary>
    public static Vector2d DefaultCollisionDir => Vector2d.Right;

    public static bool GetCollisionOffset(CollisionShape s1, CollisionShape s2, ref CollisionOutput output)
    {
        (ShapeType kind1, ShapeType kind2) = (s1.ShapeType, s2.ShapeType);
        if ((uint)kind1 >= Kinds || (uint)kind2 >= Kinds || Tests[Slot(kind1, kind2)] is not { } test)
        {
            return false;
        }

        if (kind1 <= kind2)
        {
            return test(s1, s2, ref output);
        }

        if (!test(s2, s1, ref output))
        {
            return false;
        }

        output.CollisionOffset = -output.CollisionOffset;
        return true;
    }

    /// <summary>Tests a circle against a shape; the offset separates the circle from it.</summary>
    public static bool TestCollision(Vector2d pos, long radius, CollisionShape c2, ref CollisionOutput output)
    {
        long reach = c2.OnlyTestCenter ? 0 : radius;
        return c2.ShapeType switch
        {
            ShapeType.Rect => TestCollisionRect(pos, reach, c2, ref output),
            ShapeType.Circle => TestCollisionCircle(pos, reach, c2, ref output),
            ShapeType.Annulus => TestCollisionAnnulus(pos, reach, c2, ref output),
            ShapeType.Polygon => TestCollisionPolygon(pos, reach, c2, ref output),
            _ => false,
        };
    }

    private static void SetTestCollisionDelg(ShapeType st1, ShapeType st2, CollsionTestDelegate delg) =>
        Tests[Slot(st1, st2)] = Tests[Slot(st2, st1)] = delg;

    private static int Slot(ShapeType first, ShapeType second) => (int)first * Kinds + (int)second;
}
