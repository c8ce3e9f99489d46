namespace Vexmoor.Engine;

public readonly record struct RaycastHit(Collider Collider, float Distance, Vector3 Point);

/// <summary>A shape that rays can hit while it is enabled. There are few enough for every ray to ask them all.</summary>
public abstract class Collider : Component
{
    private static readonly List<Collider> Active = [];

    public Vector3 Center;

    /// <summary>Fills <paramref name="hits"/> with the nearest hits, nearest first, and gives their number.</summary>
    public static int Raycast(Ray ray, Span<RaycastHit> hits, int layerMask = Layers.DefaultRayMask, float maxDistance = float.MaxValue)
    {
        int count = 0;
        foreach (Collider collider in Active)
        {
            if ((layerMask & 1 << collider.SceneObject.Layer) == 0 || collider.DistanceAlong(ray) is not { } distance
                || distance > maxDistance)
            {
                continue;
            }

            int place = count;
            while (place > 0 && hits[place - 1].Distance > distance)
            {
                place--;
            }

            if (place == hits.Length)
            {
                continue;
            }

            count = Math.Min(count + 1, hits.Length);
            hits[place..(count - 1)].CopyTo(hits[(place + 1)..]);
            hits[place] = new RaycastHit(collider, distance, ray.GetPoint(distance));
        }
        return count;
    }

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);

    /// <summary>After how many steps from <paramref name="origin"/> the line enters the shape, both given around its centre.</summary>
    private protected abstract float? Enter(Vector3 origin, Vector3 step);

    private float? DistanceAlong(Ray ray)
    {
        Matrix4x4 toLocal = Transform.WorldToLocal;
        var step = Vector3.TransformNormal(ray.Direction, toLocal);
        return step != Vector3.Zero && Enter(Vector3.Transform(ray.Origin, toLocal) - Center, step) is >= 0f and float steps ? steps : null;
    }
}
