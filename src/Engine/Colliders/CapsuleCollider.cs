/*
 * Tries the upright side first, as a circle seen from above, then the two balls at the ends, and
 * gives the earliest entry.
 */
namespace Vexmoor.Engine;

/// <summary>An upright capsule; the height includes both caps.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius = 0.5f;
    public float Height = 1f;

    private protected override float? Enter(Vector3 origin, Vector3 step)
    {
        // Height 2 and radius 0.5 put the ball centres at 0.5 and -0.5; a height below twice the
        // radius leaves one ball.
        var cap = new Vector3(0f, MathF.Max(Height / 2f - Radius, 0f), 0f);
        if (EnterBall(origin with { Y = 0f }, step with { Y = 0f }) is { } side && MathF.Abs(origin.Y + step.Y * side) <= cap.Y)
        {
            return side;
        }

        float? top = EnterBall(origin - cap, step);
        float? bottom = EnterBall(origin + cap, step);
        return top == null || bottom < top ? bottom : top;
    }

    private float? EnterBall(Vector3 origin, Vector3 step)
    {
        (float a, float b) = (step.LengthSquared(), Vector3.Dot(origin, step));
        // The smaller root is the entry. A vertical line has no step across the side, so a is 0
        // there.
        float discriminant = b * b - a * (origin.LengthSquared() - Radius * Radius);
        return a > 0f && discriminant >= 0f ? (-b - MathF.Sqrt(discriminant)) / a : null;
    }
}
