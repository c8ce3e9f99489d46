/*
 * Converts between fixed-point numbers, which are integers scaled by One, and integers,
 * floating-point numbers and text. Conversions from floating point share RoundScaled, and text
 * output goes through ToText.
 */
using System.Globalization;

namespace Vexmoor.Core;

public static partial class FixedMath
{
    public const float OneF = One;
    public const double OneD = One;

    public static long IntToFix(int v) => v * One;

    public static long LongToFix(long v) => v * One;

    /// <summary>
    /// The fraction of two plain integers: 1 and 2 give one half.
    /// </summary>
    public static long Create(long numerator, long denominator) => FixDiv(numerator, denominator);

    /// <summary>Scales in single precision, then rounds.</summary>
    public static long FloatToFix(float v) => RoundScaled((float)(v * OneF));

    public static long DoubleToFix(double v) => RoundScaled(v * OneD);

    public static long FixToLong(long f) => f / One;

    /// <summary>
    /// Cuts toward zero, so -1.5 gives -1, where FixFloorToInt gives -2.
    /// </summary>
    public static int FixToInt(long f) => (int)(f / One);

    public static int FixFloorToInt(long f) => FixToInt(FixFloor(f));

    public static int FixCeilToInt(long f) => FixToInt(FixCeil(f));

    /// <summary>Halves go away from zero: -1.5 gives -2.</summary>
    public static int FixRoundToInt(long f) => (int)(f >= 0 ? (f + Half) / One : -((Half - f) / One));

    public static float FixToFloat(long f) => (float)FixToDouble(f);

    public static double FixToDouble(long f) => f / OneD;

    public static string FixGetString(long f) => ToText(f, 4);

    /// <summary>Reads decimal text such as "-1.5"; digits beyond the sixth decimal are cut off.</summary>
    public static bool TryParse(string? s, out long result)
    {
        result = 0;
        ReadOnlySpan<char> text = s.AsSpan().Trim();
        int point = text.IndexOf('.');
        ReadOnlySpan<char> whole = point < 0 ? text : text[..point];
        // Text without a point gets a zero fraction, while "1." leaves the decimals empty and is
        // refused. So is ".5", whose whole part does not parse.
        ReadOnlySpan<char> decimals = point < 0 ? "0" : text[(point + 1)..];
        if (decimals.IsEmpty || decimals.ContainsAnyExceptInRange('0', '9')
            || !long.TryParse(whole, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long units))
        {
            return false;
        }

        long fraction = 0;
        for (int i = 0; i < 6; i++)
        {
            // Missing digits count as zeros, so "5" becomes 500000 millionths.
            fraction = fraction * 10 + (i < decimals.Length ? decimals[i] - '0' : 0);
        }

        // The sign is read from the text because "-0.5" has 0 units, which would lose it. Int128
        // holds the product, so the range can be tested before the cast.
        Int128 value = (Int128)units * One + (whole[0] == '-' ? -fraction : fraction);
        if (value < long.MinValue || value > long.MaxValue)
        {
            return false;
        }

        result = (long)value;
        return true;
    }

    internal static string ToText(long f, int decimals)
    {
        double rounded = Math.Round(FixToDouble(f), decimals, MidpointRounding.AwayFromZero);
        // Comparing with 0 also catches negative zero, which would otherwise print as "-0".
        return rounded == 0 ? "0" : rounded.ToString(CultureInfo.InvariantCulture);
    }

    // Differs from Math.Round above 2^52, where adding a half itself rounds.
    private static long RoundScaled(double scaled)
    {
        // Exact halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. Other values go to
        // the nearest integer below.
        if (Math.Abs(scaled - Math.Truncate(scaled)) == 0.5)
        {
            return (long)Math.Round(scaled, MidpointRounding.ToEven);
        }

        return (long)(scaled >= 0 ? Math.Floor(scaled + 0.5) : Math.Ceiling(scaled - 0.5));
    }
}
