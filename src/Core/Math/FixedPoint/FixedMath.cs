using System.Runtime.CompilerServices;

namespace Vexmoor.Core;

/// <summary>
/// Decimal fixed-point arithmetic: a <c>long</c> holds the value times 1,000,000. Products wrap and divisions truncate toward zero.
/// Every client of a match must get the same bits, so the order of the truncations in each formula is binding.
/// </summary>
public static partial class FixedMath
{
    public const long SqrtOne = 1_000;
    public const long One = 1_000_000;
    public const long CeilOfOne = One - 1;
    public const long Zero = 0;
    public const long Half = One / 2;
    public const long Two = 2 * One;
    public const long Epsilon = 256;

    private const long OneSquared = One * One;
    private const long SafeDividend = (1L << 62) / One;

    /// <summary>Raw quotient that never traps: 0 for a zero divisor. Every division of match data by a variable goes through it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long Div(long a, long b) => IsZeroOrMinusOne(b) ? a * b : a / b;

    /// <summary>Raw remainder that never traps: it has the sign of the dividend, and is the dividend for a zero divisor.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long Rem(long a, long b) => a - Div(a, b) * b;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long FixMul(long a, long b) => a * b / One;

    /// <summary>A product that splits the larger operand, for values whose raw product would overflow.</summary>
    public static long FixMulSafe(long a, long b)
    {
        if (a == 0 || b == 0)
        {
            return 0;
        }

        (long larger, long smaller) = Div(a, b) != 0 ? (a, b) : (b, a);
        return larger / One * smaller + larger % One * smaller / One;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long FixDiv(long a, long b) => Div(a * One, b);

    /// <summary>A quotient for large dividends. Large negative ones are divided by the divisor's whole part only.</summary>
    public static long FixDivSafe(long a, long b)
    {
        if (a is >= -SafeDividend and <= SafeDividend)
        {
            return FixDiv(a, b);
        }

        return a < 0 || b > SafeDividend ? Div(a, b / One) : Div(a, b) * One + FixDiv(Rem(a, b), b);
    }

    public static long FixInv(long v) => Div(OneSquared, v);

    public static long FixMod(long a, long b)
    {
        long remainder = Rem(a, b);
        return remainder < 0 ? remainder + b : remainder;
    }

    /// <summary>The raw square, with twelve decimals; for comparisons only.</summary>
    public static long FastSquare(long f) => f * f;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long FixSquare(long f) => f * f / One;

    public static long Abs(long f) => f < 0 ? -f : f;

    public static long Min(long a, long b) => a > b ? b : a;

    public static long Max(long a, long b) => a < b ? b : a;

    public static long Clamp(long f, long min, long max) => f < min ? min : Min(f, max);

    public static long FixClamp01(long f) => Clamp(f, 0, One);

    public static int Sign(long f) => Math.Sign(f);

    public static long SignBy(long val, long s) => s < 0 ? -val : val;

    public static long SignedBy(long val, int s) => SignBy(val, s);

    public static long FixFloor(long f) => (f >= 0 ? f : f - CeilOfOne) / One * One;

    public static long FixCeil(long f) => (f >= 0 ? f + CeilOfOne : f) / One * One;

    /// <summary>Halves go up: -1.5 gives -1, unlike <see cref="FixRoundToInt"/>.</summary>
    public static long FixRound(long f) => (f + (f >= 0 ? Half : 1 - Half)) / One * One;

    public static long FixFractionalPart(long f) => (f < 0 ? f % One + One : f) % One;

    public static long FixLerp(long from, long to, long t) => t switch
    {
        >= One => to,
        <= 0 => from,
        _ => (t * to + (One - t) * from) / One,
    };

    /// <summary>Wraps a value into [offset, offset + length).</summary>
    public static long Repeat(long v, long length, long offset = 0)
    {
        long distance = v - offset;
        if (distance < 0)
        {
            distance -= (Div(distance, length) - 1) * length;
        }

        return Rem(distance, length) + offset;
    }

    // The two divisors that can trap; for both, the wrapping product is the wanted quotient.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool IsZeroOrMinusOne(long divisor) => (ulong)(divisor + 1) <= 1;
}
