using System.Globalization;

namespace Vexmoor.Engine;

/// <summary>How one character looks. The icon is a range of the source text, empty where there is none.</summary>
internal record struct CharacterStyle(float Size, FontWeight Weight, bool Italic)
{
    public Color32? Color { get; set; }

    public bool Underline { get; set; }

    public bool Strike { get; set; }

    public Range Icon { get; set; }
}

/// <summary>
/// Takes the tags out of a text: b, i, u, s, color=#rrggbb or a theme colour, size=n, icon=name, which has no end tag, and a href=x,
/// of which only the label is shown. Whatever is not such a tag stays in the text as it is.
/// </summary>
internal sealed class RichText
{
    /// <summary>Stands in the characters where an icon is drawn.</summary>
    public const char IconCharacter = '\uFFFC';

    private const int LongestTag = 300;

    private readonly List<(Tag Tag, CharacterStyle Before)> _open = [];
    private CharacterStyle _style;

    private enum Tag
    {
        None,
        Bold,
        Italic,
        Underline,
        Strike,
        Color,
        Size,
        Link,
        Icon,
    }

    public List<char> Characters { get; } = [];

    public List<CharacterStyle> Styles { get; } = [];

    /// <summary>For each character its index in the source text.</summary>
    public List<int> Sources { get; } = [];

    public void Reserve(int characters)
    {
        Characters.EnsureCapacity(characters);
        Styles.EnsureCapacity(characters);
        Sources.EnsureCapacity(characters);
        _open.EnsureCapacity(1);
    }

    public void Parse(string text, in TextSettings settings)
    {
        Characters.Clear();
        Styles.Clear();
        Sources.Clear();
        _open.Clear();
        _style = new CharacterStyle(settings.Size, settings.Weight, settings.Italic);
        for (int i = 0; i < text.Length; i++)
        {
            int length = settings.RichText && text[i] == '<' ? text.AsSpan(i, Math.Min(LongestTag, text.Length - i)).IndexOf('>') : -1;
            if (length > 1 && TryTag(text, i + 1, i + length))
            {
                i += length;
                continue;
            }

            Add(IsLoneSurrogate(text, i) ? '\uFFFD' : text[i], _style, i);
        }
    }

    private static bool IsLoneSurrogate(string text, int i) =>
        char.IsSurrogate(text[i]) && !char.IsSurrogatePair(text, i) && !(i > 0 && char.IsSurrogatePair(text, i - 1));

    private static Tag TagNamed(ReadOnlySpan<char> name) => name switch
    {
        "b" => Tag.Bold,
        "i" => Tag.Italic,
        "u" => Tag.Underline,
        "s" => Tag.Strike,
        "color" => Tag.Color,
        "size" => Tag.Size,
        "a" or "a href" => Tag.Link,
        "icon" => Tag.Icon,
        _ => Tag.None,
    };

    private void Add(char character, in CharacterStyle style, int source)
    {
        Characters.Add(character);
        Styles.Add(style);
        Sources.Add(source);
    }

    private bool TryTag(string text, int start, int end)
    {
        if (text[start] == '/')
        {
            return TryClose(TagNamed(text.AsSpan((start + 1)..end)));
        }

        int equals = text.IndexOf('=', start, end - start);
        Tag tag = TagNamed(text.AsSpan(start..(equals < 0 ? end : equals)));
        Range value = equals < 0
            ? default
            : end - equals > 2 && text[equals + 1] is '"' or '\'' ? (equals + 2)..(end - 1) : (equals + 1)..end;
        ReadOnlySpan<char> word = text.AsSpan(value);
        CharacterStyle before = _style;
        switch (tag)
        {
            case Tag.Bold:
                _style.Weight = FontWeight.Bold;
                break;
            case Tag.Italic:
                _style.Italic = true;
                break;
            case Tag.Underline:
                _style.Underline = true;
                break;
            case Tag.Strike:
                _style.Strike = true;
                break;
            case Tag.Color when Theme.TryParseColor(word, out Color color):
                _style.Color = color;
                break;
            case Tag.Size when float.TryParse(word, CultureInfo.InvariantCulture, out float size) && size is >= 1 and <= 500:
                _style.Size = size;
                break;
            case Tag.Link when !word.IsEmpty:
                break;
            case Tag.Icon when !word.IsEmpty:
                Add(IconCharacter, _style with { Icon = value }, start - 1);
                return true;
            default:
                return false;
        }

        _open.Add((tag, before));
        return true;
    }

    /// <summary>An end tag also ends the tags that were opened inside and left open.</summary>
    private bool TryClose(Tag tag)
    {
        for (int i = _open.Count - 1; i >= 0; i--)
        {
            if (_open[i].Tag == tag)
            {
                _style = _open[i].Before;
                _open.RemoveRange(i, _open.Count - i);
                return true;
            }
        }

        return false;
    }
}
