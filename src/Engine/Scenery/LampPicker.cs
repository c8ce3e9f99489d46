namespace Vexmoor.Engine;

/// <summary>Hands the shaders the lamps of a place that are nearest to where the camera looks, and the lights of effects.</summary>
internal static class LampPicker
{
    private static readonly int CountId = ShaderIds.Of("_LampCount");
    private static readonly int LampsId = ShaderIds.Of("_Lamps");

    public static void SetFor(RenderQueue queue, ReadOnlySpan<Lamp> lamps, in Matrix4x4 toPlace, int most)
    {
        Vector3 focus = FocusOf(queue.View, toPlace);
        Span<float> distances = stackalloc float[lamps.Length];
        Span<int> order = stackalloc int[lamps.Length];
        for (int i = 0; i < lamps.Length; i++)
        {
            distances[i] = Vector3.Distance(lamps[i].Position, focus) - lamps[i].Reach;
            order[i] = i;
        }

        distances.Sort(order);

        Span<Vector4> data = stackalloc Vector4[2 * (StageQuality.MostLamps + ViewLights.MostLamps)];
        int count = 0;
        foreach (int nearest in order[..Math.Min(order.Length, Math.Min(most, StageQuality.MostLamps))])
        {
            Write(lamps[nearest], data[(2 * count++)..]);
        }

        foreach (Lamp lamp in queue.Lights.Lamps)
        {
            Write(lamp with { Position = Vector3.Transform(lamp.Position, toPlace) }, data[(2 * count++)..]);
        }

        queue.Values.SetFloat(CountId, count);
        queue.Values.SetVectors(LampsId, data);
    }

    /// <summary>Where the view meets the ground, or a point a little ahead of a camera that looks along it.</summary>
    private static Vector3 FocusOf(in RenderView view, in Matrix4x4 toPlace)
    {
        const float Ahead = 12, LeastDip = 0.25f;
        var ray = new Ray(Vector3.Transform(view.Eye, toPlace), Vector3.TransformNormal(view.Forward, toPlace));
        return ray.GetPoint(ray.Direction.Y < -LeastDip ? ray.Origin.Y / -ray.Direction.Y : Ahead);
    }

    private static void Write(in Lamp lamp, Span<Vector4> data)
    {
        data[0] = new Vector4(lamp.Position, 1 / (lamp.Reach * lamp.Reach));
        data[1] = new Vector4(ViewLights.ToLinear(lamp.Color) * lamp.Strength, 0);
    }
}
