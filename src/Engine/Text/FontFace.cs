using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Vexmoor.Engine;

/// <summary>One font file: it shapes runs of characters and gives the fields of its glyphs. Faces live as long as the program.</summary>
public sealed class FontFace
{
    private static readonly Feature[] _equalFigures = [Feature.Parse("tnum")];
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

    /// <summary>Figures come out equally wide. The same feature would widen hyphens, which tears words apart, so those are left out.</summary>
    internal void Shape(Buffer buffer)
    {
        Feature[] features = _equalFigures;
        foreach (GlyphInfo character in buffer.GetGlyphInfoSpan())
        {
            if (character.Codepoint == '-')
            {
                features = [.. features, new Feature(_equalFigures[0].Tag, 0, character.Cluster, character.Cluster + 1)];
            }
        }

        _shaper.Shape(buffer, features);
    }

    /// <inheritdoc cref="GlyphPainter.Paint"/>
    internal GlyphField FieldOf(ushort glyph) =>
        _stored.TryGetValue(glyph, out GlyphField field) ? field : GlyphPainter.Paint(_outlines, glyph);
}
