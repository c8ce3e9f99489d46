using SkiaSharp;

namespace Vexmoor.Engine;

/// <summary>Turns picture files into pixels and back.</summary>
internal static unsafe class ImageCodec
{
    /// <summary>Rows from the top down, or none for damaged files and for sizes that no device can hold.</summary>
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
        var pixels = new byte[width * height * 4];
        var result = codec.GetPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        return result == SKCodecResult.Success ? pixels : null;
    }

    public static byte[] Encode(Texture2D texture, int? jpegQuality)
    {
        var kind = texture.Format == TextureFormat.Rgba ? SKColorType.Rgba8888 : SKColorType.Gray8;
        var info = new SKImageInfo(texture.Width, texture.Height, kind, SKAlphaType.Premul);
        var rows = new byte[texture.Pixels.Length];
        for (var row = 0; row < texture.Height; row++)
        {
            texture.Pixels.Slice(row * info.RowBytes, info.RowBytes).CopyTo(rows.AsSpan((texture.Height - 1 - row) * info.RowBytes));
        }

        fixed (byte* address = rows)
        {
            using var pixmap = new SKPixmap(info, (nint)address);
            using var data = pixmap.Encode(jpegQuality is null ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Jpeg, jpegQuality ?? 100);
            return data?.ToArray() ?? throw new InvalidOperationException($"The picture '{texture.Name}' could not be encoded.");
        }
    }
}
