/*
 * Turns a fill amount into the vertices and triangles of the filled part of a unit square. Write
 * picks the shape: nothing, the whole square, a bar against one edge, or a fan around the middle
 * for the radial kinds. Both shapes number their indices from 0, so the vertex list must be empty
 * when Write is called.
 */
namespace Vexmoor.Client;

/// <summary>How a rectangle fills. The three radial kinds all sweep the full circle.</summary>
public enum FillDirection
{
    Horizontal,
    Vertical,
    Radial90,
    Radial180,
    Radial360,
}

/// <summary>The filled part of the unit square around the origin, with texture coordinates from 0 to 1.</summary>
internal readonly record struct UnitFill(FillDirection Direction, float Amount, bool Invert, float StartAngle = 0)
{
    private const float Empty = 0.001f;

    private static readonly Vector2[] Corners = [new(0.5f, 0.5f), new(-0.5f, 0.5f), new(-0.5f, -0.5f), new(0.5f, -0.5f)];

    /// <summary>Where a ray from the middle leaves the square; 0 degrees is +x, 90 is +y.</summary>
    public static Vector2 GetVectexPos(float angle)
    {
        (float sin, float cos) = MathF.SinCos(Mathf.Repeat(angle, 360) * Mathf.Deg2Rad);
        // Dividing by the longer component puts the point on the edge: 45 degrees gives (0.5,
        // 0.5).
        return new Vector2(cos, sin) * (0.5f / MathF.Max(MathF.Abs(cos), MathF.Abs(sin)));
    }

    public void Write(List<Vertex> vertices, List<int> indices)
    {
        // Negated so that NaN also draws nothing.
        if (!(Amount > Empty))
        {
            return;
        }

        if (Amount >= 1)
        {
            WriteBar(Vector2.One, vertices, indices);
        }
        else if (Direction is FillDirection.Horizontal or FillDirection.Vertical)
        {
            WriteBar(Direction == FillDirection.Horizontal ? new Vector2(Amount, 1) : new Vector2(1, Amount), vertices, indices);
        }
        else
        {
            WriteFan(vertices, indices);
        }
    }

    private static Vertex At(Vector2 point) => new(point.WithZ(0), point + new Vector2(0.5f), Color.White);

    private void WriteBar(Vector2 size, List<Vertex> vertices, List<int> indices)
    {
        // A horizontal amount of 0.25 gives x = -0.375, so the bar spans -0.5 to -0.25; inverted,
        // 0.25 to 0.5.
        Vector2 middle = (Vector2.One - size) * (Invert ? 0.5f : -0.5f);
        foreach (Vector2 corner in Corners)
        {
            vertices.Add(At(middle + corner * size));
        }

        indices.AddRange((ReadOnlySpan<int>)[0, 2, 1, 3, 2, 0]);
    }

    private void WriteFan(List<Vertex> vertices, List<int> indices)
    {
        float origin = Mathf.Repeat(StartAngle, 360);
        float start = origin + (Invert ? (1 - Amount) * 360 : 0);
        float end = origin + (Invert ? 360 : Amount * 360);
        vertices.Add(At(Vector2.Zero));
        vertices.Add(At(GetVectexPos(start)));
        // Corners[n] lies at 45 + 90n degrees, so this adds the corners between start and end: 0
        // to 90 degrees adds only corner 0. The end can pass 360, hence the remainder.
        for (int corner = (int)((start + 45) / 90); corner < (int)((end + 45) / 90); corner++)
        {
            vertices.Add(At(Corners[corner % 4]));
        }

        vertices.Add(At(GetVectexPos(end)));

        for (int last = 2; last < vertices.Count; last++)
        {
            indices.AddRange((ReadOnlySpan<int>)[0, last, last - 1]);
        }
    }
}
