/*
 * Carries a plane vector plus a height through the same raw arithmetic as Vector2d. The operators
 * * and / take whole numbers and do not rescale; FixMul, Dot and Cross divide by Unit to get back
 * to six decimals. Mul picks its meaning by the argument's type: Mul(2) doubles the vector, while
 * Mul(2L) multiplies it by 0.000002.
 */
namespace Vexmoor.Core;

/// <summary>A fixed-point vector for the few places that carry a height. Methods without a result work in place.</summary>
public record struct Vector3d(long x, long y, long z)
{
    private const long Unit = FixedMath.One;

    public long x = x;
    public long y = y;
    public long z = z;

    public Vector3d(Vector3 v) : this(FixedMath.FloatToFix(v.X), FixedMath.FloatToFix(v.Y), FixedMath.FloatToFix(v.Z))
    {
    }

    public static Vector3d Front => new(0, 0, Unit);

    public static Vector3d Back => -Front;

    public static Vector3d Up => new(0, Unit, 0);

    public static Vector3d Down => -Up;

    public static Vector3d Right => new(Unit, 0, 0);

    public static Vector3d Left => -Right;

    public static Vector3d One => new(Unit, Unit, Unit);

    public static Vector3d Half => One / 2;

    public static Vector3d Negative => -One;

    public static Vector3d Zero => default;

    public readonly long LongStateHash => 31 * x + 7 * y + 11 * z;

    /// <summary>
    /// GetHashCode and == do not use this; the record generates both from the three fields.
    /// </summary>
    public readonly int StateHash => (int)(LongStateHash % int.MaxValue);

    public static Vector3d operator +(Vector3d a, Vector3d b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static Vector3d operator -(Vector3d a, Vector3d b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static Vector3d operator -(Vector3d v) => new(-v.x, -v.y, -v.z);

    public static Vector3d operator *(Vector3d v, long mul) => new(v.x * mul, v.y * mul, v.z * mul);

    public static Vector3d operator /(Vector3d v, long div) =>
        new(FixedMath.Div(v.x, div), FixedMath.Div(v.y, div), FixedMath.Div(v.z, div));

    public static long Dot(Vector3d a, Vector3d b) => (a.x * b.x + a.y * b.y + a.z * b.z) / Unit;

    /// <summary>
    /// Right and Up, in that order, give Front; swapped, they give Back.
    /// </summary>
    public static Vector3d Cross(Vector3d a, Vector3d b) =>
        new((a.y * b.z - a.z * b.y) / Unit, (a.z * b.x - a.x * b.z) / Unit, (a.x * b.y - a.y * b.x) / Unit);

    public void Set(long newX, long newY, long newZ) => this = new(newX, newY, newZ);

    public void SetZero() => this = default;

    public void SetVector2d(Vector2d plane) => Set(plane.x, plane.y, z);

    /// <summary>
    /// The plane vector is widened with z = 0, so the height stays.
    /// </summary>
    public void Add(ref Vector2d other) => this += other.ToVector3d();

    public void Add(ref Vector3d other) => this += other;

    public void Add(Vector3d other) => this += other;

    /// <summary>Multiplies by a fixed-point factor.</summary>
    public void Mul(long factor) => this = FixMul(factor);

    /// <summary>Multiplies by a whole number.</summary>
    public void Mul(int times) => this *= times;

    /// <summary>
    /// Multiplying by Unit first keeps the decimals: (3.0, 0, 4.0) has length 5.0, and 3,000,000 *
    /// 1,000,000 / 5,000,000 = 600,000. For a length of 0 the division gives 0, so a very short
    /// vector becomes zero, whereas Vector2d.Normalize leaves it as it is.
    /// </summary>
    public void Normalize() => this = this * Unit / Length();

    public readonly Vector3d FixMul(long mag) => this * mag / Unit;

    /// <summary>
    /// The raw squares are added before the one division: raw (999, 999, 0) gives 1,996,002 /
    /// 1,000,000 = 1, but 0 where each square is cut first, as in Length.
    /// </summary>
    public readonly long SqrMagnitude() => Dot(this, this);

    public readonly long Distance(Vector3d other) => (other - this).Length();

    public readonly Vector2d ToVector2d() => new(x, y);

    public readonly Vector3 ToVector3() => ToVector2d().ToVector3(z / FixedMath.OneF);

    public readonly Vector3 ToVector3Xzy() => ToVector2d().ToVector3Xzy(z / FixedMath.OneF);

    public override readonly string ToString() =>
        FormattableString.Invariant($"({FixedMath.FixToDouble(x)}, {FixedMath.FixToDouble(y)}, {FixedMath.FixToDouble(z)})");

    // Each square is cut on its own, unlike in SqrMagnitude.
    private readonly long Length() => FixedMath.FixSqrt(FixedMath.FixSquare(x) + FixedMath.FixSquare(y) + FixedMath.FixSquare(z));
}
