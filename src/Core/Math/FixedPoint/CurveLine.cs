namespace Vexmoor.Core;

/// <summary>One key of a <see cref="CurveLine"/>, in fixed-point numbers.</summary>
public record struct CurveFrame(long Time, long Value, long InTangent = 0, long OutTangent = 0)
{
    /// <summary>Where on the curve.</summary>
    public long Time = Time;

    /// <summary>The value there.</summary>
    public long Value = Value;

    /// <summary>The slope before it.</summary>
    public long InTangent = InTangent;

    /// <summary>The slope after it.</summary>
    public long OutTangent = OutTangent;

    [NoEffect] public int TargentMode;

    public static CurveFrame FromKeyFrame(Keyframe f) => new(
        FixedMath.FloatToFix(f.Time), FixedMath.FloatToFix(f.Value), FixedMath.FloatToFix(f.InTangent), FixedMath.FloatToFix(f.OutTangent));

    public readonly Keyframe ToKeyFrame() => new(
        FixedMath.FixToFloat(Time), FixedMath.FixToFloat(Value), FixedMath.FixToFloat(InTangent), FixedMath.FixToFloat(OutTangent));
}

/// <summary>A fixed-point curve through which battle effects drive values over time (cubic Hermite interpolation).</summary>
public sealed class CurveLine
{
    /// <summary>By rising time; null or empty for a curve that is 0 everywhere.</summary>
    public CurveFrame[]? Frames;

    public void CopyFromAnimationCurve(AnimationCurve curve) => Frames = Array.ConvertAll(curve.Keys, CurveFrame.FromKeyFrame);

    public AnimationCurve ToAnimationCurve() => new(Array.ConvertAll(Frames ?? [], frame => frame.ToKeyFrame()));

    public long Evaluate(long t)
    {
        if (Frames is null or [])
        {
            return 0;
        }

        for (int i = 0; i < Frames.Length; i++)
        {
            if (Frames[i].Time >= t)
            {
                return i == 0 || Frames[i].Time == t ? Frames[i].Value : Interpolate(Frames[i - 1], Frames[i], t);
            }
        }

        return Frames[^1].Value;
    }

    private static long Interpolate(in CurveFrame from, in CurveFrame to, long t)
    {
        long span = to.Time - from.Time;
        long s = FixedMath.FixDiv(t - from.Time, span);
        long s2 = FixedMath.FixSquare(s);
        long s3 = FixedMath.FixMul(s2, s);
        return FixedMath.FixMul(2 * s3 - 3 * s2 + FixedMath.One, from.Value)
            + FixedMath.FixMul(s + s3 - 2 * s2, FixedMath.FixMul(from.OutTangent, span))
            + FixedMath.FixMul(s3 - s2, FixedMath.FixMul(to.InTangent, span))
            + FixedMath.FixMul(3 * s2 - 2 * s3, to.Value);
    }
}
