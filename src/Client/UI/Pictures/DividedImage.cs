namespace Vexmoor.Client;

/// <summary>Which part of a <see cref="DividedImage"/> its sprite shows.</summary>
public enum ImageDivideType
{
    None,

    /// <summary>The left half; the right is its mirror image.</summary>
    HorizontalSymmetric,

    /// <summary>The top half; the bottom is its mirror image.</summary>
    VerticalSymmetric,

    /// <summary>The left half; the right is that turned by half a circle.</summary>
    HorizontalCentralSymmetric,

    /// <summary>The top half; the bottom is that turned by half a circle.</summary>
    VerticalCentralSymmetric,

    /// <summary>The top left quarter.</summary>
    Quad,
}

/// <summary>
/// Shows a symmetric picture of which the sprite holds a half or a quarter. The borders of a sliced sprite are halved with it.
/// </summary>
public sealed class DividedImage : Image
{
    public ImageDivideType DivideType { get; set => Change(ref field, value); } = ImageDivideType.HorizontalSymmetric;

    public bool FlipX { get; set => Change(ref field, value); }

    public bool FlipY { get; set => Change(ref field, value); }

    /// <summary>Moves the drawn part right and down, towards its mirror images.</summary>
    public Vector2 Shrink { get; set => Change(ref field, value); }

    protected override Vector2 BorderStretch => new(HalvesWidth ? 0.5f : 1, HalvesHeight ? 0.5f : 1);

    protected override Vector2 AspectAnchor => RectTransform.Pivot;

    private bool HalvesWidth =>
        DivideType is ImageDivideType.HorizontalSymmetric or ImageDivideType.HorizontalCentralSymmetric or ImageDivideType.Quad;

    private bool HalvesHeight =>
        DivideType is ImageDivideType.VerticalSymmetric or ImageDivideType.VerticalCentralSymmetric or ImageDivideType.Quad;

    /// <summary>The part of the rectangle that the sprite is drawn into.</summary>
    public Rect GetDivedePixelAdjustedRect()
    {
        Rect whole = RectTransform.Rect;
        Vector2 size = whole.Size * BorderStretch;
        return new Rect(whole.X, whole.YMax - size.Y, size.X, size.Y);
    }

    protected override void BuildMesh(UIMesh mesh, Rect rect)
    {
        base.BuildMesh(mesh, ActiveSprite == null ? rect : GetDivedePixelAdjustedRect());
        if (DivideType == ImageDivideType.None && !FlipX && !FlipY)
        {
            return;
        }

        Mirror(mesh.Vertices, FlipX, FlipY, rect.Center + new Vector2(HalvesWidth ? rect.X : 0, HalvesHeight ? rect.YMax : 0));
        foreach (ref UIVertex vertex in mesh.Vertices)
        {
            vertex.Position += new Vector3(Shrink.X, -Shrink.Y, 0);
        }

        bool isTurned = DivideType is ImageDivideType.HorizontalCentralSymmetric or ImageDivideType.VerticalCentralSymmetric;
        if (HalvesWidth)
        {
            Mirror(mesh.Add(mesh), across: true, up: isTurned, 2 * rect.Center);
        }

        if (HalvesHeight)
        {
            Mirror(mesh.Add(mesh), across: isTurned, up: true, 2 * rect.Center);
        }
    }

    /// <summary>A coordinate and its mirror image add up to <paramref name="sum"/>.</summary>
    private static void Mirror(Span<UIVertex> vertices, bool across, bool up, Vector2 sum)
    {
        foreach (ref UIVertex vertex in vertices)
        {
            vertex.Position.X = across ? sum.X - vertex.Position.X : vertex.Position.X;
            vertex.Position.Y = up ? sum.Y - vertex.Position.Y : vertex.Position.Y;
        }
    }
}
