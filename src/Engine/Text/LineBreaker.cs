namespace Vexmoor.Engine;

/// <summary>Finds where lines end: after spaces and hyphens, between East Asian characters, and inside a word only when it must.</summary>
internal static class LineBreaker
{
    /// <summary>A box that was sized to a text must hold it in spite of rounding.</summary>
    public const float Tolerance = 0.01f;

    /// <summary>The part of a line that a word alone on it must fill.</summary>
    private const float LonelyShare = 0.3f;

    private const string NeverFirst = "!%),.:;?]}…’”、。〉》」』】〕ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ！％），．：；？］｝～\u00A0";
    private const string NeverLast = "([{‘“〈《「『【〔（［｛\u00A0";

    /// <summary>The first character of the line after the one that begins at <paramref name="start"/>.</summary>
    public static int NextLine(ShapedText text, int start, float width)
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
                lastChance = MayBreak(characters[i - 1], characters[i]) ? i : lastChance;
            }

            if (lastCluster > start && !IsSpace(characters[i]) && text.Width(start, i + 1) > width + Tolerance)
            {
                return lastChance > start ? lastChance : lastCluster;
            }
        }

        return characters.Length;
    }

    /// <summary>
    /// The same line break, or one chance earlier when a single short word would stand alone on the paragraph's last line.
    /// </summary>
    public static int WithCompany(ShapedText text, int start, int next, float width)
    {
        int end = NextLine(text, next, width);
        bool isLast = end == text.Length || text.Characters[end - 1] == '\n';
        if (!isLast || text.Width(next, end) > width * LonelyShare || text.Characters[next..end].Trim().Contains(' '))
        {
            return next;
        }

        int earlier = next - 1;
        while (earlier > start && !(text.StartsCluster(earlier) && MayBreak(text.Characters[earlier - 1], text.Characters[earlier])))
        {
            earlier--;
        }

        return earlier > start && text.Width(earlier, end) <= width / 2 ? earlier : next;
    }

    public static bool IsSpace(char c) => c is ' ' or '\t' or '\r' or '\n' or '\u2009' or '\u200B' or '\u3000';

    private static bool MayBreak(char before, char after)
    {
        if (IsSpace(after) || IsSpace(before))
        {
            return !IsSpace(after);
        }

        // A number keeps its unit.
        if (NeverFirst.Contains(after) || NeverLast.Contains(before) || (char.IsAsciiDigit(before) && IsEastAsian(after)))
        {
            return false;
        }

        return IsEastAsian(before) || IsEastAsian(after) || (before is '-' or '–' or '—' && char.IsLetter(after));
    }

    private static bool IsEastAsian(char c) =>
        c is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
