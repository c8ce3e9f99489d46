using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Vexmoor.Engine;

/// <summary>One font file: it shapes runs of characters and gives the fields of its glyphs. Faces live as long as the program.</summary>
public sealed class FontFace
{
    private static readonly Feature[] _features = [Feature.Parse("tnum")];
    private static int _count;

    private readonly Font _shaper;
    private readonly SKFont _outlines;
    private readonly Dictionary<ushort, GlyphField> _stored;

    internal FontFace(SKTypeface typeface, Dictionary<ushort, GlyphField> stored)
    {
        _stored = stored;
        using SKStreamAsset stream = typeface.OpenStream(out int index);
        using var data = SKData.Create(stream);
        using var blob = new Blob(data.Data, (int)data.Size, MemoryMode.Duplicate);
        using var face = new Face(blob, index);
        _shaper = new Font(face);
        _shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        _outlines = new SKFont(typeface, GlyphAtlas.EmSize) { Hinting = SKFontHinting.None, LinearMetrics = true };
        EmPerUnit = 1f / face.UnitsPerEm;
        Family = typeface.FamilyName;

        // Create the glyph painter now, to avoid a hitch when a scrolling list first shows a rare letter.
        GlyphPainter.Paint(_outlines, glyph: 0);
    }

    public string Family { get; }

    internal int Id { get; } = ++_count;

    internal float EmPerUnit { get; }

    public bool Has(int codePoint) => _shaper.TryGetNominalGlyph(codePoint, out _);

    internal void Shape(Buffer buffer) => _shaper.Shape(buffer, _features);

    /// <summary>As above, but a hyphen between letters keeps its own width, which equal figures would widen.</summary>
    internal void Shape(Buffer buffer, ReadOnlySpan<char> characters, int start, int end)
    {
        List<Feature>? features = null;
        for (int i = start + 1; i < end - 1; i++)
        {
            if (characters[i] == '-' && char.IsLetter(characters[i - 1]) && char.IsLetter(characters[i + 1]))
            {
                features ??= [.. _features];
                features.Add(new Feature(Tag.Parse("tnum"), 0, (uint)i, (uint)i + 1));
            }
        }

        _shaper.Shape(buffer, features?.ToArray() ?? _features);
    }

    /// <inheritdoc cref="GlyphPainter.Paint"/>
    internal GlyphField FieldOf(ushort glyph) =>
        _stored.TryGetValue(glyph, out GlyphField field) ? field : GlyphPainter.Paint(_outlines, glyph);
}
