namespace Vexmoor.Simulation;

/// <summary>The directions of a volley, spread evenly about its middle.</summary>
internal readonly struct BulletFan
{
    private readonly long _sin;
    private readonly long _cos;

    public BulletFan(long spread, int count)
    {
        if (count >= 2)
        {
            Step = spread / (count - 1);
            First = -(spread / 2);
            if (spread + Step > FixedMath.TwoPi)
            {
                // The fan would close on itself: share the full circle out evenly.
                Step = FixedMath.TwoPi / count;
                First = (Step / 2) - FixedMath.Pi;
            }
        }

        FixedMath.FixSinCos(Step, out _sin, out _cos);
    }

    /// <summary>The angle from the middle to the first bullet.</summary>
    public long First { get; }

    public long Step { get; }

    public Vector2d Next(Vector2d axis) => axis.Rotated(_cos, _sin);
}
