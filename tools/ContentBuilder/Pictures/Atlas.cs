using SkiaSharp;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Packs pictures into one, on shelves from the highest down. Each is framed by its own edge pixels, so none bleeds into the next.
/// </summary>
internal sealed class Atlas
{
    public const int MipLevels = 2;

    // No power of two, like the height: the interface draws such pictures through slots of their own.
    private const int Width = 2040;
    private const int Margin = 1 << MipLevels;

    private readonly byte[][] _pictures;
    private readonly SKRectI[] _places;
    private readonly int _height = Margin;

    public Atlas(byte[][] pictures)
    {
        _pictures = pictures;
        _places = new SKRectI[pictures.Length];
        int x = 0, top = 0;
        foreach ((int index, SKImageInfo size) in pictures.Select(SKBitmap.DecodeBounds).Index()
            .OrderByDescending(entry => entry.Item.Height))
        {
            if (x + Framed(size.Width) > Width)
            {
                (x, top) = (0, _height);
            }

            _places[index] = SKRectI.Create(x + Margin, top + Margin, size.Width, size.Height);
            _height = Math.Max(_height, top + Framed(size.Height));
            x += Framed(size.Width);
        }
    }

    public Vector2 Size => new(Width, _height);

    /// <summary>In pixels from the bottom left.</summary>
    public Rect RectOf(int index) => new(_places[index].Left, _height - _places[index].Bottom, _places[index].Width, _places[index].Height);

    public byte[] ToPng() => BuildContext.Cached($"atlas {Width}", [.. _pictures.SelectMany(picture => picture)], () =>
    {
        using var bitmap = new SKBitmap(Width, _height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        foreach ((byte[] file, SKRectI place) in _pictures.Zip(_places))
        {
            using var picture = SKBitmap.Decode(file);
            using SKShader clamped = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp,
                SKMatrix.CreateTranslation(place.Left, place.Top));
            using var paint = new SKPaint { Shader = clamped };
            canvas.DrawRect(SKRectI.Inflate(place, Margin, Margin), paint);
        }

        using SKData png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    });

    /// <summary>Rounded up so that every picture begins on a whole pixel of the smallest copy too.</summary>
    private static int Framed(int side) => (side + 3 * Margin - 1) / Margin * Margin;
}
