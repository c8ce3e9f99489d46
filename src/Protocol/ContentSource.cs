namespace Vexmoor.Protocol;

/// <summary>
/// Notes the code that content was built for: templates name its classes and methods, and figures are stored as it reads them. A game of
/// other code may show nothing of such content, so an update is only for the release whose list of files has the same line.
/// </summary>
public static class ContentSource
{
    /// <summary>Below the content folder.</summary>
    public const string FileName = "Config/source.txt";

    /// <summary>Whether both lists of files, "path|digest|size", are of content for the same code.</summary>
    public static bool AreSame(IEnumerable<string> list, IEnumerable<string> other) => LineOf(list) is { } line && line == LineOf(other);

    private static string? LineOf(IEnumerable<string> list) => list.FirstOrDefault(line => line.StartsWith(FileName, StringComparison.Ordinal));
}
