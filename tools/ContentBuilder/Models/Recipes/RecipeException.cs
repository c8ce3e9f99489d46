namespace Vexmoor.ContentBuilder;

/// <summary>A recipe that cannot be built. <see cref="Word"/> is the text to look for in the file to find the place.</summary>
public sealed class RecipeException(string message, string word) : Exception(message)
{
    public string Word { get; } = word;

    public static RecipeException Unknown(string kind, string name, IEnumerable<string> known) =>
        new(Spelling.Unknown(kind, name, known), name);
}
