namespace Vexmoor.Server;

/// <summary>The words that the game refuses in names and chat lines, from the game's own list.</summary>
public sealed class BadWords(ServerOptions options)
{
    private readonly WordList _words = new(File.ReadAllText(Path.Combine(options.ContentFolder, "Config/restxt/badword.bin")));

    /// <summary>Also finds a word that is spread out with white space.</summary>
    public bool AreIn(string text) => _words.FindFirst(string.Concat(text.Where(unit => !char.IsWhiteSpace(unit)))) != null;
}
