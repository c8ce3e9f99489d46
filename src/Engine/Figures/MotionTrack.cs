namespace Vexmoor.Engine;

/// <summary>What a track changes: the place, turn or size of a part, or the fade or flash of the whole model.</summary>
public enum MotionChannel
{
    Move,
    Turn,
    Scale,
    Fade,
    Flash,
}

/// <summary>The interpolation towards a key.</summary>
public enum MotionEase
{
    Smooth,
    Linear,
    In,
    Out,
    Late,
    Hold,
    Back,
    Boing,
}

/// <summary>The value of a track at one moment.</summary>
public readonly record struct MotionKey(float Time, Vector3 Value, MotionEase Ease);

/// <summary>The keys of one channel of one part. Before the first and after the last key the value stays.</summary>
public sealed record MotionTrack(string Part, MotionChannel Channel, MotionKey[] Keys)
{
    public Vector3 Evaluate(float time)
    {
        if (time <= Keys[0].Time)
        {
            return Keys[0].Value;
        }

        for (int i = 1; i < Keys.Length; i++)
        {
            ref readonly MotionKey from = ref Keys[i - 1], to = ref Keys[i];
            if (time <= to.Time)
            {
                return Vector3.Lerp(from.Value, to.Value, Eased(to.Ease, (time - from.Time) / (to.Time - from.Time)));
            }
        }

        return Keys[^1].Value;
    }

    private static float Eased(MotionEase ease, float u) => ease switch
    {
        MotionEase.Linear => u,
        MotionEase.In => u * u,
        MotionEase.Out => 1 - (1 - u) * (1 - u),
        MotionEase.Late => u * u * u * u,
        MotionEase.Hold => u < 1 ? 0 : 1,
        MotionEase.Back => 1 + (u - 1) * (u - 1) * (2.7f * (u - 1) + 1.7f),
        MotionEase.Boing => 1 - MathF.Cos(14 * u) * MathF.Exp(-5 * u) * (1 - u),
        _ => Mathf.SmoothStep(u),
    };
}
