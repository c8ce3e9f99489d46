namespace Vexmoor.Simulation;

/// <summary>A quadratic curve that passes a given point halfway. Its end may move afterwards.</summary>
internal struct ArcPath(Vector2d start, Vector2d middle, Vector2d end)
{
    public Vector2d End = end;

    private readonly Vector2d _control = (middle * 2) - ((start + end) / 2);

    public readonly Vector2d PointAt(long share)
    {
        long rest = FixedMath.One - share;
        return start.FixMul(FixedMath.FixSquare(rest)) + _control.FixMul(2 * FixedMath.FixMul(share, rest))
            + End.FixMul(FixedMath.FixSquare(share));
    }
}
