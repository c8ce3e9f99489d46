/*
 * Computes the direction in which a bullet should leave to meet a target that moves in a straight
 * line at constant speed. GetPredictDir measures the target's movement as a turn away from the
 * direct line, and TargetTravel solves a quadratic for the distance the target covers first. The
 * meeting point gives the full turn, of which the ratio keeps a share.
 */
namespace Vexmoor.Simulation;

/// <summary>A bullet that is launched in a direction.</summary>
public abstract class ComDirectionBullet : ComBullet
{
    /// <summary>
    /// Tolerance on one minus the squared speed ratio. Within it the quadratic is solved as a
    /// linear equation, as its leading factor is too near zero to divide by.
    /// </summary>
    private const long EqualSpeeds = 100;

    public static Vector2d GetPredictDir(Vector2d targetOffset, Vector2d targetVel, long selfSpeed, long maxDist, long predictRatio)
    {
        return GetPredictDir(targetOffset, targetVel, 0, selfSpeed, maxDist, predictRatio);
    }

    /// <summary>The direction in which a bullet meets a moving target; the ratio says how far to lead it, from 0 to 1.</summary>
    public static Vector2d GetPredictDir(
        Vector2d targetOffset, Vector2d targetVel, long atkOffset, long selfSpeed, long maxDist, long predictRatio)
    {
        // With no bullet speed the ratio below would divide by zero, and a target at rest has no
        // heading to lead.
        if (selfSpeed <= 0 || predictRatio <= 0 || targetVel == Vector2d.Zero)
        {
            return targetOffset.Normalized;
        }

        long direct = targetOffset.ToAngle();
        // This turn, all the way to the target's own heading, stands when TargetTravel finds no
        // meeting.
        long turn = targetVel.ToAngle() - direct;
        long speedRatio = FixedMath.FixDiv(targetVel.Magnitude(), selfSpeed);
        if (TargetTravel(targetOffset.Magnitude(), speedRatio, FixedMath.FixCos(turn - FixedMath.Pi), atkOffset, maxDist) is { } travel)
        {
            turn = (targetOffset + targetVel.Normalized.FixMul(travel)).ToAngle() - direct;
        }

        // The turn is wrapped to half a circle either way before it is scaled: half of 350 degrees
        // would be 175, while half of -10 is -5.
        return Vector2d.CreateRotation(direct + FixedMath.FixMul(predictRatio, FixedMath.Repeat(turn, FixedMath.TwoPi, -FixedMath.Pi)));
    }

    /// <summary>How far the target gets before they meet (law of cosines); none when they never do.</summary>
    private static long? TargetTravel(long distance, long speedRatio, long approach, long headStart, long fallback)
    {
        long a = FixedMath.One - FixedMath.FixSquare(speedRatio);
        long b = FixedMath.FixMul(FixedMath.FixMul(speedRatio, distance), approach) + headStart;
        long discriminant = FixedMath.FixSquare(b) - FixedMath.FixMul(a, FixedMath.FixSquare(headStart) - FixedMath.FixSquare(distance));
        if (discriminant < 0)
        {
            return null;
        }

        if (FixedMath.Abs(a) <= EqualSpeeds)
        {
            return approach > 0 ? FixedMath.FixDiv(distance, 2 * approach) : fallback;
        }

        long root = FixedMath.FixSqrt(discriminant);
        long first = FixedMath.FixDiv(root - b, a);
        long second = FixedMath.FixDiv(-(root + b), a);
        // The earlier meeting counts unless it lies in the past. At distance 10 and ratio 2,
        // head-on, the roots are 3.33 and 10, and 3.33 is taken.
        long flight = first < 0 || second < 0 ? Math.Max(first, second) : Math.Min(first, second);
        return FixedMath.FixMul(flight + headStart, speedRatio);
    }
}
