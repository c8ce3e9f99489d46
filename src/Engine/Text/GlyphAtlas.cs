namespace Vexmoor.Engine;

/// <summary>Where a glyph's field lies in the atlas, and its upper left corner from the pen, in texels with y down.</summary>
internal readonly record struct AtlasGlyph(int X, int Y, int Width, int Height, int Left, int Top);

/// <summary>
/// The distance fields of all glyphs shown so far. One field serves every size, scale and outline,
/// so texts stay sharp when they are scaled, stand in the scene, or the window changes.
/// </summary>
internal static class GlyphAtlas
{
    public const int EmSize = 48;
    public const int Spread = 10;
    public const int Width = 4096;
    public const int Height = 2048;

    /// <summary>About as many glyphs as fit.</summary>
    public const int Room = 4096;

    private static readonly Dictionary<(int Face, ushort Glyph), AtlasGlyph> _glyphs = new(Room);
    private static Texture2D? _texture;
    private static int _x;
    private static int _shelfTop;
    private static int _shelfHeight;

    /// <summary>Grows whenever the atlas was full and began anew: meshes of an older generation must be built again.</summary>
    public static int Generation { get; private set; }

    public static Vector2 Size => new(Width, Height);

    public static Texture2D Texture => _texture ??= new Texture2D(Width, Height, TextureFormat.R8) { Name = "Glyphs" };

    public static AtlasGlyph Get(FontFace face, ushort glyph)
    {
        if (!_glyphs.TryGetValue((face.Id, glyph), out AtlasGlyph entry))
        {
            entry = Add(face.FieldOf(glyph));
            _glyphs[(face.Id, glyph)] = entry;
        }

        return entry;
    }

    private static AtlasGlyph Add(in GlyphField field)
    {
        if (field.Pixels.IsEmpty)
        {
            return default;
        }

        (int x, int y) = Reserve(field.Width, field.Height);
        Texture.SetPixels(x, y, field.Width, field.Height, field.Pixels.Span);
        return new AtlasGlyph(x, y, field.Width, field.Height, field.Left, field.Top);
    }

    private static (int X, int Y) Reserve(int width, int height)
    {
        if (_x + width > Width)
        {
            _shelfTop += _shelfHeight;
            _x = _shelfHeight = 0;
        }

        if (_shelfTop + height > Height)
        {
            _glyphs.Clear();
            _x = _shelfTop = _shelfHeight = 0;
            Generation++;
        }

        _shelfHeight = Math.Max(_shelfHeight, height);
        _x += width;
        return (_x - width, _shelfTop);
    }
}
