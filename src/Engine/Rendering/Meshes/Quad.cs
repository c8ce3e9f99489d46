namespace Vexmoor.Engine;

/// <summary>Writes the four corners of a rectangle in space.</summary>
public static class Quad
{
    public static Rect WholeTexture => new(0, 0, 1, 1);

    /// <summary>The two vectors go from the middle to the right and to the upper edge.</summary>
    public static void Write(Span<Vertex> corners, Vector3 middle, Vector3 right, Vector3 up, Rect uv, Color32 color)
    {
        corners[0] = new Vertex(middle - right - up, new Vector2(uv.X, uv.Y), color);
        corners[1] = new Vertex(middle - right + up, new Vector2(uv.X, uv.Y + uv.Height), color);
        corners[2] = new Vertex(middle + right + up, new Vector2(uv.X + uv.Width, uv.Y + uv.Height), color);
        corners[3] = new Vertex(middle + right - up, new Vector2(uv.X + uv.Width, uv.Y), color);
    }
}
