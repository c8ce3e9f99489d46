/*
 * Stores two longs, each the value times 1,000,000, with constructors, componentwise arithmetic,
 * equality and conversions. Sums, and products with an int, work on the raw numbers directly.
 * Products with a fixed-point factor go through FixScale, which divides by Unit again, and
 * quotients through FixedMath, where a zero divisor gives 0.
 */
namespace Vexmoor.Core;

/// <summary>A point, offset or direction on the battle plane, in fixed-point numbers. Methods without a result work in place.</summary>
public partial record struct Vector2d
{
    private const long Unit = FixedMath.One;

    public long x;
    public long y;

    /// <summary>
    /// Takes raw numbers. Integer literals bind here rather than to the float overload, so new(1,
    /// 2) is (0.000001, 0.000002).
    /// </summary>
    public Vector2d(long xFixed, long yFixed)
    {
        x = xFixed;
        y = yFixed;
    }

    public Vector2d(float xFloat, float yFloat) : this(FixedMath.FloatToFix(xFloat), FixedMath.FloatToFix(yFloat))
    {
    }

    public Vector2d(double xDouble, double yDouble) : this(FixedMath.DoubleToFix(xDouble), FixedMath.DoubleToFix(yDouble))
    {
    }

    public Vector2d(Vector2 v) : this(v.X, v.Y)
    {
    }

    public Vector2d(Vector3 v) : this(v.X, v.Y)
    {
    }

    /// <summary>
    /// Gives the cell's lower corner, to match ToIntVec2, which rounds down; add Half for the
    /// centre.
    /// </summary>
    public Vector2d(IntVec2 cell) : this(cell.x * Unit, cell.y * Unit)
    {
    }

    public static Vector2d Up => new(0, Unit);

    public static Vector2d Right => new(Unit, 0);

    public static Vector2d Down => new(0, -Unit);

    public static Vector2d Left => new(-Unit, 0);

    public static Vector2d One => new(Unit, Unit);

    public static Vector2d Half => new(FixedMath.Half, FixedMath.Half);

    public static Vector2d Negative => new(-Unit, -Unit);

    public static Vector2d Zero => default;

    /// <summary>
    /// Index 0 is x; any other index, even a negative one, is y, and nothing throws.
    /// </summary>
    public long this[int index]
    {
        readonly get => index == 0 ? x : y;
        set => (index == 0 ? ref x : ref y) = value;
    }

    public static Vector2d operator +(Vector2d a, Vector2d b) => new(a.x + b.x, a.y + b.y);

    public static Vector2d operator -(Vector2d a, Vector2d b) => new(a.x - b.x, a.y - b.y);

    public static Vector2d operator -(Vector2d v) => new(-v.x, -v.y);

    public static Vector2d operator *(Vector2d v, int mul) => new(v.x * mul, v.y * mul);

    public static Vector2d operator /(Vector2d v, int div) => new(FixedMath.Div(v.x, div), FixedMath.Div(v.y, div));

    /// <summary>
    /// Shifting rounds down where / truncates toward zero: a raw -3 becomes -2 with &gt;&gt; 1 but
    /// -1 with / 2.
    /// </summary>
    public static Vector2d operator >>(Vector2d v, int shift) => new(v.x >> shift, v.y >> shift);

    public static Vector2d operator <<(Vector2d v, int shift) => new(v.x << shift, v.y << shift);

    public static Vector2d Min(Vector2d a, Vector2d b) => new(Math.Min(a.x, b.x), Math.Min(a.y, b.y));

    public static Vector2d Max(Vector2d a, Vector2d b) => new(Math.Max(a.x, b.x), Math.Max(a.y, b.y));

    public static Vector2d Clamp(Vector2d v, Vector2d min, Vector2d max) => v.Clamp(min, max);

    public void Set(long newX, long newY) => this = new(newX, newY);

    public void Set(long both) => Set(both, both);

    public void SetZero() => this = default;

    public void Add(ref Vector2d other) => this += other;

    public void Subtract(ref Vector2d other) => this -= other;

    public readonly Vector2d FixMul(long mag) => FixScale(mag, mag);

    /// <summary>
    /// The raw product is formed before the division and must fit a long: 3,000.0 times 3,000.0 is
    /// 9e18, near the limit of about 9.22e18.
    /// </summary>
    public readonly Vector2d FixScale(long sx, long sy) => new(x * sx / Unit, y * sy / Unit);

    public readonly Vector2d FixScale(Vector2d s) => FixScale(s.x, s.y);

    public readonly Vector2d FixDiv(long div) => new(FixedMath.FixDiv(x, div), FixedMath.FixDiv(y, div));

    public readonly Vector2d Abs() => new(FixedMath.Abs(x), FixedMath.Abs(y));

    public readonly Vector2d Clamp(Vector2d min, Vector2d max) => new(FixedMath.Clamp(x, min.x, max.x), FixedMath.Clamp(y, min.y, max.y));

    public readonly bool IsZero() => x == 0 && y == 0;

    public readonly bool NotZero() => !IsZero();

    public readonly Vector2 ToVector2() => new(x / FixedMath.OneF, y / FixedMath.OneF);

    public readonly Vector3 ToVector3(float z = 0) => new(ToVector2(), z);

    /// <summary>The scene position of this plane point at a height.</summary>
    public readonly Vector3 ToVector3Xzy(float z = 0) => DataConvertor.xz2xyz(ToVector2(), z);

    /// <summary>
    /// Here z is a raw fixed-point number, while ToVector3 takes a plain float.
    /// </summary>
    public readonly Vector3d ToVector3d(long z = 0) => new(x, y, z);

    public readonly long GetLongHashCode() => 31 * x + 7 * y;

    /// <summary>
    /// The remainder keeps its sign and fits an int. It depends on x and y alone, so equal vectors
    /// hash alike in every process; different ones can collide, as raw (7, 0) and (0, 31) both give
    /// 217.
    /// </summary>
    public readonly int GetStateHash() => (int)(GetLongHashCode() % int.MaxValue);

    /// <summary>
    /// The record's == and != use this too, so GetHashCode must stay in step with it.
    /// </summary>
    public readonly bool Equals(Vector2d other) => x == other.x && y == other.y;

    public override readonly int GetHashCode() => GetStateHash();

    public override readonly string ToString() => $"({FixedMath.ToText(x, 2)}, {FixedMath.ToText(y, 2)})";
}
