/*
 * Draws captioned pictures into a grid on a white surface and writes it as one encoded image. Each
 * cell holds the caption on top, the picture scaled to the given size below it, and a gap to the
 * right and at the bottom. At least one picture and one column are needed.
 */
using SkiaSharp;

namespace Vexmoor.Workbench;

/// <summary>Lays pictures of one size into a single one, in rows, each below its caption.</summary>
public static class ContactSheet
{
    private const int CaptionHeight = 26;
    private const int Gap = 6;

    /// <summary>Disposes the pictures.</summary>
    public static void Write(string path, int columns, (int Width, int Height) cell, IReadOnlyList<(string Caption, SKImage Picture)> pictures)
    {
        int across = cell.Width + Gap;
        int down = CaptionHeight + cell.Height + Gap;
        // Rounds up: seven pictures in three columns give (7 + 2) / 3 = 3 rows.
        int rows = (pictures.Count + columns - 1) / columns;
        // With fewer pictures than columns the sheet is only as wide as they need.
        using var surface = SKSurface.Create(new SKImageInfo(Math.Min(columns, pictures.Count) * across, rows * down));
        using var font = new SKFont(SKTypeface.Default, size: 18);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        surface.Canvas.Clear(SKColors.White);
        foreach ((int index, (string caption, SKImage picture)) in pictures.Index())
        {
            // In three columns, index 4 lands in the second column of the second row.
            var place = SKRect.Create(index % columns * across, index / columns * down + CaptionHeight, cell.Width, cell.Height);
            surface.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            surface.Canvas.DrawText(caption, place.Left, place.Top - Gap, SKTextAlign.Left, font, ink);
            picture.Dispose();
        }

        using SKImage sheet = surface.Snapshot();
        using SKData png = sheet.Encode();
        File.WriteAllBytes(path, png.ToArray());
    }
}
