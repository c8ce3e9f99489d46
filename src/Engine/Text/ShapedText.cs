/*
 * Lays a text out on one line and records where each character begins. Shape lets RichText take
 * out the tags, then walks the characters: ShapeRun gives stretches of one face, size and weight
 * to HarfBuzz through a shared buffer, and Skip handles control characters and icons. Both append
 * to _pens and _clusterStarts in character order, so before each step these lists hold one entry
 * for each character passed. Shape must run before widths or glyphs are read, and its next call
 * replaces them.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Vexmoor.Engine;

/// <summary>A glyph, the first character that it stands for, and its offset from that character's pen position (y down).</summary>
internal readonly record struct ShapedGlyph(FontFace Face, ushort Id, int Character, Vector2 Offset);

/// <summary>A text as one endless line: characters with their styles, the glyphs that show them, and where each character begins.</summary>
internal sealed class ShapedText
{
    /// <summary>Side of an icon in the text, as a multiple of the text's size.</summary>
    public const float IconSize = 1.2f;

    private static readonly Buffer _buffer = new();

    private readonly RichText _parsed = new();
    /// <summary>
    /// The pen before each character and, last, the end of the text: Length + 1 entries after
    /// Shape, so that Width can take Length as its end.
    /// </summary>
    private readonly List<float> _pens = [];
    private readonly List<bool> _clusterStarts = [];
    private float _pen;

    public List<ShapedGlyph> Glyphs { get; } = [];

    public ReadOnlySpan<char> Characters => CollectionsMarshal.AsSpan(_parsed.Characters);

    public ReadOnlySpan<CharacterStyle> Styles => CollectionsMarshal.AsSpan(_parsed.Styles);

    public ReadOnlySpan<int> Sources => CollectionsMarshal.AsSpan(_parsed.Sources);

    public int Length => _parsed.Characters.Count;

    public float Width(int start, int end) => _pens[end] - _pens[start];

    /// <summary>Whether the text may be cut before this character without tearing a glyph or a letter and its marks apart.</summary>
    public bool StartsCluster(int character) => character >= Length || _clusterStarts[character];

    public void Reserve(int characters)
    {
        _parsed.Reserve(characters);
        _pens.EnsureCapacity(characters + 1);
        _clusterStarts.EnsureCapacity(characters);
        Glyphs.EnsureCapacity(characters);
    }

    public void Shape(string text, in TextSettings settings)
    {
        _parsed.Parse(text, settings);
        Glyphs.Clear();
        _pens.Clear();
        _clusterStarts.Clear();
        _pen = 0;
        for (int start = 0; start < Length;)
        {
            start = IsDrawnByFont(start) ? ShapeRun(start) : Skip(start);
        }

        _pens.Add(_pen);
    }

    private bool IsDrawnByFont(int i) => !char.IsControl(Characters[i]) && Characters[i] != RichText.IconCharacter;

    private int Skip(int i)
    {
        _pens.Add(_pen);
        _clusterStarts.Add(true);
        // At size 20 an icon advances 24, a tab 20, and a line break or other control character 0.
        _pen += Styles[i].Size * (Characters[i] == RichText.IconCharacter ? IconSize : Characters[i] == '\t' ? 1 : 0);
        return i + 1;
    }

    private int ShapeRun(int start)
    {
        CharacterStyle style = Styles[start];
        Rune.DecodeFromUtf16(Characters[start..], out Rune rune, out int length);
        FontFace face = Fonts.For(rune.Value, style.Weight);
        int end = start + length;
        while (end < Length && IsDrawnByFont(end) && Styles[end].Size == style.Size && Styles[end].Weight == style.Weight)
        {
            Rune.DecodeFromUtf16(Characters[end..], out rune, out length);
            // Marks and format characters stay in the run even if Fonts would choose another face,
            // since HarfBuzz can only join them to their letter within one run.
            bool clings = Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;
            if (!clings && Fonts.For(rune.Value, style.Weight) != face)
            {
                break;
            }

            end += length;
        }

        _buffer.ClearContents();
        // Passing the whole text with an offset makes clusters count from the start of the text,
        // so TakeGlyphs can use them as character indices.
        _buffer.AddUtf16(Characters, start, end - start);
        // Set before the guess, which fills in only what is still unset. Left to right keeps the
        // clusters ascending, as the filling of _pens needs.
        _buffer.Direction = Direction.LeftToRight;
        _buffer.GuessSegmentProperties();
        face.Shape(_buffer);
        TakeGlyphs(face, style.Size * face.EmPerUnit, end);
        return end;
    }

    private void TakeGlyphs(FontFace face, float scale, int end)
    {
        ReadOnlySpan<GlyphInfo> infos = _buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = _buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
        {
            int character = (int)infos[i].Cluster;
            // For a ligature of characters 5 and 6, the next glyph has cluster 7: character 6 gets
            // the pen after the ligature and starts no cluster, so Width(5, 6) is the whole
            // ligature and Width(6, 7) is 0.
            FillUpTo(character);
            if (_pens.Count == character)
            {
                _pens.Add(_pen);
                _clusterStarts.Add(true);
            }

            // A further glyph of the same cluster adds no pen, so its offset includes the advance
            // since the cluster began. HarfBuzz counts y upwards, hence the minus.
            var offset = new Vector2(_pen - _pens[character] + positions[i].XOffset * scale, -positions[i].YOffset * scale);
            Glyphs.Add(new ShapedGlyph(face, (ushort)infos[i].Codepoint, character, offset));
            _pen += positions[i].XAdvance * scale;
        }

        FillUpTo(end);
    }

    private void FillUpTo(int count)
    {
        while (_pens.Count < count)
        {
            _pens.Add(_pen);
            _clusterStarts.Add(false);
        }
    }
}
