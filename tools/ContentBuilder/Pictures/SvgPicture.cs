/*
 * Renders SVG source at a whole-number scale into a PNG with a transparent background, through the
 * build cache; the file's name serves only for error messages.
 */
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Vexmoor.ContentBuilder;

/// <summary>Draws an SVG file into pixels.</summary>
internal static class SvgPicture
{
    public static byte[] ToPng(string file, byte[] source, int scale) => BuildContext.Cached($"svg 1 x{scale}", source, () =>
    {
        using var svg = new SKSvg();
        try
        {
            svg.Load(new MemoryStream(source));
        }
        catch (XmlException error)
        {
            throw new ContentException(file, error.LineNumber, error.Message);
        }

        // A missing picture, or one less than a unit wide or high, ends here instead of giving an
        // empty bitmap.
        if (svg.Picture is not { CullRect: { Width: >= 1, Height: >= 1 } box } picture)
        {
            throw new ContentException(file, 0, "The picture has no size. Give its svg element a width and a height.");
        }

        // Rounding up keeps a partly covered last pixel: 10.3 units at scale 2 need 21 pixels, not
        // 20.
        using var bitmap = new SKBitmap((int)MathF.Ceiling(box.Width * scale), (int)MathF.Ceiling(box.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        using SKData png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    });
}
