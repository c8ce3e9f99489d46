namespace Vexmoor.Core;

/// <summary>Small functions on plain numbers, and the fixed-point plane tests that collision builds on.</summary>
public static class MathUtility
{
    /// <summary>The primes below 5,000, ascending.</summary>
    public static readonly int[] PrimAry = Primes(5_000);

    public static T Min<T>(T a, T b) where T : INumber<T> => a <= b ? a : b;

    public static T Max<T>(T a, T b) where T : INumber<T> => a >= b ? a : b;

    /// <summary>Accepts crossed bounds, unlike <see cref="Math.Clamp(int, int, int)"/>; the lower one is tested first.</summary>
    public static T Clamp<T>(T v, T min, T max) where T : INumber<T> => v <= min ? min : Min(v, max);

    public static T Abs<T>(T v) where T : INumber<T> => v < T.Zero ? -v : v;

    public static void Swap<T>(ref T t1, ref T t2) => (t1, t2) = (t2, t1);

    /// <summary>The smallest power of two strictly above a value; 0 where that does not fit.</summary>
    public static uint NextPowerOfTwo(uint x) => (uint)(1UL << (32 - BitOperations.LeadingZeroCount(x)));

    public static bool IsPowerOfTwo(uint x) => BitOperations.IsPow2(x);

    /// <summary>Negative when the point lies left of the line from p1 to p2, positive to its right.</summary>
    public static long EvaluatePointToLine(Vector2d p, Vector2d p1, Vector2d p2) =>
        FixedMath.FixMul(p2.x, p1.y) - FixedMath.FixMul(p1.x, p2.y)
        + FixedMath.FixMul(p2.y - p1.y, p.x) + FixedMath.FixMul(p1.x - p2.x, p.y);

    /// <summary>Points on an edge count as inside.</summary>
    public static bool IsPointInTriangle(Vector2d p, Vector2d p1, Vector2d p2, Vector2d p3)
    {
        long a = EvaluatePointToLine(p, p1, p2);
        long b = EvaluatePointToLine(p, p2, p3);
        long c = EvaluatePointToLine(p, p3, p1);
        return (a >= 0 && b >= 0 && c >= 0) || (a <= 0 && b <= 0 && c <= 0);
    }

    public static bool IsCircleIntersectLineSeg(Vector2d p, long radius, Vector2d p1, Vector2d p2)
    {
        Vector2d direction = p2 - p1;
        long length = direction.Normalize();
        long along = (p - p1).Dot(direction);
        Vector2d closest = along <= 0 ? p1 : along < length ? p1 + direction.FixMul(along) : p2;
        return p.SqrDistance(closest) <= FixedMath.FixSquare(radius);
    }

    private static int[] Primes(int limit)
    {
        var primes = new List<int>();
        bool[] composite = new bool[limit];
        for (int number = 2; number < limit; number++)
        {
            if (composite[number])
            {
                continue;
            }

            primes.Add(number);
            for (int multiple = number * number; multiple < limit; multiple += number)
            {
                composite[multiple] = true;
            }
        }

        return [.. primes];
    }
}
