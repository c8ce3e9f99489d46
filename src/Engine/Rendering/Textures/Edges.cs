namespace Vexmoor.Engine;

/// <summary>A width for each side of a rectangle.</summary>
public readonly record struct Edges(float Left, float Right, float Top, float Bottom)
{
    public Vector2 TopLeft => new(Left, Top);

    /// <summary>Left and right together, top and bottom together.</summary>
    public Vector2 Total => new(Left + Right, Top + Bottom);

    public static Edges operator *(Edges edges, Vector2 scale) =>
        new(edges.Left * scale.X, edges.Right * scale.X, edges.Top * scale.Y, edges.Bottom * scale.Y);

    /// <summary>Reads "all", "across up" or "left right top bottom".</summary>
    public static Edges Parse(string text) => ValueParser.Numbers(text, 1, 2, 4) switch
    {
        [float left, float right, float top, float bottom] => new Edges(left, right, top, bottom),
        var pair => new Edges(pair[0], pair[0], pair[^1], pair[^1]),
    };

    public Rect Shrink(Rect rect) => new(rect.Min + new Vector2(Left, Bottom), rect.Size - Total);

    public Rect Grow(Rect rect) => new(rect.Min - new Vector2(Left, Bottom), rect.Size + Total);
}
