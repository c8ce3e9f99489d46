namespace Vexmoor.ContentBuilder;

/// <summary>A recipe that cannot be built. <see cref="Word"/> is the text to look for in the file to find the place.</summary>
public sealed class RecipeException(string message, string word) : Exception(message)
{
    public string Word { get; } = word;

    /// <summary>The line in which a word first stands in quotes, if possible behind another one; 0 when there is none.</summary>
    public static int LineOf(string text, string word, string? behind = null)
    {
        int At(string sought, int from) => text.IndexOf($"\"{sought}\"", from, StringComparison.Ordinal);
        int at = At(word, behind == null ? 0 : Math.Max(0, At(behind, 0)));
        at = at < 0 ? At(word, 0) : at;
        return at < 0 ? 0 : text.AsSpan(0, at).Count('\n') + 1;
    }

    public static RecipeException Unknown(string kind, string name, IEnumerable<string> known) =>
        new(Spelling.Unknown(kind, name, known), name);
}
