namespace Vexmoor.Engine;

/// <summary>
/// The part of a picture that an opaque window hides, so that what lies behind it need not be drawn.
/// Areas are in viewport coordinates: (0, 0) is the bottom left of the picture, (1, 1) its top right.
/// </summary>
internal readonly record struct Cover(Rect Area)
{
    /// <summary>How many rectangles make up the rest of the picture: see <see cref="Strip"/>.</summary>
    public const int StripCount = 4;

    /// <summary>A cover that hides less of the picture costs more in draw calls than it saves.</summary>
    private const float LeastShare = 0.25f;

    /// <summary>Pixels along the edge that are drawn all the same, since filtering mixes them with their neighbours.</summary>
    private const int Margin = 2;

    /// <summary>The cover of this area, unless too little of it is in the picture.</summary>
    public static Cover? Of(Rect area)
    {
        Rect seen = area.Intersect(new Rect(0, 0, 1, 1));
        return seen.Width * seen.Height >= LeastShare ? new Cover(seen) : null;
    }

    /// <summary>The target's pixels below (0), above (1), left of (2) or right of (3) the hidden ones.</summary>
    public static Rect Strip(int index, Rect hidden, RenderTexture target) => index switch
    {
        0 => new Rect(0, 0, target.Width, hidden.Y),
        1 => new Rect(0, hidden.YMax, target.Width, target.Height - hidden.YMax),
        2 => new Rect(0, hidden.Y, hidden.X, hidden.Height),
        _ => new Rect(hidden.XMax, hidden.Y, target.Width - hidden.XMax, hidden.Height),
    };

    /// <summary>The whole pixels of the target that are hidden for certain.</summary>
    public Rect PixelsOf(RenderTexture target)
    {
        var size = new Vector2(target.Width, target.Height);
        var min = Vector2.Min(Vector2.Round(Area.Min * size) + new Vector2(Margin), size);
        Vector2 max = Vector2.Round(Area.Max * size) - new Vector2(Margin);
        return Rect.FromMinMax(min, Vector2.Max(min, max));
    }

    /// <summary>True only when all of the box lies behind the cover.</summary>
    public bool Hides(in Bounds bounds, in RenderView view)
    {
        for (int corner = 0; corner < 8; corner++)
        {
            var share = new Vector3(corner & 1, corner >> 1 & 1, corner >> 2);
            Vector3 seen = view.WorldToViewport(bounds.Min + bounds.Size * share);
            if (seen.Z <= 0 || !Area.Contains(seen.XY))
            {
                return false;
            }
        }

        return true;
    }
}
