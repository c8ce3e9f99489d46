namespace Vexmoor.Core;

public static partial class FixedMath
{
    public const long ExpBase = 2_718_282;

    private const long LargestExponent = 29_852_760;

    /// <summary>The square root, cut after three decimals; 0 for a negative value.</summary>
    public static long FixSqrt(long f)
    {
        if (f < 1)
        {
            return 0;
        }

        // The processor's root is only a guess that is at most one off; the integer tests make it exact on every machine.
        ulong root = (ulong)(long)Math.Sqrt(f);
        if (root * root > (ulong)f)
        {
            root--;
        }
        else if ((root + 1) * (root + 1) <= (ulong)f)
        {
            root++;
        }

        return (long)root * SqrtOne;
    }

    public static long FixExp(long f) => f switch
    {
        < -LargestExponent => 0,
        < 0 => FixInv(FixExp(-f)),
        > LargestExponent => long.MaxValue,
        _ => FixMulSafe(ExpOfWhole(f / One), ExpOfFraction(f % One)),
    };

    /// <summary>The natural logarithm; the smallest <c>long</c> for zero and negative values.</summary>
    public static long FixLog(long f)
    {
        if (f < 1)
        {
            return long.MinValue;
        }

        long y = One - ReduceForLog(f, out long sum);
        long power = y;
        for (long term = y, k = 2; term != 0; k++)
        {
            sum -= term;
            power = FixMul(power, y);
            term = Div(power, k);
        }

        return sum;
    }

    /// <summary>The logarithm of <paramref name="f1"/> to the base <paramref name="f2"/>.</summary>
    public static long FixLog(long f1, long f2) => FixDiv(FixLog(f1), FixLog(f2));

    public static long FixPow(long f1, long f2) => FixExp(FixMul(FixLog(f1), f2));

    private static long ExpOfWhole(long exponent)
    {
        long result = One;
        long square = ExpBase;
        for (long bit = 1; bit <= exponent; bit <<= 1)
        {
            if ((exponent & bit) != 0)
            {
                result = FixMulSafe(result, square);
            }

            square = FixMulSafe(square, square);
        }

        return result;
    }

    private static long ExpOfFraction(long fraction)
    {
        long sum = One + fraction;
        for (long term = fraction, k = 2; term > 0; k++)
        {
            term = Div(FixMul(term, fraction), k);
            sum += term;
        }

        return sum;
    }

    // Divides out powers of e until the value lies in (2 / e, 2], where the series converges.
    private static long ReduceForLog(long x, out long exponent)
    {
        const long TooSmall = 537_881;
        exponent = 0;
        if (x <= TooSmall)
        {
            long precise = x * One;
            for (; precise < (TooSmall + 1) * One; exponent -= One)
            {
                precise = FixMul(precise, ExpBase);
            }

            x = precise / One;
        }
        else
        {
            for (; x >= 1_462_118; exponent += One)
            {
                x = FixDivSafe(x, ExpBase);
            }
        }

        for (; x <= 735_757; exponent -= One)
        {
            x = FixMul(x, ExpBase);
        }

        return x;
    }
}
