namespace Vexmoor.Engine;

/// <summary>Finds where lines end: after spaces and hyphens, between East Asian characters, and inside a word only when it must.</summary>
internal static class LineBreaker
{
    /// <summary>A box that was sized to a text must hold it in spite of rounding.</summary>
    public const float Tolerance = 0.01f;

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

    public static bool IsSpace(char c) => c is ' ' or '\t' or '\r' or '\n' or '\u2009' or '\u200B' or '\u3000';

    private static bool MayBreak(char before, char after)
    {
        if (IsSpace(after) || IsSpace(before))
        {
            return !IsSpace(after);
        }

        if (NeverFirst.Contains(after) || NeverLast.Contains(before))
        {
            return false;
        }

        return IsEastAsian(before) || IsEastAsian(after) || (before is '-' or '–' or '—' && char.IsLetter(after));
    }

    private static bool IsEastAsian(char c) =>
        c is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
