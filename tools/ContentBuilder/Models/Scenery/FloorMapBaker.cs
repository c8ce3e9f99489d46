namespace Vexmoor.ContentBuilder;

/// <summary>A soft dark disc or rectangle on the floor; it is at full strength within <paramref name="Hard"/> of its size.</summary>
public readonly record struct SoftShadow(Vector2 Middle, Vector2 HalfSize, float Hard, float Strength, bool IsRound)
{
    public float At(Vector2 point)
    {
        Vector2 offset = Vector2.Abs(point - Middle) / HalfSize;
        float away = IsRound ? offset.Length() - Hard : Vector2.Max(offset - new Vector2(Hard), Vector2.Zero).Length();
        float u = Mathf.Clamp01(away / (1 - Hard));
        return Strength * (1 - Mathf.SmoothStep(u));
    }
}

/// <summary>
/// Paints the floor of a place from above. The soft shadows under props cost one look-up in place of hundreds of blended discs,
/// and weak machines take the light of sun and lamps, with the shadows of all that stands still, from the same pixel.
/// </summary>
public sealed class FloorMapBaker(SceneLayout layout, Atmosphere air)
{
    private const int PixelsPerUnit = 16;

    public List<SoftShadow> SoftShadows { get; } = [];

    public List<Lamp> Lamps { get; } = [];

    /// <summary>The triangles that stand in the sun's way, in the scene's space.</summary>
    public List<Corner> Casters { get; } = [];

    public FloorMap Bake()
    {
        (Vector2 Middle, Vector2 HalfSize)[] areas =
        [
            (default, Vector2.One),
            .. SoftShadows.Select(shadow => (shadow.Middle, shadow.HalfSize)),
            .. Lamps.Select(lamp => (new Vector2(lamp.Position.X, lamp.Position.Z), new Vector2(lamp.Reach))),
        ];
        Vector2 low = areas.Select(area => area.Middle - area.HalfSize).Aggregate(Vector2.Min) - Vector2.One;
        Vector2 size = areas.Select(area => area.Middle + area.HalfSize).Aggregate(Vector2.Max) + Vector2.One - low;
        int width = (int)(size.X * PixelsPerUnit), height = (int)(size.Y * PixelsPerUnit);
        Vector2 SpotOf(int x, int y) => low + new Vector2(x + 0.5f, y + 0.5f) / PixelsPerUnit;

        float[] shade = new float[width * height];
        foreach (SoftShadow shadow in SoftShadows)
        {
            Vector2 from = (shadow.Middle - shadow.HalfSize - low) * PixelsPerUnit, to = from + 2 * PixelsPerUnit * shadow.HalfSize;
            for (int y = (int)from.Y; y <= to.Y; y++)
            {
                for (int x = (int)from.X; x <= to.X; x++)
                {
                    shade[y * width + x] += (1 - shade[y * width + x]) * shadow.At(SpotOf(x, y));
                }
            }
        }

        var casters = new TriangleTree(Casters);
        Vector3[] lampColors = [.. Lamps.Select(lamp => ViewLights.ToLinear(lamp.Color) * lamp.Strength)];
        var pixels = new Color32[width * height];
        Parallel.For(0, pixels.Length, i =>
        {
            (int y, int x) = Math.DivRem(i, width);
            Vector2 spot = SpotOf(x, y);
            var point = new Vector3(spot.X, layout.GroundHeight(spot.X, spot.Y), spot.Y);

            // The rim is repeated for ever outside the map, so no shadow may touch it.
            bool isRim = x == 0 || y == 0 || x == width - 1 || y == height - 1;
            Vector3 light = Sunlight(isRim ? 1 : SunShare(casters, point)) + Lamplight(point, lampColors);
            pixels[i] = Color.FromVector(new Vector4(Vector3.SquareRoot(light) / 2, shade[i]));
        });
        return new FloorMap(new Vector4(low, (float)PixelsPerUnit / width, (float)PixelsPerUnit / height), width, pixels);
    }

    private float SunShare(TriangleTree casters, Vector3 point)
    {
        const float Far = 100, Lift = 0.1f, Spread = 0.035f;
        ReadOnlySpan<Vector3> offsets = [new(Spread, Lift, 0), new(-Spread, Lift, Spread), new(-Spread, Lift, -Spread)];
        float lit = 0;
        foreach (Vector3 offset in offsets)
        {
            lit += casters.Cast(point + offset, air.SunDirection, Far, out _) == Far ? 1 : 0;
        }

        return lit / offsets.Length;
    }

    private Vector3 Sunlight(float share)
    {
        float day = Mathf.Clamp01((air.SunDirection.Y + 0.3f) / 1.3f);
        return air.Sun * day * day * (1.6f - 0.6f * day) * float.Lerp(0.12f, 1, share);
    }

    private Vector3 Lamplight(Vector3 point, Vector3[] colors)
    {
        Vector3 light = default;
        for (int i = 0; i < colors.Length; i++)
        {
            Vector3 way = Lamps[i].Position - point;
            float squared = way.LengthSquared(), left = 1 - squared / (Lamps[i].Reach * Lamps[i].Reach);
            if (left > 0)
            {
                light += colors[i] * left * left / (1 + 0.12f * squared) * Mathf.Clamp01(0.7f * way.Normalized.Y + 0.3f);
            }
        }

        return light;
    }
}
