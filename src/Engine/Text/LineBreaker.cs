namespace Vexmoor.Engine;

/// <summary>
/// Finds where lines end: after spaces and hyphens, between East Asian characters, and inside a word only when it must. A number keeps
/// its unit.
/// </summary>
internal static class LineBreaker
{
    /// <summary>A box that was sized to a text must hold it in spite of rounding.</summary>
    public const float Tolerance = 0.01f;

    /// <summary>A last word that fills less than this part of the line before does not stand alone.</summary>
    private const float LonelyShare = 0.3f;

    private const string NeverFirst = "!%),.:;?]}…’”、。〉》」』】〕ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ！％），．：；？］｝～\u00A0";
    private const string NeverLast = "([{‘“〈《「『【〔（［｛第\u00A0";

    /// <summary>The first character of the line after the one that begins at <paramref name="start"/>.</summary>
    /// <param name="keepsUnits">Not while a text is being typed, where "4 s" may become "4 sheep".</param>
    public static int NextLine(ShapedText text, int start, float width, bool keepsUnits = true)
    {
        ReadOnlySpan<char> characters = text.Characters;
        int lastChance = start;
        int lastCluster = start;
        for (int i = start; i < characters.Length; i++)
        {
            if (characters[i] == '\n')
            {
                return i + 1;
            }

            if (i > start && text.StartsCluster(i))
            {
                lastCluster = i;
                lastChance = MayBreak(characters, i, keepsUnits) ? i : lastChance;
            }

            if (lastCluster > start && !IsSpace(characters[i]) && text.Width(start, i + 1) > width + Tolerance)
            {
                return lastChance > start ? lastChance : lastCluster;
            }
        }

        return characters.Length;
    }

    /// <summary>
    /// As <see cref="NextLine"/>, but when a short word would stand alone on the paragraph's last line, the word before joins it. There are
    /// as many lines as without, and a box as wide as the widest of them breaks the text alike.
    /// </summary>
    public static int NextLineInCompany(ShapedText text, int start, float width)
    {
        int next = NextLine(text, start, width);
        if (next == text.Length || text.Characters[next - 1] == '\n')
        {
            return next;
        }

        int end = NextLine(text, next, width);
        bool isLast = end == text.Length || text.Characters[end - 1] == '\n';
        if (!isLast || LastChance(text, next, end) > next || text.Width(next, end) > text.Width(start, next) * LonelyShare)
        {
            return next;
        }

        int earlier = LastChance(text, start, next);
        return text.Width(start, earlier) > text.Width(earlier, end) ? earlier : next;
    }

    public static bool IsSpace(char c) => c is ' ' or '\t' or '\r' or '\n' or '\u2009' or '\u200B' or '\u3000';

    /// <summary>The last place inside a line where it could be broken; its start if there is none.</summary>
    private static int LastChance(ShapedText text, int start, int end)
    {
        int i = end - 1;
        while (i > start && !(text.StartsCluster(i) && MayBreak(text.Characters, i, keepsUnits: true)))
        {
            i--;
        }

        return i;
    }

    private static bool MayBreak(ReadOnlySpan<char> characters, int i, bool keepsUnits)
    {
        (char before, char after) = (characters[i - 1], characters[i]);
        if (IsSpace(after) || IsSpace(before))
        {
            return !IsSpace(after) && !(keepsUnits && i > 1 && char.IsAsciiDigit(characters[i - 2]) && StartsWithUnit(characters[i..]));
        }

        if (NeverFirst.Contains(after) || NeverLast.Contains(before) || (char.IsAsciiDigit(before) && IsEastAsian(after)))
        {
            return false;
        }

        return IsEastAsian(before) || IsEastAsian(after) || (before is '-' or '–' or '—' && char.IsLetter(after));
    }

    private static bool StartsWithUnit(ReadOnlySpan<char> characters)
    {
        int length = characters.IndexOfAnyExceptInRange('A', 'z');
        return characters[..(length < 0 ? characters.Length : length)] is "s" or "ms" or "min" or "h" or "d" or "MB";
    }

    private static bool IsEastAsian(char c) =>
        c is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
