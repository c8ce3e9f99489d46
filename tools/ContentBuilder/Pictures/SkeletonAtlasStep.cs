/*
 * Turns each SVG drawing into a texture page and a text that tells where every part lies on it and
 * where it belongs in the drawing. Build has Cut render each group by itself and trim it to its
 * painted pixels, then gives the pieces to an Atlas. The parts array and the atlas share one
 * order, so an index finds both a part and its place. Places on the page are in pixels, while the
 * drawn rectangles are in the drawing's units with y pointing up.
 */
using System.Text;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Cuts each drawing of content/skeletons into its parts, the groups with an id right under its root, and packs them into a page.
/// "skeletons/hare" then names that texture and the text of its <see cref="TextureAtlas"/>.
/// </summary>
public sealed class SkeletonAtlasStep : IContentStep
{
    private const int Scale = 2;
    private const int ClearRim = 2;

    public string Name => "skeletons";

    public IReadOnlyList<string> Inputs => [Name];

    public void Build(BuildContext context)
    {
        foreach (string file in context.Files(Name, "*.svg"))
        {
            string page = Path.GetFileNameWithoutExtension(file);
            XElement drawing = Read(context, file);
            Part[] parts = [.. GroupsOf(drawing).Select(group => Cut(file, drawing, group))];
            var atlas = new Atlas([.. parts.Select(part => part.Png)]);
            var text = new StringBuilder($"page {page}.png {atlas.Size.X} {atlas.Size.Y}\n");
            foreach ((int index, (string name, _, Rect drawn)) in parts.Index())
            {
                Rect place = atlas.RectOf(index);
                // RectOf counts from the bottom, but the text counts from the top: on a page 100
                // high, a place from 10 to 30 is written as 70.
                text.Append($"region {name} {place.X} {atlas.Size.Y - place.YMax} {place.Width} {place.Height} ");
                text.Append($"{drawn.X} {drawn.Y} {drawn.Width} {drawn.Height}\n");
            }

            context.AddAsset<Texture2D>($"{Name}/{page}", writer => Texture2D.Write(writer, atlas.ToPng(), Atlas.MipLevels));
            context.AddAsset<TextAsset>($"{Name}/{page}", Encoding.UTF8.GetBytes(text.ToString()));
        }
    }

    private static XElement Read(BuildContext context, string file)
    {
        try
        {
            // Without the line info, the error in Cut could not name the group's line.
            return XElement.Parse(context.ReadText(file), LoadOptions.SetLineInfo);
        }
        catch (XmlException error)
        {
            throw new ContentException(file, error.LineNumber, error.Message);
        }
    }

    private static IEnumerable<XElement> GroupsOf(XElement drawing) =>
        drawing.Elements().Where(element => element.Name.LocalName == "g" && element.Attribute("id") != null);

    /// <summary>
    /// Renders a copy of the whole drawing from which groups with other ids are removed.
    /// Definitions and the view box stay, so gradients still resolve and each part keeps its
    /// position. Anything painted outside such groups shows up in every part.
    /// </summary>
    private static Part Cut(string file, XElement drawing, XElement group)
    {
        string name = group.Attribute("id")!.Value;
        var alone = new XElement(drawing);
        GroupsOf(alone).Where(other => other.Attribute("id")!.Value != name).Remove();
        using var whole = SKBitmap.Decode(SvgPicture.ToPng(file, Encoding.UTF8.GetBytes(alone.ToString()), Scale));
        SKRectI box = PaintedBox(whole)
            ?? throw new ContentException(file, ((IXmlLineInfo)group).LineNumber, $"The part '{name}' paints nothing inside the view box.");

        using var cut = new SKBitmap();
        // The subset shares the pixels of the whole bitmap, which must therefore live until the
        // PNG is encoded.
        whole.ExtractSubset(cut, box);
        using SKData png = cut.Encode(SKEncodedImageFormat.Png, 100);
        // Pixels count down from the view's corner, so the lower edge is the box's bottom. With
        // the corner at (-50, -100), a box with left 20 and bottom 180 gives (-40, -10), and the
        // flip makes that (-40, 10).
        Vector2 lowerLeft = ViewCorner(file, drawing) + new Vector2(box.Left, box.Bottom) / Scale;
        return new Part(name, png.ToArray(), new Rect(lowerLeft with { Y = -lowerLeft.Y }, new Vector2(box.Width, box.Height) / Scale));
    }

    /// <summary>
    /// A drawing without a viewBox counts as starting at the origin.
    /// </summary>
    private static Vector2 ViewCorner(string file, XElement drawing)
    {
        try
        {
            return ValueParser.Parse<Rect>(drawing.Attribute("viewBox")?.Value ?? "0 0 0 0").Min;
        }
        catch (FormatException error)
        {
            throw new ContentException(file, 1, $"viewBox: {error.Message}");
        }
    }

    /// <summary>
    /// Finds the smallest box round all pixels that aren't fully transparent, or null if there are
    /// none. It relies on four bytes a pixel with alpha last.
    /// </summary>
    private static SKRectI? PaintedBox(SKBitmap picture)
    {
        ReadOnlySpan<byte> pixels = picture.GetPixelSpan();
        int width = picture.Width, left = int.MaxValue, right = -1, top = int.MaxValue, bottom = -1;
        for (int i = 0; i < pixels.Length / 4; i++)
        {
            if (pixels[i * 4 + 3] > 0)
            {
                left = Math.Min(left, i % width);
                right = Math.Max(right, i % width);
                top = Math.Min(top, i / width);
                // Rows come from top to bottom, so the latest painted row is the lowest.
                bottom = i / width;
            }
        }

        // Right and bottom are exclusive, hence the 1. The intersection keeps the rim inside the
        // picture: a lone pixel at (0, 0) gives a box of 3 by 3.
        return right < 0 ? null : SKRectI.Intersect(SKRectI.Inflate(new SKRectI(left, top, right + 1, bottom + 1), ClearRim, ClearRim),
            picture.Info.Rect);
    }

    private sealed record Part(string Name, byte[] Png, Rect Drawn);
}
