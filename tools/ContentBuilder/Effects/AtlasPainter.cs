/*
 * Draws each shape of the recipe into its own square cell of a grid, filled row by row in the
 * order of the shapes, and returns the encoded image. Paint moves the origin to the middle of a
 * cell and scales it, so everything below it works in shape units around 0,0. PaintCopies repeats
 * a stroke around that middle and hands it to PaintIcon, PaintFade or PaintPath. Each level
 * restores the canvas when it is done, so transforms do not leak into the next copy or cell. Since
 * position follows from order, moving a shape in the recipe moves its cell.
 */
using System.Text.Json;
using System.Xml.Linq;
using SkiaSharp;

namespace Vexmoor.ContentBuilder;

/// <summary>Paints the grey pictures of effects into the cells of one PNG file.</summary>
internal static class AtlasPainter
{
    /// <summary>Change it with any code that changes the picture.</summary>
    public const string Version = "effect atlas 2";

    /// <summary>
    /// The side of a cell in pixels.
    /// </summary>
    private const int Cell = 128;

    /// <summary>The units of a shape that one cell shows.</summary>
    private const float Box = 104;

    /// <summary>
    /// The number of steps between the colour stops of a fade. More steps follow the curve more
    /// closely, since the gradient is linear between stops.
    /// </summary>
    private const int FadeSteps = 12;

    public static byte[] Paint(JsonElement shapes, IReadOnlyDictionary<string, string> icons)
    {
        using var surface = SKSurface.Create(new SKImageInfo(EffectAtlas.Columns * Cell, EffectAtlas.Rows * Cell));
        SKCanvas canvas = surface.Canvas;
        foreach ((int index, JsonProperty shape) in shapes.Fields().Index())
        {
            // The index counts from 0, so at the first shape too many it equals the number of
            // cells, which is what the message shows.
            if (index >= EffectAtlas.Columns * EffectAtlas.Rows)
            {
                throw new RecipeException($"The atlas has room for {index} shapes only.", shape.Name);
            }

            using var restore = new SKAutoCanvasRestore(canvas);
            // Goes to the middle of the cell: shape 0 lands at 64,64 and shape 1 at 192,64 while
            // the row has room.
            canvas.Translate((index % EffectAtlas.Columns + 0.5f) * Cell, (index / EffectAtlas.Columns + 0.5f) * Cell);
            // Leaves a border of one pixel inside the cell, from -63 to 63 around the middle, so
            // that neighbouring shapes never touch. It is set before the scaling because these
            // numbers are pixels.
            canvas.ClipRect(SKRect.Create(1 - (Cell / 2), 1 - (Cell / 2), Cell - 2, Cell - 2));
            canvas.Scale(Cell / Box);
            foreach (JsonElement stroke in shape.Value.Items())
            {
                PaintCopies(canvas, stroke, icons);
            }
        }

        using SKImage image = surface.Snapshot();
        using SKData file = image.Encode();
        return file.ToArray();
    }

    private static void PaintCopies(SKCanvas canvas, JsonElement stroke, IReadOnlyDictionary<string, string> icons)
    {
        stroke.Only("icon", "soft", "d", "line", "blur", "v", "a", "turn", "around");
        int copies = stroke.Field("around").Whole(1);
        SKColor color = Grey(stroke.Field("v").Number(0.5f), stroke.Field("a").Number(1));
        for (int copy = 0; copy < copies; copy++)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            // Spreads the copies evenly over the circle, starting at the stroke's own turn: four
            // copies with a turn of 10 stand at 10, 100, 190 and 280 degrees.
            canvas.RotateDegrees(stroke.Field("turn").Number() + (360f * copy / copies));
            if (stroke.Field("icon").Text() is { } icon)
            {
                // Icons bring their own tones, so the stroke's grey and alpha have no effect on
                // them.
                PaintIcon(canvas, icons[icon]);
            }
            else if (stroke.Field("soft").IsSet())
            {
                PaintFade(canvas, stroke.Field("soft"), color);
            }
            else
            {
                float line = stroke.Field("line").Number();
                // A stroke without a line width is a filled shape.
                SKPaintStyle style = line > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
                PaintPath(canvas, stroke.Field("d").Text() ?? "", color, style, line, stroke.Field("blur").Number());
            }
        }
    }

    private static SKColor Grey(float value, float alpha = 1) => (SKColor)new SKColorF(value, value, value, alpha);

    private static void PaintPath(SKCanvas canvas, string data, SKColor color, SKPaintStyle style,
        float line = 0, float blur = 0, bool evenOdd = false)
    {
        using SKPath path = SKPath.ParseSvgPathData(data) ?? throw new RecipeException($"'{data}' is no path.", data);
        // The two rules differ where outlines overlap or nest: even-odd leaves a hole where an
        // even number of them lie over each other, while winding goes by their direction.
        path.FillType = evenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
        using SKMaskFilter? filter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { Color = color, IsAntialias = true, Style = style, StrokeWidth = line, MaskFilter = filter };
        (paint.StrokeCap, paint.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        canvas.DrawPath(path, paint);
    }

    /// <summary>A round fade: x, y, radius, the power of its fall, and the share of the radius that is full.</summary>
    private static void PaintFade(SKCanvas canvas, JsonElement soft, SKColor color)
    {
        (SKPoint middle, float radius) = (new SKPoint(soft.Item(0).Number(), soft.Item(1).Number()), soft.Item(2).Number());
        (float power, float full) = (soft.Item(3).Number(2), soft.Item(4).Number());
        // Thirteen stops, from the middle to the rim. Alpha stays whole up to the full share and
        // then falls by the power: with full 0.5 and power 2, the stop at 0.75 has half the way
        // left and so a quarter of the alpha.
        IEnumerable<SKColor> stops =
            Enumerable.Range(0, FadeSteps + 1).Select(step => 1 - Mathf.InverseLerp(full, 1, (float)step / FadeSteps))
            .Select(left => color.WithAlpha((byte)MathF.Round(color.Alpha * MathF.Pow(left, power))));
        using var shader = SKShader.CreateRadialGradient(middle, radius, [.. stops], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawCircle(middle, radius, paint);
    }

    /// <summary>An icon of 48 units in two light tones, on a dark rim.</summary>
    private static void PaintIcon(SKCanvas canvas, string svg)
    {
        // Doubled, the 48 units of an icon take 96 of the 104 that a cell shows. The shift by half
        // an icon comes after the scaling, so it counts in icon units and centres the icon.
        canvas.Scale(2);
        canvas.Translate(-24, -24);
        var paths = XElement.Parse(svg).Descendants().Where(element => element.Name.LocalName == "path").ToList();
        // All the dark rims are painted before any light face; in a single loop, the rim of a
        // later path would cover the face of an earlier one.
        foreach (XElement? path in paths)
        {
            PaintPath(canvas, (string)path.Attribute("d")!, Grey(0.05f), SKPaintStyle.Stroke, line: 3.5f);
            PaintPath(canvas, (string)path.Attribute("d")!, Grey(0.05f), SKPaintStyle.Fill);
        }

        foreach (XElement? path in paths)
        {
            // A missing attribute gives null, and null < 1 is false, so such a path gets the
            // bright tone.
            bool isFaint = (float?)path.Attribute("fill-opacity") < 1;
            PaintPath(canvas, (string)path.Attribute("d")!, Grey(isFaint ? 0.5f : 0.88f), SKPaintStyle.Fill, evenOdd: true);
        }
    }
}
