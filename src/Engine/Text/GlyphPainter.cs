using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vexmoor.Engine;

/// <summary>
/// The distance field of a glyph, row by row from the top, and its upper left corner from the pen, in texels with y down.
/// </summary>
internal readonly record struct GlyphField(int Left, int Top, int Width, int Height, ReadOnlyMemory<byte> Pixels);

/// <summary>Makes the fields of glyphs. It reuses its buffers, so a new character allocates nothing.</summary>
internal static partial class GlyphPainter
{
    private const int UsualSide = 128;

    private static readonly SKPath _outline = new();
    private static readonly SKPaint _paint = new() { IsAntialias = true };
    private static Sheet _sheet = new(UsualSide);

    /// <summary>Empty for a space and for a glyph that is only a bitmap. The pixels last until the next call.</summary>
    public static GlyphField Paint(SKFont font, ushort glyph)
    {
        if (!TryGetOutline(font.Handle, glyph, _outline.Handle) || _outline.IsEmpty)
        {
            return default;
        }

        var box = SKRectI.Inflate(SKRectI.Ceiling(_outline.TightBounds, outwards: true), GlyphAtlas.Spread, GlyphAtlas.Spread);
        if (Math.Max(box.Width, box.Height) > _sheet.Side)
        {
            _sheet = new Sheet(Math.Max(box.Width, box.Height));
        }

        _sheet.Canvas.Clear();
        _sheet.Canvas.SetMatrix(SKMatrix.CreateTranslation(-box.Left, -box.Top));
        _sheet.Canvas.DrawPath(_outline, _paint);
        Memory<byte> pixels = _sheet.Field.AsMemory(0, box.Width * box.Height);
        Span<byte> drawn = _sheet.Bitmap.GetPixelSpan();
        for (int row = 0; row < box.Height; row++)
        {
            drawn.Slice(row * _sheet.Side, box.Width).CopyTo(pixels.Span[(row * box.Width)..]);
        }

        DistanceField.FromCoverage(pixels.Span, box.Width, box.Height, GlyphAtlas.Spread, _sheet.Work);
        return new GlyphField(box.Left, box.Top, box.Width, box.Height, pixels);
    }

    // SKFont.GetGlyphPath does the same, but into a new path each time.
    [LibraryImport("libSkiaSharp", EntryPoint = "sk_font_get_path")]
    [return: MarshalAs(UnmanagedType.I1)]
    private static partial bool TryGetOutline(nint font, ushort glyph, nint path);

    private sealed class Sheet(int side)
    {
        public int Side => side;

        public SKBitmap Bitmap { get; } = new(new SKImageInfo(side, side, SKColorType.Alpha8));

        public SKCanvas Canvas => field ??= new SKCanvas(Bitmap);

        public byte[] Field { get; } = new byte[side * side];

        public float[] Work { get; } = new float[2 * side * side];
    }
}
