namespace Vexmoor.Engine;

/// <summary>A row of quads along a line, with a picture of the atlas across it.</summary>
internal static class Strip
{
    private const float CellWidth = 0.94f;
    private const float CellLength = 0.97f;

    /// <summary>The direction of a line at one of its points.</summary>
    public static Vector3 WayAt(ReadOnlySpan<Vector3> line, int index) =>
        line[Math.Min(line.Length - 1, index + 1)] - line[Math.Max(0, index - 1)];

    public static void Draw(RenderQueue queue, ReadOnlySpan<StripPoint> points, in StripStyle style, Material material)
    {
        for (int step = 0; step + 1 < points.Length; step++)
        {
            if (Vector3.DistanceSquared(points[step].Middle, points[step + 1].Middle) < 1e-10f)
            {
                continue;
            }

            Span<EffectVertex> corners = queue.AddQuads<EffectVertex>(1, material, EffectAtlas.Shared.Texture);
            for (int corner = 0; corner < 4; corner++)
            {
                (int across, int end) = (corner is 1 or 2 ? 1 : -1, corner / 2);
                StripPoint point = points[step + end];
                float along = (2f * (step + end) / (points.Length - 1)) - 1;
                float inPicture = style.Repeats ? (2 * end) - 1 : -along * CellLength;
                corners[corner] = new EffectVertex(
                    EffectPainter.Nearer(queue.View, point.Middle + (point.HalfWidth * across), style.Near),
                    EffectAtlas.Uv(style.Cell, across * CellWidth, inPicture * CellLength),
                    new Vector2(across, along),
                    point.Color,
                    style.Finish);
            }
        }
    }
}

internal readonly record struct StripPoint(Vector3 Middle, Vector3 HalfWidth, Color32 Color);

/// <summary>A picture that repeats does so once for each quad, with its top towards the end.</summary>
internal readonly record struct StripStyle(int Cell, bool Repeats, Color32 Finish, float Near);
