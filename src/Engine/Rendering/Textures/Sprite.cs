namespace Vexmoor.Engine;

/// <summary>A rectangle of a texture that is shown as one picture.</summary>
public sealed class Sprite(Texture texture, Rect rect) : Asset, IStoredAsset
{
    public Sprite(Texture texture)
        : this(texture, new Rect(0, 0, texture.Width, texture.Height))
    {
    }

    public Texture Texture { get; } = texture;

    /// <summary>Its pixels in the texture, from the bottom left.</summary>
    public Rect Rect { get; } = rect;

    /// <summary>The pixels along each edge that keep their size when the sprite is sliced.</summary>
    public Edges Border { get; init; }

    /// <summary>How many units of the picture, such as a shadow, lie outside the rectangle that it is asked to fill.</summary>
    public Edges Outside { get; init; }

    public float PixelsPerUnit { get; init; } = 1;

    /// <summary>The point, from (0, 0) at the bottom left to (1, 1), that stands on the place of a sprite renderer.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The size of the whole picture in units.</summary>
    public Vector2 Size => new Vector2(Rect.Width, Rect.Height) / PixelsPerUnit;

    /// <summary>Its rectangle in texture coordinates.</summary>
    public Rect Uv => new(Rect.X / Texture.Width, Rect.Y / Texture.Height, Rect.Width / Texture.Width, Rect.Height / Texture.Height);

    /// <summary>True when it shares its texture with other sprites.</summary>
    public bool IsPacked => Rect.Width < Texture.Width || Rect.Height < Texture.Height;

    public Bounds Bounds => new(new Vector3((new Vector2(0.5f) - Pivot) * Size, 0), new Vector3(Size, 0));

    /// <summary>A picture in full colour, not a white shape that is meant to be tinted.</summary>
    public bool HasOwnColors { get; init; }

    /// <summary>The share of the border's width that is opaque, from the middle outwards. None unless the middle is opaque.</summary>
    internal float? OpaqueBorder { get; init; }

    static Asset IStoredAsset.Placeholder => new Sprite(Texture2D.Missing);

    public static Asset Read(BinaryReader reader) => StoredSprite.Read(reader);
}
