using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Vexmoor.Engine;

/// <summary>One font file: it shapes runs of characters and gives the outlines of its glyphs. Faces live as long as the program.</summary>
public sealed class FontFace
{
    private static readonly Feature[] _features = [Feature.Parse("tnum")];
    private static int _count;

    private readonly Font _shaper;
    private readonly SKFont _outlines;

    internal FontFace(SKTypeface typeface)
    {
        using SKStreamAsset stream = typeface.OpenStream(out int index);
        using SKData data = SKData.Create(stream);
        using var blob = new Blob(data.Data, (int)data.Size, MemoryMode.Duplicate);
        using var face = new Face(blob, index);
        _shaper = new Font(face);
        _shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        _outlines = new SKFont(typeface, GlyphAtlas.EmSize) { Hinting = SKFontHinting.None, LinearMetrics = true };
        EmPerUnit = 1f / face.UnitsPerEm;
        Family = typeface.FamilyName;
    }

    public string Family { get; }

    internal int Id { get; } = ++_count;

    internal float EmPerUnit { get; }

    public bool Has(int codePoint) => _shaper.TryGetNominalGlyph(codePoint, out _);

    internal void Shape(Buffer buffer) => _shaper.Shape(buffer, _features);

    /// <summary>The outline at the atlas's em size, y down; none for glyphs that are only bitmaps.</summary>
    internal SKPath? Outline(ushort glyph) => _outlines.GetGlyphPath(glyph);
}
