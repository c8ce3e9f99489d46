using System.Globalization;

namespace Vexmoor.Engine;

/// <summary>A string with a caret and a selection. It never parts a surrogate pair, or a letter from its marks.</summary>
internal sealed class TextEditor
{
    public string Value { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selection => Value[Start..End];

    public static string Cut(string text, int length) => text.Length <= length
        ? text
        : text[..StringInfo.ParseCombiningCharacters(text).LastOrDefault(start => start <= length)];

    /// <summary>The caret keeps its distance from the end while the text behind it stays the same, else from the beginning.</summary>
    public void Set(string value)
    {
        string behind = Value[Caret..];
        int caret = value.EndsWith(behind, StringComparison.Ordinal) ? value.Length - behind.Length : Caret;
        Value = value;
        MoveTo(Cut(value, caret).Length, selects: false);
    }

    public void MoveTo(int position, bool selects)
    {
        Caret = Math.Clamp(position, 0, Value.Length);
        Anchor = selects ? Anchor : Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Value.Length);

    public void Step(int direction, bool byWord, bool selects) =>
        MoveTo(Start < End && !selects ? (direction < 0 ? Start : End) : Neighbour(direction, byWord), selects);

    /// <summary>Puts a text in place of the selection, as far as a limit of UTF-16 units allows; 0 is no limit.</summary>
    public void Insert(string text, int limit)
    {
        text = limit > 0 ? Cut(text, limit - Value.Length + End - Start) : text;
        int start = Start;
        Value = string.Concat(Value.AsSpan(0, start), text, Value.AsSpan(End));
        MoveTo(start + text.Length, selects: false);
    }

    public void Delete(int direction, bool byWord)
    {
        if (Start == End)
        {
            MoveTo(Neighbour(direction, byWord), selects: true);
        }

        Insert("", 0);
    }

    private int Neighbour(int direction, bool byWord)
    {
        IEnumerable<int> stops = StringInfo.ParseCombiningCharacters(Value)
            .Where(i => !byWord || i == 0 || (char.IsWhiteSpace(Value[i - 1]) && !char.IsWhiteSpace(Value[i])));
        return direction < 0 ? stops.LastOrDefault(i => i < Caret) : stops.FirstOrDefault(i => i > Caret, Value.Length);
    }
}
