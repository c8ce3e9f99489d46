namespace Vexmoor.Client;

/// <summary>Makes up player names from the language's file: a line of whole names, then four lines of parts.</summary>
public static class RandomRoleName
{
    private const int LineCount = 5;

    private static string? _language;
    private static string[][]? _lines;

    public static void InitRandomName()
    {
        _language = Localization.Instance.CurrentLanguage;
        string[] lines = ResUtility.ReadAssetText($"Config/restxt/RandomName_{_language}.bin").ReplaceLineEndings("\n").Split('\n');
        if (lines.Length >= LineCount)
        {
            _lines = Array.ConvertAll(lines, line => line.Split(' '));
        }
    }

    /// <summary>Empty when the language has no names.</summary>
    public static string GetOneRandomName()
    {
        if (_lines == null || _language != Localization.Instance.CurrentLanguage)
        {
            InitRandomName();
        }

        int[] pattern = EngineRandom.Range(0, 100) switch
        {
            <= 25 => [0],
            <= 50 => [1, 2, 3, 4],
            <= 75 => [1, 2, 3],
            _ => [1, 3],
        };
        return _lines is { } lines ? string.Concat(pattern.Select(line => Pick(lines[line]))) : "";
    }

    public static string[] GetMutliRandomNames(int count)
    {
        string[] names = [.. Enumerable.Range(0, Math.Max(count, 1)).Select(_ => GetOneRandomName())];
        ClearRandomName();
        return names;
    }

    public static void ClearRandomName()
    {
        _language = null;
        _lines = null;
    }

    // A line's last entry is a filler.
    private static string Pick(string[] entries) => entries[EngineRandom.Range(0, entries.Length - 1)];
}
