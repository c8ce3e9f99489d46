using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>One "key=text" line of a source. The text is as it is written, with "\n" for a line break.</summary>
public sealed record TextEntry(string Key, string Text, string File, int Line);

/// <summary>Reads and checks the sources of a language.</summary>
public static partial class TextFile
{
    /// <summary>Empty lines and those that begin with "//" are passed over; what the game would misread is reported.</summary>
    public static IEnumerable<TextEntry> Parse(BuildContext context, string file, string content)
    {
        foreach ((int index, string line) in content.ReplaceLineEndings("\n").Split('\n').Index())
        {
            if (string.IsNullOrWhiteSpace(line) || line.StartsWith("//", StringComparison.Ordinal))
            {
                continue;
            }

            if (line.Split('=', 2) is not [{ Length: > 0 } key, { Length: > 0 } text] || key.Any(char.IsWhiteSpace) || text[0] == '=')
            {
                context.Error(file, index + 1, "Write key=text: a key without spaces, one '=', and a text that is not empty.");
            }
            else if (text.Trim(' ', '\t') != text)
            {
                context.Error(file, index + 1, $"The text of '{key}' would lose the space at its end or start. Use a no-break space.");
            }
            else
            {
                yield return new TextEntry(key, text, file, index + 1);
            }
        }
    }

    /// <summary>The numbers of a text's placeholders, each once and in rising order.</summary>
    public static string PlaceholdersOf(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(match => $"{{{match.Groups[1].Value}}}").Distinct()
            .Order(StringComparer.Ordinal));

    [GeneratedRegex(@"\{(\d+)[^{}]*\}")]
    private static partial Regex Placeholder();
}
