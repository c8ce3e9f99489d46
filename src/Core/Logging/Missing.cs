namespace Vexmoor.Core;

/// <summary>Reports names that were asked for and not found, each once. The caller goes on with its fallback.</summary>
public static class Missing
{
    /// <summary>Names may come from a server, so the memory of them is bounded.</summary>
    private const int MaxRemembered = 1000;

    /// <summary>Raised with the line that was logged.</summary>
    public static event Action<string>? Reported;

    [field: ThreadStatic]
    private static HashSet<(string Kind, string Name)> Known => field ??= [];

    /// <summary>An empty name means "none" and is not reported.</summary>
    public static void Report(string kind, string? name)
    {
        if (string.IsNullOrEmpty(name) || Known.Count >= MaxRemembered || !Known.Add((kind, name)))
        {
            return;
        }

        string line = $"Missing {kind}: '{name}'.";
        Log.Warning(line);
        Reported?.Invoke(line);
    }

    /// <summary>Lets every name be reported again.</summary>
    public static void Forget() => Known.Clear();
}
