using SkiaSharp;

namespace Vexmoor.Engine;

/// <summary>Turns picture files into pixels and back.</summary>
internal static unsafe class ImageCodec
{
    /// <summary>Rows from the bottom up, or none for damaged files and for sizes that no device can hold.</summary>
    public static byte[]? Decode(ReadOnlySpan<byte> file, out int width, out int height)
    {
        (width, height) = (0, 0);
        if (file.IsEmpty)
        {
            return null;
        }

        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || Math.Max(codec.Info.Width, codec.Info.Height) > Math.Min(Graphics.MaxTextureSize, 16384))
        {
            return null;
        }

        (width, height) = (codec.Info.Width, codec.Info.Height);
        var pixels = GC.AllocateUninitializedArray<byte>(width * height * 4);
        var result = codec.GetPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        FlipRows(pixels, width * 4);
        return result == SKCodecResult.Success ? pixels : null;
    }

    public static byte[] Encode(Texture2D texture, int? jpegQuality)
    {
        var kind = texture.Format == TextureFormat.Rgba ? SKColorType.Rgba8888 : SKColorType.Gray8;
        var info = new SKImageInfo(texture.Width, texture.Height, kind, SKAlphaType.Premul);
        var rows = texture.Pixels.ToArray();
        FlipRows(rows, info.RowBytes);
        fixed (byte* address = rows)
        {
            using var pixmap = new SKPixmap(info, (nint)address);
            using var data = pixmap.Encode(jpegQuality is null ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Jpeg, jpegQuality ?? 100);
            return data?.ToArray() ?? throw new InvalidOperationException($"The picture '{texture.Name}' could not be encoded.");
        }
    }

    private static void FlipRows(Span<byte> pixels, int rowLength)
    {
        Span<byte> spare = new byte[rowLength];
        for (; pixels.Length > rowLength; pixels = pixels[rowLength..^rowLength])
        {
            pixels[..rowLength].CopyTo(spare);
            pixels[^rowLength..].CopyTo(pixels);
            spare.CopyTo(pixels[^rowLength..]);
        }
    }
}
