namespace Vexmoor.Engine;

/// <summary>A laid-out line. Positions count from the upper left corner of the box, y down.</summary>
/// <param name="FirstCharacter">Index of its first character in the source text, tags included.</param>
public readonly record struct TextLine(int FirstCharacter, float Left, float Top, float Width, float Height)
{
    /// <summary>The characters that are drawn, as indexes of the shaped text.</summary>
    internal int Start { get; init; }

    internal int End { get; init; }

    internal float Baseline { get; init; }

    internal bool HasEllipsis { get; init; }
}

/// <summary>A text broken into lines and placed in a box. An instance is made to be used again and again without allocating.</summary>
public sealed class TextLayout
{
    private const float SmallestShrink = 0.85f;
    private const float ShrinkStep = 0.025f;

    /// <summary>How far the baseline lies below the middle of a line, as a part of the size: capitals come out centred.</summary>
    private const float BaselineDrop = 0.3636f;

    private readonly List<TextLine> _lines = [];
    private ShapedText? _ellipsis;
    private TextSettings _settings;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>Width of the widest line and height of all lines that are shown.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>How many characters of the source text, tags included, are shown.</summary>
    public int VisibleCharacters { get; private set; }

    /// <summary>Below 1 when the text was shrunk to fit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Whether some of the text was left out because it did not fit.</summary>
    public bool IsCut => VisibleCharacters < Source.Length;

    public bool HasMissingGlyph => Shaped.Glyphs.Exists(static glyph => glyph.Id == 0);

    /// <summary>The whole text without its tags and icons.</summary>
    public string PlainText => Shaped.Characters.ToString().Replace($"{RichText.IconCharacter}", "");

    internal string Source { get; private set; } = "";

    internal ShapedText Shaped { get; } = new();

    internal ShapedText Ellipsis => _ellipsis ??= new ShapedText();

    /// <summary>Lays a text out. A side of the box that is infinite sets no limit, and the text is not aligned along it.</summary>
    public TextLayout Build(string text, in TextSettings settings, Vector2 box)
    {
        bool sameGlyphs = text == Source && settings == _settings with { Wrap = settings.Wrap, Overflow = settings.Overflow };
        Source = text;
        _settings = settings;
        if (!sameGlyphs)
        {
            Shaped.Shape(text, settings);
        }

        Scale = 1;
        Break(box.X, settings.FillsLines);
        while (settings.Overflow == TextOverflow.Shrink && !Fits(box) && Scale > SmallestShrink + ShrinkStep / 2)
        {
            Scale -= ShrinkStep;
            Break(box.X, settings.FillsLines);
        }

        VisibleCharacters = text.Length;
        if (settings.Overflow != TextOverflow.Show && !Fits(box))
        {
            Cut(box);
        }

        Align(box);
        return this;
    }

    /// <summary>The line that holds a character of the source text.</summary>
    public int LineOf(int character)
    {
        int line = _lines.Count - 1;
        while (line > 0 && _lines[line].FirstCharacter > character)
        {
            line--;
        }

        return line;
    }

    /// <summary>Where a cursor in front of a character of the source text stands; the text's length gives its end.</summary>
    public float CursorX(int character)
    {
        int found = Shaped.Sources.BinarySearch(character);
        TextLine line = _lines[LineOf(character)];
        return PenX(line, Math.Max(line.Start, found < 0 ? ~found : found));
    }

    /// <summary>The cursor position in the source text that is nearest to a point of the box.</summary>
    public int CursorAt(Vector2 point)
    {
        TextLine line = LineAt(point.Y);
        int best = line.Start;
        for (int i = line.Start + 1; i <= line.End; i++)
        {
            if (Shaped.StartsCluster(i) && MathF.Abs(PenX(line, i) - point.X) < MathF.Abs(PenX(line, best) - point.X))
            {
                best = i;
            }
        }

        return SourceOf(best);
    }

    internal void Reserve(int characters)
    {
        _lines.EnsureCapacity((characters + 15) / 16);
        Shaped.Reserve(characters);
        Ellipsis.Reserve(1);
    }

    internal float PenX(in TextLine line, int shaped) => line.Left + Shaped.Width(line.Start, shaped) * Scale;

    private int SourceOf(int shaped) => shaped < Shaped.Length ? Shaped.Sources[shaped] : Source.Length;

    private TextLine LineAt(float y)
    {
        int line = _lines.Count - 1;
        while (line > 0 && _lines[line].Top > y)
        {
            line--;
        }

        return _lines[line];
    }

    /// <summary>A single line always fits in height: a label never vanishes because its box is a little low.</summary>
    private bool Fits(Vector2 box) =>
        Size.X <= box.X + LineBreaker.Tolerance && (_lines.Count == 1 || Size.Y <= box.Y + LineBreaker.Tolerance);

    private void Break(float width, bool fillsLines)
    {
        _lines.Clear();
        float room = _settings.Wrap ? width / Scale : float.PositiveInfinity;
        float top = 0;
        int start = 0;
        bool more = true;
        while (more)
        {
            int next = fillsLines
                ? LineBreaker.NextLine(Shaped, start, room, keepsUnits: !_settings.FillsLines)
                : LineBreaker.NextLineInCompany(Shaped, start, room);
            more = next < Shaped.Length || (next > start && Shaped.Characters[next - 1] == '\n');
            int end = more ? WithoutTrailingSpace(start, next) : next;
            float size = start == end ? _settings.Size : 0;
            foreach (ref readonly CharacterStyle style in Shaped.Styles[start..end])
            {
                size = MathF.Max(size, style.Size);
            }

            float height = size * Scale * _settings.LineSpacing;
            _lines.Add(new TextLine(start == 0 ? 0 : SourceOf(start), 0, top, Shaped.Width(start, end) * Scale, height)
            {
                Start = start,
                End = end,
                Baseline = height / 2 + size * Scale * BaselineDrop,
            });
            top += height;
            start = next;
        }

        Measure();
    }

    private int WithoutTrailingSpace(int start, int end)
    {
        while (end > start && LineBreaker.IsSpace(Shaped.Characters[end - 1]))
        {
            end--;
        }

        return end;
    }

    private void Cut(Vector2 box)
    {
        Break(box.X, fillsLines: true);
        int all = _lines.Count;
        while (_lines.Count > 1 && _lines[^1].Top + _lines[^1].Height > box.Y + LineBreaker.Tolerance)
        {
            VisibleCharacters = _lines[^1].FirstCharacter;
            _lines.RemoveAt(_lines.Count - 1);
        }

        bool dotted = _settings.Overflow != TextOverflow.Truncate;
        Ellipsis.Shape(dotted ? "…" : "", _settings);
        float dots = Ellipsis.Width(0, Ellipsis.Length) * Scale;
        for (int i = 0; i < _lines.Count; i++)
        {
            TextLine line = _lines[i];
            if (line.Width <= box.X + LineBreaker.Tolerance && !(dotted && i == _lines.Count - 1 && _lines.Count < all))
            {
                continue;
            }

            int end = line.End;
            while (end > line.Start && (PenX(line, end) + dots > box.X + LineBreaker.Tolerance || !Shaped.StartsCluster(end)))
            {
                end--;
            }

            end = WithoutTrailingSpace(line.Start, end);
            _lines[i] = line with { End = end, Width = PenX(line, end) + dots, HasEllipsis = dotted };
            VisibleCharacters = Math.Min(VisibleCharacters, SourceOf(end));
        }

        Measure();
    }

    private void Measure()
    {
        float width = 0;
        foreach (TextLine line in _lines)
        {
            width = MathF.Max(width, line.Width);
        }

        Size = new Vector2(width, _lines[^1].Top + _lines[^1].Height);
    }

    private void Align(Vector2 box)
    {
        Vector2 place = _settings.Align.Fraction();
        float down = float.IsFinite(box.Y) ? (box.Y - Size.Y) * place.Y : 0;
        for (int i = 0; i < _lines.Count; i++)
        {
            TextLine line = _lines[i];
            _lines[i] = line with { Left = float.IsFinite(box.X) ? (box.X - line.Width) * place.X : 0, Top = line.Top + down };
        }
    }
}
