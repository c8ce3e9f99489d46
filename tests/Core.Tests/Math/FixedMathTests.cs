/*
 * Pins the fixed-point functions to exact integer results, where 1_000_000 stands for 1. Attribute
 * arguments must be constants, so the case rows name a function and the two dictionaries map that
 * name to a delegate. Sweeps hash thousands of results to catch a change in a single bit, while
 * the tables hold edge cases such as overflow, zero divisors and out-of-range input. Expected
 * values are what the integer approximations give, not the true mathematical ones, so a more
 * accurate formula would also fail here.
 */
using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core.Tests;

public class FixedMathTests
{
    /// <summary>
    /// The composed entries vary one argument and hold the other: AtanRight and AtanLeft keep x
    /// positive or negative, and Length feeds (t, 7_654_321 - t) to cover mixed signs and sizes.
    /// </summary>
    private static readonly Dictionary<string, Func<long, long>> Unary = new()
    {
        ["Round"] = FixRound,
        ["RoundToInt"] = f => FixRoundToInt(f),
        ["FloorToInt"] = f => FixFloorToInt(f),
        ["CeilToInt"] = f => FixCeilToInt(f),
        ["ToInt"] = f => FixToInt(f),
        ["Fraction"] = FixFractionalPart,
        ["Sqrt"] = FixSqrt,
        ["Sin"] = FixSin,
        ["Cos"] = FixCos,
        ["Asin"] = FixAsin,
        ["Acos"] = FixAcos,
        ["Tan"] = FixTan,
        ["Exp"] = FixExp,
        ["Log"] = FixLog,
        ["RotationCos"] = t => Vector2d.CreateRotation(t).x,
        ["AtanRight"] = t => FixAtan2(t, 1_234_567),
        ["AtanLeft"] = t => FixAtan2(t, -1_234_567),
        ["Length"] = t => new Vector2d(t, 7_654_321 - t).Magnitude(),
    };

    private static readonly Dictionary<string, Func<long, long, long>> Binary = new()
    {
        ["RawDiv"] = Div,
        ["RawRem"] = Rem,
        ["Mul"] = FixMul,
        ["MulSafe"] = FixMulSafe,
        ["Div"] = FixDiv,
        ["DivSafe"] = FixDivSafe,
        ["Mod"] = FixMod,
        ["Repeat"] = (v, length) => Repeat(v, length),
        ["Atan2"] = FixAtan2,
        ["Pow"] = FixPow,
    };

    [Theory]
    [InlineData("Sin", -7016905804420022017)]
    [InlineData("RotationCos", 6365085432634643352)]
    [InlineData("AtanRight", 7485740481437908105)]
    [InlineData("AtanLeft", 3388437034059615271)]
    [InlineData("Length", -4190244897295930128)]
    public void SweepsGiveTheBitsThatAllClientsCompute(string function, long expected)
    {
        long hash = 0;
        for (long t = -10_000_000; t <= 10_000_000; t += 9_973)
        {
            // The hash wraps on overflow. Since 31 is odd, a difference in one result cannot be
            // multiplied away by later steps, and the order of results counts.
            hash = hash * 31 + Unary[function](t);
        }

        Assert.Equal(expected, hash);
    }

    /// <summary>
    /// FixRound takes -1.5 to -1 but FixRoundToInt takes it to -2. Fraction is measured from the
    /// floor, so -1.25 gives 0.75. Sqrt is the whole root of the raw value times 1,000: raw
    /// 2_000_000 has root 1414, giving 1_414_000. Asin and Acos clamp their input to -1..1, Exp
    /// saturates at long.MaxValue, and Log of 0 is long.MinValue.
    /// </summary>
    [Theory]
    [InlineData("Round", -1_500_000, -1_000_000)]
    [InlineData("RoundToInt", -1_500_000, -2)]
    [InlineData("FloorToInt", -1, -1)]
    [InlineData("CeilToInt", 1, 1)]
    [InlineData("ToInt", -1_999_999, -1)]
    [InlineData("Fraction", -1_250_000, 750_000)]
    [InlineData("Fraction", -1_000_000, 0)]
    [InlineData("Sqrt", -5, 0)]
    [InlineData("Sqrt", 3, 1_000)]
    [InlineData("Sqrt", 2_000_000, 1_414_000)]
    [InlineData("Sqrt", 3_037_000_499L * 3_037_000_499 - 1, 3_037_000_498_000)]
    [InlineData("Sqrt", long.MaxValue, 3_037_000_499_000)]
    [InlineData("Sin", 3_141_592, -6_926)]
    [InlineData("Sin", -1_570_796, -1_000_004)]
    [InlineData("Cos", 0, 1_000_004)]
    [InlineData("RotationCos", 0, 1_000_000)]
    [InlineData("Tan", 1_570_796, 0)]
    [InlineData("Asin", 500_000, 528_077)]
    [InlineData("Asin", -2_000_000, -1_570_796)]
    [InlineData("Acos", 500_000, 1_042_719)]
    [InlineData("Acos", -2_000_000, 3_141_592)]
    [InlineData("Exp", 0, 1_000_000)]
    [InlineData("Exp", 500_000, 1_648_719)]
    [InlineData("Exp", -1_000_000, 367_879)]
    [InlineData("Exp", 10_000_000, 22_026_478_936)]
    [InlineData("Exp", 29_852_761, long.MaxValue)]
    [InlineData("Exp", long.MinValue, 0)]
    [InlineData("Log", 1_000_000, 0)]
    [InlineData("Log", 2_718_282, 1_000_000)]
    [InlineData("Log", 2_000_000, 693_152)]
    [InlineData("Log", 500_000, -693_147)]
    [InlineData("Log", 1, -13_815_510)]
    [InlineData("Log", 0, long.MinValue)]
    public void FunctionsOfOneValue(string function, long value, long expected) => Assert.Equal(expected, Unary[function](value));

    /// <summary>
    /// Div and Rem must not throw where the C# operators would: long.MinValue / -1 wraps, and a
    /// remainder by 0 returns the dividend. FixMul lets the raw product wrap: 4_000_000_000 squared
    /// is 1.6e19, less 2^64 is about -2.4467e18, and dividing by 1_000_000 gives the row's value.
    /// FixMulSafe gets 16_000_000_000_000 for the same input. Mod and Repeat give non-negative
    /// results for a negative value and a positive length.
    /// </summary>
    [Theory]
    [InlineData("RawDiv", long.MinValue, -1, long.MinValue)]
    [InlineData("RawDiv", 7, -1, -7)]
    [InlineData("RawRem", long.MinValue, -1, 0)]
    [InlineData("RawRem", -7, 0, -7)]
    [InlineData("Mul", -1, 1, 0)]
    [InlineData("Mul", 4_000_000_000, 4_000_000_000, -2_446_744_073_709)]
    [InlineData("MulSafe", 4_000_000_000, 4_000_000_000, 16_000_000_000_000)]
    [InlineData("Div", 5, 0, 0)]
    [InlineData("DivSafe", -5_000_000_000_000, 500_000, 0)]
    [InlineData("DivSafe", 5_000_000_000_000, 500_000, 10_000_000_000_000)]
    [InlineData("Mod", -1, 5, 4)]
    [InlineData("Repeat", -1_000_000, 6_283_184, 5_283_184)]
    [InlineData("Repeat", -3, 0, -3)]
    [InlineData("Atan2", 1_000_000, 1_000_000, 789_546)]
    [InlineData("Atan2", 0, -1_000_000, 3_141_592)]
    [InlineData("Atan2", -1, 0, -1_570_796)]
    [InlineData("Pow", 2_000_000, 500_000, 1_414_215)]
    [InlineData("Pow", 2_000_000, 2_000_000, 4_000_030)]
    [InlineData("Pow", 0, 2_000_000, 1_000_000)]
    [InlineData("Pow", 0, 1, 0)]
    public void FunctionsOfTwoValues(string function, long a, long b, long expected) => Assert.Equal(expected, Binary[function](a, b));

    /// <summary>
    /// Scaling happens in float, so 1234.5678 comes out as 1_234_567_808. Halves go to the even
    /// neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    [Theory]
    [InlineData(1234.5678f, 1_234_567_808)]
    [InlineData(0.0000025f, 2)]
    [InlineData(0.0000035f, 4)]
    [InlineData(-0.0000025f, -2)]
    [InlineData(float.NaN, 0)]
    [InlineData(float.NegativeInfinity, long.MinValue)]
    public void FloatsAreScaledInSinglePrecision(float value, long expected) => Assert.Equal(expected, FloatToFix(value));

    [Fact]
    public void DoublesRoundByAddingAHalf() => Assert.Equal(4_503_599_627_370_498, DoubleToFix(4503599627.370497));

    /// <summary>
    /// Digits after the sixth are cut, not rounded, and the sign survives a whole part of 0. The
    /// 13-digit row is refused because its scaled value exceeds long.MaxValue.
    /// </summary>
    [Theory]
    [InlineData("2.05", 2_050_000L)]
    [InlineData(" 7 ", 7_000_000L)]
    [InlineData("-1.5", -1_500_000L)]
    [InlineData("-0.5", -500_000L)]
    [InlineData("0.12345678901234567890", 123_456L)]
    [InlineData("1.-5", null)]
    [InlineData("1.2.3", null)]
    [InlineData("1,5", null)]
    [InlineData("1.", null)]
    [InlineData("9223372036855", null)]
    [InlineData(null, null)]
    public void ParsesDecimalText(string? text, long? expected)
    {
        Assert.Equal(expected is not null, TryParse(text, out long value));
        // A failed parse must leave 0 in the out value.
        Assert.Equal(expected ?? 0, value);
    }

    /// <summary>
    /// Trailing zeros are dropped, and a value that rounds to nothing loses its minus sign.
    /// </summary>
    [Theory]
    [InlineData(1_500_000, "1.5")]
    [InlineData(-123_456, "-0.1235")]
    [InlineData(-1, "0")]
    public void WritesFourDecimals(long value, string expected) => Assert.Equal(expected, FixGetString(value));
}
