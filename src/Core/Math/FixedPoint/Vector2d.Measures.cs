namespace Vexmoor.Core;

public partial record struct Vector2d
{
    /// <summary>The direction at about length 1.0, or zero for a vector shorter than 0.001.</summary>
    public readonly Vector2d Normalized => GetNormalizeTo(Unit);

    public static long Dot(Vector2d a, Vector2d b) => a.Dot(b);

    public static long Cross(Vector2d a, Vector2d b) => a.Cross(b);

    public static Vector2d Cross(Vector2d v, long s) => v.Cross(s);

    public static Vector2d Cross(long s, Vector2d a) => a.FixMul(s).rotatedLeft;

    public static long Distance(Vector2d v, Vector2d other) => v.Distance(other);

    public static long SqrDistance(Vector2d v, Vector2d other) => v.SqrDistance(other);

    public readonly long Dot(Vector2d other) => (x * other.x + y * other.y) / Unit;

    public readonly long AbsDot(Vector2d other) => FixedMath.Abs(x * other.x + y * other.y) / Unit;

    public readonly long Cross(Vector2d other) => (x * other.y - y * other.x) / Unit;

    public readonly Vector2d Cross(long s) => FixMul(s).rotatedRight;

    /// <summary>The raw squared length, with twelve decimals; for comparisons only.</summary>
    public readonly long FastMagnitude() => x * x + y * y;

    public readonly long SqrMagnitude() => FastMagnitude() / Unit;

    /// <summary>The length, cut after three decimals.</summary>
    public readonly long Magnitude() => FixedMath.FixSqrt(SqrMagnitude());

    public readonly long Distance(Vector2d other) => (this - other).Magnitude();

    public readonly long SqrDistance(Vector2d other) => (this - other).SqrMagnitude();

    public readonly long FastDistance(Vector2d other) => (this - other).FastMagnitude();

    public readonly long FastDistance(long otherX, long otherY) => FastDistance(new Vector2d(otherX, otherY));

    /// <summary>Scales to length 1.0 in place and returns the former length. A vector shorter than 0.001 stays as it is.</summary>
    public long Normalize()
    {
        long length = Magnitude();
        if (length != 0)
        {
            this = FixDiv(length);
        }

        return length;
    }

    public void Normalize(out long mag) => mag = Normalize();

    public void NormalizeTo(long mag)
    {
        long length = Magnitude();
        if (length != 0)
        {
            this = Rescaled(length, mag);
        }
    }

    public readonly Vector2d GetNormalizeTo(long mag) => Rescaled(Magnitude(), mag);

    /// <summary>A rough direction, without a square root.</summary>
    public void FastNormalize() => this = FixDiv(x > y ? x + y / 2 : y + x / 2).FixMul(894_454);

    private readonly Vector2d Rescaled(long from, long to) => new(FixedMath.Div(x * to, from), FixedMath.Div(y * to, from));
}
