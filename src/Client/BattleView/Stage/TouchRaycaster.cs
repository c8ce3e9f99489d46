/*
 * Answers what lies under the primary pointer and remembers each answer for the rest of the frame.
 * Both typed overloads build a filter and end in the RayCast that keeps the answers, which calls
 * DoRayCast when it finds no match. The buffer Hits is shared by all rays, so a filter must not
 * cast one itself.
 */
namespace Vexmoor.Client;

/// <summary>Finds the nearest collider under the pointer. The same question in the same frame casts one ray.</summary>
public static class TouchRaycaster
{
    private const int MostHits = 64;

    private static readonly RaycastHit[] Hits = new RaycastHit[MostHits];
    private static readonly List<(int Mask, Predicate<Collider>? Filter, Collider? Hit)> Answers = [];
    private static int _frame;

    public static SceneObject? RayCast(Type component, int layerMask) =>
        RayCast(layerMask, collider => collider.SceneObject.GetComponent(component) != null)?.SceneObject;

    /// <summary>
    /// The static lambda captures nothing, so each T reuses one delegate and a repeated call finds
    /// its earlier answer.
    /// </summary>
    public static T? RayCast<T>(int layerMask = Layers.DefaultRayMask)
        where T : class => RayCast(layerMask, static collider => collider.GetComponent<T>() != null)?.GetComponent<T>();

    public static Collider? RayCast(int layerMask, Predicate<Collider>? filter)
    {
        if (_frame != Time.FrameCount)
        {
            Answers.Clear();
        }

        _frame = Time.FrameCount;
        foreach ((int Mask, Predicate<Collider>? Filter, Collider? Hit) answer in Answers)
        {
            if (answer.Mask == layerMask && answer.Filter == filter)
            {
                // A miss is remembered too. A collider may have been destroyed since its ray was
                // cast, hence the check.
                return answer.Hit.IfAlive();
            }
        }

        Answers.Add((layerMask, filter, DoRayCast(Input.Primary.Position, layerMask, filter)));
        return Answers[^1].Hit;
    }

    /// <summary>Lets go of the colliders that were hit last.</summary>
    public static void ClearCache()
    {
        Answers.Clear();
        Array.Clear(Hits);
    }

    public static Collider? DoRayCast(Vector2 screenPos, int layerMask, Predicate<Collider>? filter)
    {
        int count = Camera.Main is { } camera ? Collider.Raycast(camera.ScreenPointToRay(screenPos), Hits, layerMask) : 0;
        foreach (RaycastHit hit in Hits.AsSpan(0, count))
        {
            // A null filter gives null here, which is not false, so the first hit is accepted.
            if (filter?.Invoke(hit.Collider) != false)
            {
                return hit.Collider;
            }
        }

        return null;
    }
}
