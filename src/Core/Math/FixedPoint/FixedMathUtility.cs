namespace Vexmoor.Core;

/// <summary>Conversions between positions and cells, and line equations.</summary>
public static class FixedMathUtility
{
    /// <summary>The line a·x + b·y + c = 0 through a point along a direction.</summary>
    public static void GetLineAbc(Vector2d p0, Vector2d dir, out long a, out long b, out long c)
    {
        a = dir.y;
        b = -dir.x;
        c = dir.Cross(p0);
    }

    /// <summary>The signed distance of a point from the line a·x + b·y + c = 0.</summary>
    public static long PointLineDistance(Vector2d point, long a, long b, long c) => FixedMath.FixDiv(
        c + FixedMath.FixMul(a, point.x) + FixedMath.FixMul(b, point.y),
        FixedMath.FixSqrt(FixedMath.FixSquare(a) + FixedMath.FixSquare(b)));

    /// <summary>The cell that contains a position; it rounds down, so -0.5 lies in cell -1.</summary>
    public static IntVec2 ToIntVec2(this Vector2d vec) => new(FixedMath.FixFloorToInt(vec.x), FixedMath.FixFloorToInt(vec.y));

    public static ShortVec2 ToShortVec2(this Vector2d vec) =>
        new((short)FixedMath.FixFloorToInt(vec.x), (short)FixedMath.FixFloorToInt(vec.y));

    public static Vector2d ToVector2D(this IntVec2 v) => new(v);

    public static Vector2d ToVector2D(this ShortVec2 v) => new(new IntVec2(v.x, v.y));
}
