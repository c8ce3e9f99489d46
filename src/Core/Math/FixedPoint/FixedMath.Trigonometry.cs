/*
 * Computes sines, tangents and their inverses in integer arithmetic, on angles in radians times
 * 1,000,000. FixSin sums a power series; FixSinCos derives the cosine from that sine, and FixTan
 * divides the two. FixAsin and FixAcos get the second side of the triangle from FixSinToCos and
 * leave the quadrant to FixAtan2.
 */
namespace Vexmoor.Core;

public static partial class FixedMath
{
    public const long Pi = 3_141_592;
    public const long TwoPi = 2 * Pi;
    public const long PiOver2 = Pi / 2;
    public const long TenDegrees = 173_600;
    public const long Rad2Deg = 57_295_791;
    public const long Deg2Rad = 17_453;
    public const long AtanParam = 280_000;

    public static long FixRad2Deg(long rad) => rad * (180 * One) / Pi;

    public static long FixDeg2Rad(long degrees) => degrees * Pi / (180 * One);

    public static long FixSin(long theta)
    {
        // The series needs x in [-Pi, Pi). A negative theta becomes Pi - theta, which has the same
        // sine, since % would keep its minus sign.
        long x = ((theta >= 0 ? theta : Pi - theta) + Pi) % TwoPi - Pi;
        long x2 = FixSquare(x);
        long x3 = x2 * x;
        long x5 = x3 / One * x2;
        long x7 = x5 / One * x2;
        long x9 = x7 / One * x2;
        return x - x3 / (6 * One) + x5 / (120 * One) - x7 / (5_040 * One) + x9 / (362_880 * One);
    }

    /// <summary>The cosine by the sine series. It is 1.000004 at 0; rotations use <see cref="FixSinCos"/>, which gives 1.0.</summary>
    public static long FixCos(long theta) => FixSin(PiOver2 - theta);

    public static void FixSinCos(long theta, out long s, out long c)
    {
        s = FixSin(theta);
        c = FixSinToCos(s);
        // The root drops the sign of the cosine. For theta 2,000,000 the sum is 3,570,796, above
        // Pi, so c turns negative.
        if ((Abs(theta) + PiOver2) % TwoPi > Pi)
        {
            c = -c;
        }
    }

    public static long FixSinToCos(long sin) => FixSqrt(One - FixSquare(sin));

    public static long FixTan(long theta)
    {
        FixSinCos(theta, out long sin, out long cos);
        return FixDiv(sin, cos);
    }

    public static long FixAtan2(long y, long x)
    {
        if (x == 0)
        {
            return Sign(y) * PiOver2;
        }

        long slope = FixDiv(y, x);
        if (slope is > -One and < One)
        {
            long flat = FixDiv(slope, One + FixMul(FixMul(slope, AtanParam), slope));
            return x < 0 ? flat + SignBy(Pi, y) : flat;
        }

        // For y = x = One this is 1,570,796 - 781,250 = 789,546. Opposite directions share a
        // slope, so y < 0 takes off Pi.
        long steep = PiOver2 - FixDiv(slope, FixSquare(slope) + AtanParam);
        return y < 0 ? steep - Pi : steep;
    }

    public static long FixAtan(long t) => FixAtan2(t, One);

    public static long FixAsin(long y) => y is > One or < -One ? SignBy(PiOver2, y) : FixAtan2(y, FixSinToCos(y));

    public static long FixAcos(long x) => x switch
    {
        > One => 0,
        < -One => Pi,
        _ => FixAtan2(FixSinToCos(x), x),
    };
}
