/*
 * Lays out short texts and checks where lines break, which tags are taken out, which fonts serve
 * and how overflow and cursors behave. Box widths are mostly given as a sample text that Width
 * measures, so the cases do not depend on the advances of the font. Lay builds a fresh layout for
 * a text, and Lines turns its line starts into a string with strokes that can be compared at a
 * glance.
 */
namespace Vexmoor.Engine.Tests;

public sealed class TextLayoutTests
{
    private static readonly TextSettings Plain = new(20);
    /// <summary>
    /// Infinite both ways; a test that needs a limit replaces X alone, so the height does not
    /// interfere.
    /// </summary>
    private static readonly Vector2 Endless = new(float.PositiveInfinity);

    /// <summary>
    /// The space before a break stays on the upper line without counting: "one two " fits where
    /// "one two" does. A no-break space, a number with its unit or counter, and a letter with its
    /// accent stay together, so "4 s" moves down although the 4 would fit. A full stop may not
    /// begin a line, so 市 goes down with it.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one two", "one two |three")]
    [InlineData("one two\u00A0three", "two three", "one |two\u00A0three")]
    [InlineData("well-known", "well-kno", "well-|known")]
    [InlineData("0000000000", "0000", "0000|0000|00")]
    [InlineData("a\n\nb\n", "wide enough", "a\n|\n|b\n|")]
    [InlineData("荒原集市。旅人", "荒原集市", "荒原集|市。旅人")]
    [InlineData("<b>one</b> <color=#F00>two</color>", "one t", "<b>one</b> <color=#F00>|two</color>")]
    [InlineData("e\u0301e\u0301", "", "e\u0301|e\u0301")]
    [InlineData("They bleed for 4 s, then for 12 h.", "They bleed for 4", "They bleed for |4 s, then for |12 h.")]
    [InlineData("攻击造成20点伤害", "攻击造成20", "攻击造成|20点伤害")]
    [InlineData("这是第3回合的开始", "这是第3", "这是|第3回合|的开始")]
    public void LinesBreakWhereReadersExpect(string text, string asWideAs, string expected) =>
        Assert.Equal(expected, Lines(text, asWideAs, Plain));

    /// <summary>
    /// In the first case only "now" would be left over, so "bench" goes down with it. "tomorrow" is
    /// long enough to stand alone, and "misunderstanding" is too long to be pulled down for the
    /// sake of "now".
    /// </summary>
    [Theory]
    [InlineData("Choose a piece for the bench now", "Choose a piece for the bench", "Choose a piece for the |bench now")]
    [InlineData("Choose a piece for it now\nor go", "Choose a piece for it", "Choose a piece for |it now\n|or go")]
    [InlineData("把棋子放到备战席上吧。", "把棋子放到备战席上", "把棋子放到备战席|上吧。")]
    [InlineData("Choose one piece tomorrow", "Choose one piece", "Choose one piece |tomorrow")]
    [InlineData("A misunderstanding of it", "A misunderstanding of", "A misunderstanding |of it")]
    [InlineData("It is a misunderstanding now", "It is a misunderstanding", "It is a misunderstanding |now")]
    public void AShortLastWordGetsCompanyUnlessTheTextIsBeingTyped(string text, string asWideAs, string expected)
    {
        Assert.Equal(expected, Lines(text, asWideAs, Plain));
        // The expected start holds no stroke, so with FillsLines the first line must take all that
        // fits.
        Assert.StartsWith(asWideAs, Lines(text, asWideAs, Plain with { FillsLines = true }), StringComparison.Ordinal);
    }

    /// <summary>
    /// Types the text character by character at many widths. A character that once stood on a line
    /// may later move to a lower one, but not back up, which would make the text jump.
    /// </summary>
    [Theory]
    [InlineData("Bring the lanterns and 4 sheep, then wait 12 hours for me")]
    [InlineData("把灯笼和第4只羊带来，再等12个小时。")]
    public void AWordThatIsTypedMovesOnlyDown(string text)
    {
        TextSettings typed = Plain with { Wrap = true, FillsLines = true };
        for (int width = 60; width < 400; width++)
        {
            int[] lines = [];
            for (int length = 1; length <= text.Length; length++)
            {
                TextLayout laid = Lay(text[..length], typed, Endless with { X = width });
                int[] now = [.. Enumerable.Range(0, length).Select(laid.LineOf)];
                // Zip ends with the shorter list, so the character just typed, which has no
                // earlier line, is left out.
                Assert.All(lines.Zip(now), line => Assert.True(line.First <= line.Second, $"{text[..length]} at {width}"));
                lines = now;
            }
        }
    }

    [Theory]
    [InlineData("Whirls through 3 foes: 120 physical each, and they <b>bleed</b> for 4 s. A piece that falls is out.\nIt is.")]
    [InlineData("每有一名友军倒下，获得20点攻击力，持续5秒。第3回合起翻倍。")]
    public void CompanyCostsNoLineAndTheMeasuredWidthHoldsTheSameLines(string text)
    {
        TextSettings settings = Plain with { Wrap = true };
        for (int width = 60; width < 900; width++)
        {
            TextLayout laid = Lay(text, settings, Endless with { X = width });
            // Equal heights show that moving a word down for company adds no line to what plain
            // filling needs.
            Assert.Equal(Lay(text, settings with { FillsLines = true }, Endless with { X = width }).Size.Y, laid.Size.Y);
            // Whoever sizes a box to the measured width must get the same breaks again; a width
            // rounded too low would wrap a word more.
            Assert.Equal(laid.Lines, Lay(text, settings, Endless with { X = laid.Size.X }).Lines);
        }
    }

    /// <summary>
    /// An unknown colour name, a negative size or an end without a beginning stays in the text as
    /// written. A tag that is not closed is still taken out, as the second case shows.
    /// </summary>
    [Theory]
    [InlineData("<color=#aaBB00>a<size=20>b</size></color>", "ab")]
    [InlineData("<color=mark.good>a<a href=\"x y\">b</a>", "ab")]
    [InlineData("<color=nothing>a</color>", "<color=nothing>a</color>")]
    [InlineData("1 < 2 > 0 <> <size=-4></b><", "1 < 2 > 0 <> <size=-4></b><")]
    public void OnlyProperTagsAreTakenOut(string text, string shown) =>
        Assert.Equal(shown, Lay(text, Plain, Endless).Shaped.Characters.ToString());

    /// <summary>
    /// The high half before b and the low half after it each become U+FFFD, while the complete pair
    /// at the end stays one emoji.
    /// </summary>
    [Fact]
    public void LoneSurrogatesBecomeReplacementCharacters() =>
        Assert.Equal("a\uFFFDb\uFFFD😀", Lay("a\uD83Db\uDC00😀", Plain, Endless).Shaped.Characters.ToString());

    [Fact]
    public void NestedTagsGiveBackTheOuterStyle()
    {
        TextLayout layout = Lay("<color=#ff0000>a<color=#00FF00><size=40>b</size></color>c</color>d", Plain, Endless);

        // In the order a, b, c, d: c is red again after the inner tag has ended, and d, outside
        // the tags, has no colour of its own.
        Color32?[] colors = [new(255, 0, 0, 255), new(0, 255, 0, 255), new(255, 0, 0, 255), null];
        Assert.Equal(colors, layout.Shaped.Styles.ToArray().Select(style => style.Color));
        // The tallest text sets the height of the line, here the b of size 40 and not the plain
        // 20.
        Assert.Equal(40 * Plain.LineSpacing, layout.Size.Y);
    }

    [Fact]
    public void FiguresAreOfEqualWidthAndPairsAreKerned()
    {
        Assert.Equal(Width("1111"), Width("8080"), 0.01f);
        Assert.True(Width("AV") < Width("A") + Width("V") - 0.5f);
        // Equal width is for figures only: a hyphen stays clearly narrower.
        Assert.True(Width("-") < Width("0") - 2);
    }

    [Fact]
    public void EachCharacterComesFromAFontThatHasIt()
    {
        List<ShapedGlyph> glyphs = Lay("aЖế荒", Plain, Endless).Shaped.Glyphs;

        // Glyph 0 is what a font gives for a character that it lacks.
        Assert.DoesNotContain(glyphs, glyph => glyph.Id == 0);
        Assert.StartsWith("Inter", glyphs[0].Face.Family, StringComparison.Ordinal);
        Assert.StartsWith("Noto Sans SC", glyphs[^1].Face.Family, StringComparison.Ordinal);
    }

    /// <summary>
    /// Only the width decides here, though the box is just 5 high for text of size 20. Nine
    /// figures' width for ten figures gives a scale of 0.9. Shrinking stops at 0.85, and what still
    /// does not fit is cut with an ellipsis, which is not counted among the visible characters.
    /// </summary>
    [Theory]
    [InlineData(TextOverflow.Show, "00000", 10, 1f)]
    [InlineData(TextOverflow.Truncate, "00000", 5, 1f)]
    [InlineData(TextOverflow.Ellipsis, "000…", 3, 1f)]
    [InlineData(TextOverflow.Ellipsis, "0000000000", 10, 1f)]
    [InlineData(TextOverflow.Shrink, "000000000", 10, 0.9f)]
    [InlineData(TextOverflow.Shrink, "000…", 3, 0.85f)]
    public void TooLongATextIsCutOrShrunk(TextOverflow overflow, string asWideAs, int visible, float scale)
    {
        TextLayout layout = Lay("0000000000", Plain with { Overflow = overflow }, new Vector2(Width(asWideAs), 5));

        Assert.Equal(visible, layout.VisibleCharacters);
        Assert.Equal(scale, layout.Scale, 0.001f);
    }

    [Fact]
    public void CursorsAreFoundByPlace()
    {
        TextLayout layout = Lay("00\n0000", Plain with { Align = Alignment.TopRight }, new Vector2(200, 100));
        float figure = Width("0");

        Assert.Equal(200 - figure, layout.CursorX(1), 0.01f);
        // A point far to the right of the first line gives the end of that line, index 2, before
        // its line break.
        Assert.Equal(2, layout.CursorAt(new Vector2(500, 5)));
    }

    [Fact]
    public void NoMixOfCharactersThrows()
    {
        string[] parts =
        [
            "<b>", "</b>", "<", ">", "<icon=", "=\"", "\n", " ", "\uD83D", "\uDE00", "\u0301", "\u200D",
            "ก้", "שלום", "荒", "ffi", "\0", "\uFFFC",
        ];
        // The fixed seed makes a failure repeat.
        var random = new Random(3);
        // One layout serves all rounds, so that anything left over from an earlier text would show
        // up too.
        var layout = new TextLayout();
        for (int i = 0; i < 2000; i++)
        {
            string text = string.Concat(random.GetItems(parts, random.Next(12)));
            // Eight rounds in a row pair both wrap settings with overflow values 0 to 3: i = 5
            // gives no wrapping and value 2. The widths include zero and negative ones.
            layout.Build(text, Plain with { Wrap = i % 2 == 0, Overflow = (TextOverflow)(i / 2 % 4) },
                new Vector2(random.Next(-5, 60), 40));

            Assert.InRange(layout.CursorAt(new Vector2(layout.CursorX(random.Next(text.Length + 1)), 30)), 0, text.Length);
        }
    }

    /// <summary>The text with a stroke at each line break.</summary>
    private static string Lines(string text, string asWideAs, TextSettings settings)
    {
        TextLayout layout = Lay(text, settings with { Wrap = true }, Endless with { X = Width(asWideAs) });
        // The end of the text closes the last line. For "one two three" the starts 0 and 8 become
        // 0, 8, 13, which cut it into "one two " and "three".
        int[] starts = [.. layout.Lines.Select(line => line.FirstCharacter), text.Length];
        return string.Join('|', starts.Zip(starts[1..], (start, end) => text[start..end]));
    }

    private static TextLayout Lay(string text, TextSettings settings, Vector2 box) => new TextLayout().Build(text, settings, box);

    private static float Width(string text) => Lay(text, Plain, Endless).Size.X;
}
