/*
 * Turns a finished TextLayout into quads of a UIMesh, in the graphic's own units. Build walks the
 * lines: it adds a line's glyphs, then its underlines, strikes and icons, then its ellipsis, so
 * marks lie over the glyphs of their line. The layout measures downwards from the top left while
 * the mesh's y runs upwards, so vertical distances are subtracted from the top or flipped. Glyphs
 * are cut from the atlas, whereas icons use the texture that Build returns.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>Makes one quad for each glyph and icon of a laid-out text, and its underlines.</summary>
internal ref struct TextMesh(TextLayout layout, UIMesh mesh, Vector2 topLeft, Color color)
{
    /// <summary>Texels of a glyph's field that plain text leaves out on every side; outlines take them back.</summary>
    public const int Trim = GlyphAtlas.Spread / 2;

    private const float Slant = 0.18f;
    private const float MiddleOfCapitals = 0.364f;

    private static readonly Dictionary<string, string> _iconKeys = [];

    private Texture? _icons;

    /// <summary>Answers the texture of the icons, if there were any.</summary>
    public Texture? Build()
    {
        ShapedText text = layout.Shaped;
        ReadOnlySpan<ShapedGlyph> glyphs = CollectionsMarshal.AsSpan(text.Glyphs);
        // Runs on across lines instead of starting over, which relies on the glyphs being in the
        // order of their characters.
        int next = 0;
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            TextLine line = layout.Lines[i];

            // Baselines on whole units keep small text crisp at the design size.
            float baseline = topLeft.Y - MathF.Round(line.Top + line.Baseline - 0.2f);
            for (; next < glyphs.Length && glyphs[next].Character < line.End; next++)
            {
                int character = glyphs[next].Character;
                // A glyph whose character lies between two lines belongs to neither: it is passed
                // over without a quad.
                if (character >= line.Start)
                {
                    AddGlyph(glyphs[next], text.Styles[character], new Vector2(topLeft.X + layout.PenX(line, character), baseline));
                }
            }

            for (int character = line.Start; character < line.End; character++)
            {
                float left = layout.PenX(line, character);
                AddMarks(text.Styles[character], new Vector2(topLeft.X + left, baseline), layout.PenX(line, character + 1) - left);
            }

            if (line.HasEllipsis)
            {
                // The ellipsis takes the colour of the last character before it, or the text's own
                // if there is none.
                CharacterStyle style = layout.Ellipsis.Styles[0] with { Color = line.End > 0 ? text.Styles[line.End - 1].Color : null };
                AddGlyph(layout.Ellipsis.Glyphs[0], style, new Vector2(topLeft.X + layout.PenX(line, line.End), baseline));
            }
        }

        return _icons;
    }

    private static Sprite? Icon(ReadOnlySpan<char> name)
    {
        // Looking up by span spares a new string for each icon on each build; only a name's first
        // use allocates.
        if (!_iconKeys.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out string? key))
        {
            _iconKeys[name.ToString()] = key = $"icon/{name}";
        }

        return Assets.Load<Sprite>(key);
    }

    /// <summary>
    /// A character's own colour still fades with the text: its alpha of 0.5 in a text of alpha 0.5
    /// gives 0.25.
    /// </summary>
    private readonly Color ColorOf(in CharacterStyle style) => style.Color is { } own ? (Color)own * Color.White.WithAlpha(color.A) : color;

    private readonly void AddGlyph(in ShapedGlyph glyph, in CharacterStyle style, Vector2 pen)
    {
        AtlasGlyph field = GlyphAtlas.Get(glyph.Face, glyph.Id);
        if (field.Width == 0)
        {
            return;
        }

        float scale = style.Size * layout.Scale / GlyphAtlas.EmSize;
        var size = new Vector2(field.Width - 2 * Trim, field.Height - 2 * Trim);
        // Adding size.Y goes to the glyph's lower edge, because the rectangle below starts at its
        // bottom left. The uv starts at that edge too and has a negative height, so its YMax is
        // the glyph's top row.
        Vector2 offset = glyph.Offset * layout.Scale + new Vector2(field.Left + Trim, field.Top + Trim + size.Y) * scale;
        var uv = new Rect(new Vector2(field.X + Trim, field.Y + Trim + size.Y) / GlyphAtlas.Size,
            size * new Vector2(1, -1) / GlyphAtlas.Size);
        mesh.AddQuad(new Rect(pen + offset * new Vector2(1, -1), size * scale), ColorOf(style), uv, UIVertex.Glyph);
        // Leans the four vertices just added around the baseline: a corner 10 above it moves 1.8
        // to the right, one below it to the left.
        foreach (ref UIVertex corner in style.Italic ? mesh.Vertices[^4..] : default)
        {
            corner.Position.X += (corner.Position.Y - pen.Y) * Slant;
        }
    }

    /// <summary>
    /// Called for each character with the distance to the next pen position, so neighbouring pieces
    /// join into one unbroken line.
    /// </summary>
    private void AddMarks(in CharacterStyle style, Vector2 pen, float width)
    {
        float size = style.Size * layout.Scale;

        // A line thinner than a pixel may fall between two rows of them.
        float thickness = MathF.Max(MathF.Max(1, 1 / UIScreen.PixelsPerUnit), MathF.Round(size / 14));
        if (style.Underline)
        {
            mesh.AddSolid(new Rect(pen.X, pen.Y - MathF.Round(size * 0.17f), width, thickness), ColorOf(style));
        }

        if (style.Strike)
        {
            mesh.AddSolid(new Rect(pen.X, pen.Y + MathF.Round(size * 0.3f), width, thickness), ColorOf(style));
        }

        if (!style.Icon.Equals(default) && Icon(layout.Source.AsSpan(style.Icon)) is { } icon)
        {
            _icons = icon.Texture;
            Color tint = icon.HasOwnColors ? Color.White.WithAlpha(color.A) : ColorOf(style);
            // A square as wide as the character's advance, centred on the capitals: at size 50 its
            // middle is 18.2 above the baseline.
            mesh.AddQuad(new Rect(pen.X, pen.Y + size * MiddleOfCapitals - width / 2, width, width), tint, icon.Uv);
        }
    }
}
