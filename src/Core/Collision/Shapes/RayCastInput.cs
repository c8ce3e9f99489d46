namespace Vexmoor.Core;

/// <summary>A ray of limited length, with a direction of length 1.0.</summary>
/// <param name="IgnoreStart">A ray that starts inside a rectangle misses it.</param>
public record struct RayCastInput(Vector2d StartPos, Vector2d Direction, long MaxDistance, bool IgnoreStart = false)
{
    public static RayCastInput Between(Vector2d start, Vector2d end, bool ignoreStart = false)
    {
        Vector2d direction = end - start;
        long length = direction.Normalize();
        return new(start, direction, length, ignoreStart);
    }
}

/// <summary>How far along its direction a ray enters a shape.</summary>
public record struct RayCastOutput(long Distance);
