/*
 * Turns, mirrors and blends vectors, and converts between vectors and angles. The readonly forms
 * such as Rotated and Lerped compute a new vector; the void forms assign such a result to this, so
 * both parts come from the old x and y. A rotation is passed as (cos, sin), which CreateRotation
 * makes from an angle.
 */
namespace Vexmoor.Core;

public partial record struct Vector2d
{
    public readonly Vector2d rotatedRight => new(y, -x);

    public readonly Vector2d rotatedLeft => new(-y, x);

    public static Vector2d Lerp(Vector2d src, Vector2d target, long amount) => src.Lerped(target, amount);

    public static Vector2d LerpNoClamp(Vector2d src, Vector2d target, long amount) => src.LerpedNoClamp(target, amount);

    /// <summary>The (cos, sin) of an angle, counter-clockwise from +x.</summary>
    public static Vector2d CreateRotation(long angle)
    {
        FixedMath.FixSinCos(angle, out long sin, out long cos);
        return new(cos, sin);
    }

    public void Lerp(Vector2d target, long amount) => this = Lerped(target, amount);

    public void Lerp(long targetX, long targetY, long amount) => Lerp(new Vector2d(targetX, targetY), amount);

    public readonly Vector2d Lerped(Vector2d target, long amount) =>
        new(FixedMath.FixLerp(x, target.x, amount), FixedMath.FixLerp(y, target.y, amount));

    public void LerpNoClamp(Vector2d target, long amount) => this = LerpedNoClamp(target, amount);

    public void LerpNoClamp(long targetX, long targetY, long amount) => LerpNoClamp(new Vector2d(targetX, targetY), amount);

    /// <summary>
    /// Amounts outside 0 to 1.0 extrapolate, unlike in Lerped: from 0 to 10.0, an amount of
    /// 1,500,000 gives 15.0.
    /// </summary>
    public readonly Vector2d LerpedNoClamp(Vector2d target, long amount) =>
        new(((Unit - amount) * x + amount * target.x) / Unit, ((Unit - amount) * y + amount * target.y) / Unit);

    public void Rotate(long angle) => this = Rotated(angle);

    public void Rotate(long cos, long sin) => this = Rotated(cos, sin);

    /// <summary>
    /// Negating the sine gives the rotation by the opposite angle, so this undoes Rotate up to the
    /// truncations.
    /// </summary>
    public void RotateInverse(long cos, long sin) => this = Rotated(cos, -sin);

    public void RotateRight() => this = rotatedRight;

    public readonly Vector2d Rotated(long angle) => Rotated(CreateRotation(angle));

    public readonly Vector2d Rotated(Vector2d rotation) => Rotated(rotation.x, rotation.y);

    public readonly Vector2d Rotated(long cos, long sin) => new((x * cos - y * sin) / Unit, (x * sin + y * cos) / Unit);

    public readonly long ToAngle() => FixedMath.FixAtan2(y, x);

    public readonly Vector2d ToDirection() => new(y, x);

    public readonly Vector2d ToRotation() => ToDirection();

    /// <summary>Mirrors across the line along a unit vector.</summary>
    public void Reflect(Vector2d v) => this = Reflected(v);

    /// <summary>
    /// The caller supplies the projection: it must be the dot product of this vector with the unit
    /// axis.
    /// </summary>
    public void Reflect(long axisX, long axisY, long projection) => this = new Vector2d(axisX, axisY).FixMul(projection) * 2 - this;

    /// <summary>
    /// For (3.0, 1.0) across Right the dot product is 3.0; (6.0, 0) minus the vector gives (3.0,
    /// -1.0).
    /// </summary>
    public readonly Vector2d Reflected(Vector2d v) => v.FixMul(Dot(v)) * 2 - this;
}
