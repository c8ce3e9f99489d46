/*
 * StartMove puts the mover on the target if it has none and runs Move as a routine, which sets one
 * position a frame and ends exactly on the last point.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Moves an object through points of the world at an even speed, its up axis ahead.</summary>
public sealed class ObjectPathMover : Component
{
    private Routine? _move;

    public static void StartMove(SceneObject target, IReadOnlyList<Vector3> path, float speed)
    {
        ObjectPathMover mover = target.GetOrAddComponent<ObjectPathMover>();
        mover.StartRoutine(ref mover._move, mover.Move(path, speed));
    }

    private IEnumerator Move(IReadOnlyList<Vector3> path, float speed)
    {
        if (path.Count == 0)
        {
            yield break;
        }

        Vector3 last = path[0];
        float covered = 0;
        for (int i = 1; i < path.Count; i++)
        {
            float length = Vector3.Distance(path[i - 1], path[i]);
            for (; covered < length; covered += Time.Delta * speed)
            {
                Vector3 place = Transform.Position = Vector3.Lerp(path[i - 1], path[i], covered / length);
                // Without a change of place, as on the first frame, there is no direction to turn
                // to.
                if (place != last)
                {
                    Transform.Rotation = Quaternion.FromTo(Vector3.UnitY, place - last);
                }

                last = place;
                yield return null;
            }
            // The overshoot carries into the next stretch, which keeps the speed even at corners:
            // 1.2 covered of a length of 1 starts the next at 0.2.
            covered -= length;
        }
        Transform.Position = path[^1];
    }
}
