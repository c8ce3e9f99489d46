namespace Vexmoor.Engine;

/// <summary>One of the theme's motions: its length, the two control points of its ease, and what it moves from X to Y.</summary>
public sealed record ThemeMotion(float Seconds, Vector2 Control1, Vector2 Control2)
{
    public static ThemeMotion Still { get; } = new(float.Epsilon, Vector2.Zero, Vector2.One);

    public Vector2 Alpha { get; init; } = Vector2.One;

    public Vector2 Scale { get; init; } = Vector2.One;

    public Vector2 MoveX { get; init; }

    /// <summary>Counts downwards, as in the pictures.</summary>
    public Vector2 MoveY { get; init; }

    /// <summary>Degrees clockwise.</summary>
    public float Turn { get; init; }

    /// <summary>Seconds between neighbours that make the same motion.</summary>
    public float Stagger { get; init; }

    /// <summary>How far the motion has come when a part of its time, from 0 to 1, has passed.</summary>
    public float Ease(float time)
    {
        if (time is <= 0 or >= 1)
        {
            return Mathf.Clamp01(time);
        }

        float t = 0.5f;
        for (float step = 0.25f; step > 1e-5f; step /= 2)
        {
            t += PointAt(t).X < time ? step : -step;
        }

        return PointAt(t).Y;
    }

    private Vector2 PointAt(float t) => 3 * (1 - t) * t * ((1 - t) * Control1 + t * Control2) + new Vector2(t * t * t);
}
