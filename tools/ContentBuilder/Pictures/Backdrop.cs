/*
 * Shrinks an encoded scene to a third of its width and height, blurs and darkens it, and stores
 * the result under one name as both a texture and the sprite that shows it. Add works out the size
 * and hands Draw to the build cache, so both assets rest on the same PNG.
 */
using SkiaSharp;

namespace Vexmoor.ContentBuilder;

/// <summary>A scene blurred and darkened to stand behind panels. So soft a picture needs only a third of the pixels across.</summary>
internal static class Backdrop
{
    private const float Blur = 9;
    private const float Brightness = 0.6f;
    private const float Scale = 1 / 3f;

    public static void Add(BuildContext context, string name, byte[] scene, SKImageInfo size)
    {
        // The casts drop fractions: 1000 pixels across become 333. The bitmap and the sprite's
        // rectangle both take their size from here, so they agree.
        var rect = new Rect(0, 0, (int)(size.Width * Scale), (int)(size.Height * Scale));
        byte[] picture = BuildContext.Cached($"backdrop {Blur} {Brightness} {Scale}", scene,
            () => Draw(scene, (int)rect.Width, (int)rect.Height));
        context.AddAsset<Texture2D>(name, writer => Texture2D.Write(writer, picture, mipLevels: 1));
        context.AddAsset<Sprite>(name, new StoredSprite(name, rect, Scale) { HasOwnColors = true }.Write);
    }

    private static byte[] Draw(byte[] scene, int width, int height)
    {
        using var source = SKImage.FromEncodedData(scene);
        using var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        // The blur is given in pixels of the full scene, so it shrinks with the picture: 9 becomes
        // 3. Clamp repeats the edge pixels; otherwise the borders would fade towards transparent.
        using var blur = SKImageFilter.CreateBlur(Blur * Scale, Blur * Scale, SKShaderTileMode.Clamp,
            null, SKRect.Create(width, height));
        using var paint = new SKPaint { ImageFilter = blur };
        canvas.DrawImage(source, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        // Black at about 40 percent opacity leaves 60 percent of each colour's brightness.
        canvas.DrawColor(SKColors.Black.WithAlpha((byte)(255 * (1 - Brightness))), SKBlendMode.SrcOver);
        using SKData png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
