namespace Vexmoor.Engine;

/// <summary>How a glow fades from its middle. Mist covers what is behind it, the others add light.</summary>
public enum GlowShape
{
    Mist,
    Soft,
    Spark,

    /// <summary>A hot core, drawn in front of the lamp that it sits in.</summary>
    Core,
}

/// <summary>A soft round spot that faces the camera: the halo of a lamp, mist, a spark or a flake.</summary>
public record struct Glow(Vector3 Position, float Radius, Color Color, GlowShape Shape)
{
    /// <summary>Height over width.</summary>
    public float Stretch = 1;

    /// <summary>The part of the radius within which mist is solid.</summary>
    public float Solid = 0.3f;

    /// <summary>How far it wanders from its place.</summary>
    public Vector3 Drift;

    /// <summary>It sinks to <c>X</c> and starts again <c>Y</c> higher; nothing falls where that is 0.</summary>
    public Vector2 Fall;

    /// <summary>As it is after <paramref name="time"/> seconds of drifting.</summary>
    public readonly Glow At(float time)
    {
        if (Drift == Vector3.Zero)
        {
            return this;
        }

        float phase = Position.X * 7.3f + Position.Z * 3.1f;
        Vector3 position = Position + Drift * Vector3.Sin(new Vector3(0.31f, 0.53f, 0.23f) * time + new Vector3(1, 2, 3) * phase);
        float alpha = 0.75f + 0.25f * MathF.Sin(1.7f * time + phase);
        if (Fall.Y > 0)
        {
            float height = Mathf.Repeat(Position.Y - Fall.X - time * (0.6f + 0.2f * MathF.Sin(phase)), Fall.Y);
            position.Y = Fall.X + height;
            alpha = Mathf.Clamp01(2 * MathF.Min(height, Fall.Y - height));
        }

        return this with { Position = position, Color = Color.WithAlpha(Color.A * alpha) };
    }
}
