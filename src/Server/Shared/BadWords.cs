namespace Vexmoor.Server;

/// <summary>The game's own list of forbidden words. They are found as they are written, also when spread out with white space.</summary>
public sealed class BadWords(ServerOptions options)
{
    private readonly string[] _words = File.ReadAllText(Path.Combine(options.ContentFolder, "Config", "restxt", "badword.bin"))
        .Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    public bool AreIn(string text) => Array.Exists(_words, string.Concat(text.Where(unit => !char.IsWhiteSpace(unit))).Contains);
}
