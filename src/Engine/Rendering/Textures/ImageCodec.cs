/*
 * Converts between encoded files and raw pixels through SkiaSharp. SizeOf decides from the header
 * whether a file is usable, and Decode relies on that check having passed. Skia puts the top row
 * first while the engine's pixels start at the bottom, so both directions go through FlipRows.
 */
using SkiaSharp;

namespace Vexmoor.Engine;

/// <summary>Turns picture files into pixels and back.</summary>
internal static unsafe class ImageCodec
{
    /// <summary>None for a file that is no picture, and for sizes that no device can hold.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        SKImageInfo info = file.IsEmpty ? default : SKBitmap.DecodeBounds(file);
        // The limit itself is allowed: a side of 16384 passes if the device takes it, 16385 gives
        // none.
        return info.IsEmpty || Math.Max(info.Width, info.Height) > Math.Min(Graphics.MaxTextureSize, 16384)
            ? null
            : (info.Width, info.Height);
    }

    /// <summary>Decodes a file that has a <see cref="SizeOf"/>; none if it is damaged. Any thread may ask.</summary>
    public static MipChain? Decode(ReadOnlySpan<byte> file, int mipLevels)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var picture = new MipChain(info.Width, info.Height, mipLevels);
        fixed (byte* pixels = picture[0])
        {
            if (codec.GetPixels(info, (nint)pixels) != SKCodecResult.Success)
            {
                // Frees the native memory at once instead of leaving it to the finalizer.
                picture.Dispose();
                return null;
            }
        }

        // The flip precedes Shrink, which builds the mipmaps from the full-size rows as they then
        // lie.
        FlipRows(picture[0], info.RowBytes);
        picture.Shrink();
        return picture;
    }

    public static byte[] Encode(Texture2D texture, int? jpegQuality)
    {
        SKColorType kind = texture.Format == TextureFormat.Rgba ? SKColorType.Rgba8888 : SKColorType.Gray8;
        var info = new SKImageInfo(texture.Width, texture.Height, kind, SKAlphaType.Premul);
        // A copy, since the flip works in place and must not turn the texture's own pixels.
        byte[] rows = texture.Pixels.ToArray();
        FlipRows(rows, info.RowBytes);
        fixed (byte* address = rows)
        {
            using var pixmap = new SKPixmap(info, (nint)address);
            using SKData? data = pixmap
                .Encode(jpegQuality is null ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Jpeg, jpegQuality ?? 100);
            return data?.ToArray() ?? throw new InvalidOperationException($"The picture '{texture.Name}' could not be encoded.");
        }
    }

    private static void FlipRows(Span<byte> pixels, int rowLength)
    {
        Span<byte> spare = new byte[rowLength];
        // Swaps the outermost rows, then narrows the span by one row at each end: of 5 rows, 0 and
        // 4 swap, then 1 and 3, and row 2 stays.
        for (; pixels.Length > rowLength; pixels = pixels[rowLength..^rowLength])
        {
            pixels[..rowLength].CopyTo(spare);
            pixels[^rowLength..].CopyTo(pixels);
            spare.CopyTo(pixels[^rowLength..]);
        }
    }
}
