namespace Vexmoor.Core;

/// <summary>A rigid transform of the plane: a rotation, then a translation.</summary>
public struct XForm2d(Vector2d position, Mat2d rotation)
{
    public Vector2d Position = position;
    public Mat2d R = rotation;

    public static XForm2d Identity => new(Vector2d.Zero, Mat2d.Identity);

    public void SetIdentity() => this = Identity;

    public void Set(Vector2d p, long angle) => this = new(p, new Mat2d(angle));

    public readonly long GetAngle() => R.GetAngle();

    /// <summary>From local to world coordinates.</summary>
    public readonly Vector2d FixMul(Vector2d v) => R.FixMul(v) + Position;

    /// <summary>From world to local coordinates.</summary>
    public readonly Vector2d FixMulT(Vector2d v) => R.FixMulT(v - Position);
}
