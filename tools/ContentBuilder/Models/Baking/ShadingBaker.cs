using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Finds by rays how much light reaches each corner, and which triangles can be seen from behind.</summary>
public sealed class ShadingBaker(IReadOnlyList<Corner> corners)
{
    private const int RayCount = 24;
    private const float Buried = -1;

    /// <summary>Things above this height can be looked at from below.</summary>
    private const float EyeHeight = 1.5f;

    private static readonly Vector3[] Rays = [.. Enumerable.Range(0, RayCount).Select(Ray)];
    private readonly TriangleTree _tree = new(corners);

    /// <summary>
    /// The openness of each corner; <paramref name="settings"/> may give the rays' "dist" and the weight of the "ground".
    /// </summary>
    public float[] Openness(JsonElement settings)
    {
        float reach = settings.Field("dist").Number(0.45f), ground = settings.Field("ground").Number(0.75f);
        var sampleOfKey = new Dictionary<((int, int, int), (int, int, int)), int>();
        var samples = new List<float>();
        int[] sampleOf = new int[corners.Count];
        for (int i = 0; i < corners.Count; i++)
        {
            ((int, int, int), (int, int, int)) key = (Geometry.Cell(corners[i].Position, 500), Geometry.Cell(corners[i].Normal, 8));
            if (sampleOfKey.TryAdd(key, samples.Count))
            {
                samples.Add(Sample(corners[i], reach, ground));
            }

            sampleOf[i] = sampleOfKey[key];
        }

        // A buried corner would drag a black smear out of the shape that hides it: it takes after its neighbours.
        var neighbours = new (float Sum, int Count)[samples.Count];
        for (int i = 0; i < corners.Count; i++)
        {
            foreach (int other in sampleOf.AsSpan(i - i % 3, 3))
            {
                if (samples[other] != Buried)
                {
                    neighbours[sampleOf[i]].Sum += samples[other];
                    neighbours[sampleOf[i]].Count++;
                }
            }
        }

        return Array.ConvertAll(sampleOf, sample => samples[sample] != Buried ? samples[sample]
            : neighbours[sample].Count > 0 ? 0.8f * neighbours[sample].Sum / neighbours[sample].Count : 0.45f);
    }

    /// <summary>Whether a ray from the back of the triangle gets out into the open. Only such triangles need a second side.</summary>
    public bool IsSeenFromBehind(int triangle)
    {
        Vector3 a = corners[3 * triangle].Position, b = corners[3 * triangle + 1].Position, c = corners[3 * triangle + 2].Position;
        Vector3 back = -Geometry.Unit(Vector3.Cross(b - a, c - a));
        Matrix4x4 frame = FrameAround(back);
        for (int i = 0; i < RayCount; i++)
        {
            Vector3 origin = (a + b + c) / 6 + (i % 3 == 0 ? a : i % 3 == 1 ? b : c) / 2;
            var direction = Vector3.TransformNormal(Rays[i], frame);
            if ((direction.Y > -0.1f || origin.Y > EyeHeight) && _tree.Cast(origin, direction, 100, out _) == 100)
            {
                return true;
            }
        }

        return false;
    }

    private static Vector3 Ray(int index)
    {
        float radius = MathF.Sqrt((index + 0.5f) / RayCount), angle = index * 2.399963f;
        return new Vector3(radius * MathF.Cos(angle), MathF.Sqrt(1 - radius * radius), radius * MathF.Sin(angle));
    }

    private static Matrix4x4 FrameAround(Vector3 up)
    {
        Vector3 side = Geometry.Unit(Vector3.Cross(up, Math.Abs(up.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        return Matrix4x4.Create(side.AsVector4(), up.AsVector4(), Vector3.Cross(side, up).AsVector4(), Vector4.UnitW);
    }

    private float Sample(Corner corner, float reach, float ground)
    {
        Matrix4x4 frame = FrameAround(corner.Normal);
        Vector3 origin = corner.Position + corner.Normal * 0.012f;
        float blocked = 0;
        int inside = 0;
        foreach (Vector3 ray in Rays)
        {
            var direction = Vector3.TransformNormal(ray, frame);
            float distance = _tree.Cast(origin, direction, reach, out bool fromBehind);
            if (distance < reach)
            {
                blocked += 1 - 0.6f * distance / reach;
                inside += fromBehind ? 1 : 0;
            }
            else if (direction.Y < -0.05f)
            {
                blocked += ground * Math.Max(0, 1 - origin.Y / -direction.Y / (1.5f * reach));
            }
        }

        return inside > RayCount * 0.45f ? Buried : Math.Max(0, 1 - blocked / RayCount);
    }
}
