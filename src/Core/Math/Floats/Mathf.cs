namespace Vexmoor.Core;

/// <summary>Single-precision helpers for what is shown. The rules of a match never use them.</summary>
public static class Mathf
{
    public const float Deg2Rad = MathF.PI / 180f;
    public const float Rad2Deg = 180f / MathF.PI;

    /// <summary>Limits to 0..1; a non-number becomes 0.</summary>
    public static float Clamp01(float value) => value > 0f ? MathF.Min(value, 1f) : 0f;

    /// <summary>Interpolates with <paramref name="t"/> limited to 0..1.</summary>
    public static float Lerp(float from, float to, float t) => from + (to - from) * Clamp01(t);

    public static float InverseLerp(float from, float to, float value) => from == to ? 0f : Clamp01((value - from) / (to - from));

    /// <summary>From 0 to 1 with a level start and end, for <paramref name="t"/> from 0 to 1.</summary>
    public static float SmoothStep(float t) => t * t * (3f - 2f * t);

    public static float MoveTowards(float current, float target, float maxStep) =>
        MathF.Abs(target - current) <= maxStep ? target : current + MathF.CopySign(maxStep, target - current);

    public static float Repeat(float value, float length) => length <= 0f ? 0f : value - MathF.Floor(value / length) * length;

    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2f) - length);

    /// <summary>
    /// For a motion that slows down evenly and comes to rest when its time is up: the part of the way left that this step covers.
    /// </summary>
    public static float SlowingStep(ref float timeLeft, float deltaTime)
    {
        if (timeLeft <= deltaTime)
        {
            timeLeft = 0f;
            return 1f;
        }

        float share = (timeLeft - deltaTime) / timeLeft;
        timeLeft -= deltaTime;
        return 1f - share * share;
    }

    /// <summary>Critically damped approach that never overshoots the target.</summary>
    public static float SmoothDamp(float current, float target, ref float velocity, float smoothTime, float deltaTime)
    {
        float omega = 2f / MathF.Max(smoothTime, 1e-4f);
        float x = omega * deltaTime;
        float decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        float gap = current - target;
        float push = (velocity + omega * gap) * deltaTime;
        float remaining = (gap + push) * decay;
        bool overshoots = gap * remaining < 0f;
        velocity = overshoots ? 0f : (velocity - omega * push) * decay;
        return overshoots ? target : target + remaining;
    }
}
