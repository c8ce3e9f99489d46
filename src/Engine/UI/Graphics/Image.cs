namespace Vexmoor.Engine;

public enum ImageType
{
    Simple,
    Sliced,
    Tiled,
    Filled,

    /// <summary>Keeps its shape and fills the rectangle; what stands out is cut off evenly.</summary>
    Cover,
}

public enum FillMethod
{
    Horizontal,
    Vertical,
    Radial90,
    Radial180,
    Radial360,
}

/// <summary>
/// Draws a sprite. What a sprite has outside its widget (shadow, tail) lies around the rectangle. Without a sprite it draws nothing,
/// unless it never had one and was given a colour or a mesh effect: then it is a plain area.
/// </summary>
public class Image : Graphic
{
    public Sprite? Sprite
    {
        get;
        set
        {
            Change(ref field, value);
            NeedsSprite = true;
        }
    }

    /// <summary>True once <see cref="Sprite"/> was set, even to none: its colour is then only a tint.</summary>
    public bool NeedsSprite { get; set => Change(ref field, value); }

    /// <summary>It draws nothing, though it still takes the pointer.</summary>
    public bool IsEmpty => ActiveSprite is null && (NeedsSprite || (Color == Color.White && GetComponent<MeshEffect>() is null));

    /// <summary>Shown in place of the sprite while it is set: a control's pressed or disabled look.</summary>
    [Runtime]
    public Sprite? OverrideSprite { get; set => Change(ref field, value); }

    /// <summary>A sprite without a border is simply stretched when sliced.</summary>
    public ImageType Type { get; set => Change(ref field, value); } = ImageType.Sliced;

    public bool PreserveAspect { get; set => Change(ref field, value); }

    /// <summary>Draws the border and the outside of a sliced sprite thinner or thicker: a frame around a small picture.</summary>
    public float BorderScale { get; set => Change(ref field, value); } = 1;

    public bool FillCenter { get; set => Change(ref field, value); } = true;

    /// <summary>A filled image is cut off there; a sliced one gets shorter and keeps its round ends, as a bar does.</summary>
    public float FillAmount { get; set => Change(ref field, Mathf.Clamp01(value)); } = 1;

    public FillMethod FillMethod { get; set => Change(ref field, value); }

    /// <summary>
    /// Horizontal: left, right. Vertical: bottom, top. Radial90: bottom left, top left, top right, bottom right.
    /// Radial180: bottom, left, top, right. Radial360: bottom, right, top, left.
    /// </summary>
    public int FillOrigin { get; set => Change(ref field, value); }

    public bool FillClockwise { get; set => Change(ref field, value); } = true;

    /// <summary>Pixels of lower alpha let the pointer through.</summary>
    public float MinimumHitAlpha { get; set; }

    public Sprite? ActiveSprite => OverrideSprite is { IsAlive: true } ? OverrideSprite : Sprite is { IsAlive: true } ? Sprite : null;

    public override Texture? Texture => ActiveSprite?.Texture;

    /// <summary>The area of a sliced image through which nothing shows, if it has one.</summary>
    internal Rect? OpaqueArea =>
        Type == ImageType.Sliced && Color.A >= 1 && GetComponent<MeshEffect>() is null && ActiveSprite?.OpaqueBorder is { } opaque
            ? ImageMesh.MiddleOfNine(GetMesh(), opaque)
            : null;

    /// <summary>Stretches the border of a sliced or tiled sprite, for each axis by itself.</summary>
    protected internal virtual Vector2 BorderStretch => Vector2.One;

    /// <summary>Where a picture that keeps its shape stands in the room that it leaves, from (0, 0) at the bottom left to (1, 1).</summary>
    protected internal virtual Vector2 AspectAnchor => new(0.5f);

    public void SetNativeSize()
    {
        if (ActiveSprite is { } sprite)
        {
            RectTransform.Size = sprite.Size - sprite.Outside.Total;
        }
    }

    protected internal override bool IsHit(Vector2 point)
    {
        if (MinimumHitAlpha <= 0 || Texture is not Texture2D texture)
        {
            return true;
        }

        return ImageMesh.TryFindUV(GetMesh(), point, out Vector2 uv)
            && texture.GetPixel((int)(uv.X * texture.Width), (int)(uv.Y * texture.Height)).A >= MinimumHitAlpha;
    }

    protected override void BuildMesh(UIMesh mesh, Rect rect)
    {
        if (!IsEmpty)
        {
            new ImageMesh(this, mesh).Build(rect);
        }
    }
}
