/*
 * Clips the line against the three pairs of faces in turn; it enters the box at the latest entry,
 * provided that no exit comes earlier.
 */
namespace Vexmoor.Engine;

/// <summary>A box, which may be flat.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Size = Vector3.One;

    private protected override float? Enter(Vector3 origin, Vector3 step)
    {
        (float enter, float leave) = (float.MinValue, float.MaxValue);
        for (int axis = 0; axis < 3; axis++)
        {
            float half = Size[axis] / 2f;
            // Parallel to these faces, the division below would be by zero: the line either misses
            // outright or leaves the span as it is.
            if (step[axis] == 0f)
            {
                if (MathF.Abs(origin[axis]) > half)
                {
                    return null;
                }

                continue;
            }

            float low = (-half - origin[axis]) / step[axis];
            float high = (half - origin[axis]) / step[axis];
            enter = MathF.Max(enter, MathF.Min(low, high));
            leave = MathF.Min(leave, MathF.Max(low, high));
        }
        return enter <= leave ? enter : null;
    }
}
