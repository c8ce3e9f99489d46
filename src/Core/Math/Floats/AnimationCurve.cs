namespace Vexmoor.Core;

/// <summary>A point of a curve with the slopes before and after it. An infinite slope makes a step.</summary>
public record struct Keyframe(float Time, float Value, float InTangent = 0f, float OutTangent = 0f)
{
    /// <summary>Where on the curve, mostly from 0 to 1.</summary>
    public float Time = Time;

    /// <summary>The curve's value there.</summary>
    public float Value = Value;

    /// <summary>The slope before it.</summary>
    public float InTangent = InTangent;

    /// <summary>The slope after it.</summary>
    public float OutTangent = OutTangent;
}

/// <summary>A cubic curve through key frames of rising time, level before the first and after the last.</summary>
public sealed class AnimationCurve
{
    /// <summary>The key frames, by rising time.</summary>
    public Keyframe[] Keys = [];

    public AnimationCurve()
    {
    }

    public AnimationCurve(params Keyframe[] keys) => Keys = keys;

    public float Duration => Keys.Length == 0 ? 0f : Keys[^1].Time;

    public static AnimationCurve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        float slope = endTime == startTime ? 0f : (endValue - startValue) / (endTime - startTime);
        return new AnimationCurve(new(startTime, startValue, slope, slope), new(endTime, endValue, slope, slope));
    }

    public float Evaluate(float time)
    {
        if (Keys.Length == 0)
        {
            return 0f;
        }

        if (!(time > Keys[0].Time))
        {
            return Keys[0].Value;
        }

        if (time >= Keys[^1].Time)
        {
            return Keys[^1].Value;
        }

        int next = 1;
        while (Keys[next].Time <= time)
        {
            next++;
        }

        Keyframe from = Keys[next - 1], to = Keys[next];
        if (float.IsInfinity(from.OutTangent) || float.IsInfinity(to.InTangent))
        {
            return from.Value;
        }

        float span = to.Time - from.Time;
        float t = (time - from.Time) / span;
        float slopes = (1f - t) * from.OutTangent - t * to.InTangent;
        return from.Value + (to.Value - from.Value) * t * t * (3f - 2f * t) + span * t * (1f - t) * slopes;
    }
}
