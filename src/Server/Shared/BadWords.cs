namespace Vexmoor.Server;

/// <summary>The words that the game refuses in names and chat lines, from the game's own list.</summary>
public sealed class BadWords(ServerOptions options)
{
    private readonly WordList _words = Read(Path.Combine(options.ContentFolder, "Config/restxt/badword.bin"));

    /// <summary>Also finds a word that is spread out with white space.</summary>
    public bool AreIn(string text) => _words.FindFirst(string.Concat(text.Where(unit => !char.IsWhiteSpace(unit)))) != null;

    private static WordList Read(string path) => File.Exists(path)
        ? new WordList(File.ReadAllText(path))
        : throw new StartException($"{path} is missing. Build or install the game again.");
}
