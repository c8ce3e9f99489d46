namespace Vexmoor.ContentBuilder;

/// <summary>A recipe that cannot be built. <see cref="Word"/> is the text to look for in the file to find the place.</summary>
public sealed class RecipeException(string message, string word) : Exception(message)
{
    public string Word { get; } = word;

    /// <summary>The line in which a word first stands in quotes; 0 when it does not.</summary>
    public static int LineOf(string text, string word) =>
        text.IndexOf($"\"{word}\"", StringComparison.Ordinal) is >= 0 and var at ? text.AsSpan(0, at).Count('\n') + 1 : 0;

    public static RecipeException Unknown(string kind, string name, IEnumerable<string> known) =>
        new(Spelling.Unknown(kind, name, known), name);
}
