using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>A resource key with the built asset that it stands for. <c>Parameters</c> are XML attributes for a template.</summary>
public sealed record NamedAsset(string Key, string Source, Type Kind, string Parameters, string File, int Line)
{
    /// <summary>Its name in its bundle. Pictures are asked for by name alone, which may hold slashes.</summary>
    public string AssetName => Kind == typeof(Sprite) ? Key[(Key.IndexOf(':') + 1)..] : EngineResABPath.Of(Key).AssetName;

    /// <summary>What the game asks for.</summary>
    public string AskedFor => Kind == typeof(Sprite) ? AssetName : Key;
}

/// <summary>A line of a list of names: a key, and the asset that it gives.</summary>
public sealed record NameEntry(string Key, string Source, string Parameters, string File, int Line);

/// <summary>
/// Reads the lists of content/names, whose form content/README.md describes, and the names that follow from the battle records.
/// </summary>
public static class NameList
{
    public const string Folder = "names", PiecesFile = ".names/pictures of pieces.json";
    public const string Sounds = "Sound/", Atlases = "UI/Atlas/", Icons = "UI/Icons/", Backgrounds = "UI/FullBG/";

    /// <summary>The entries whose keys are wanted. A key that is written out comes before one that a "*" makes, and hides it.</summary>
    public static List<NamedAsset> Read(BuildContext context, Predicate<string> isWanted)
    {
        var byKey = new OrderedDictionary<string, NamedAsset>(StringComparer.OrdinalIgnoreCase);
        foreach (NameEntry entry in Entries(context).Where(entry => isWanted(entry.Key)).OrderBy(entry => entry.Key.Contains('*')))
        {
            foreach (NamedAsset asset in Resolve(context, entry))
            {
                if (!byKey.TryAdd(asset.AskedFor, asset) && !entry.Key.Contains('*'))
                {
                    context.Error(entry.File, entry.Line,
                        $"The key '{asset.AskedFor}' is already in {byKey[asset.AskedFor].File}({byKey[asset.AskedFor].Line}). Remove one.");
                }
            }
        }

        return [.. byKey.Values];
    }

    public static bool IsIn(string key, string folder) => key.StartsWith(folder, StringComparison.OrdinalIgnoreCase);

    /// <summary>What a key may stand for follows from its folder.</summary>
    public static Type[] KindsOf(string key) => IsIn(key, Sounds) ? [typeof(AudioClip)]
        : IsIn(key, Atlases) || IsIn(key, Icons) ? [typeof(Sprite)]
        : IsIn(key, Backgrounds) ? [typeof(Texture2D)]
        : [typeof(Template), typeof(Model), typeof(Place)];

    private static IEnumerable<NameEntry> Entries(BuildContext context)
    {
        string pieces = Path.Combine(context.OutputFolder, PiecesFile);
        foreach (NameEntry entry in File.Exists(pieces) ? JsonSerializer.Deserialize<NameEntry[]>(File.ReadAllBytes(pieces))! : [])
        {
            yield return entry;
        }

        foreach (string file in context.Files(Folder, "*.txt"))
        {
            foreach ((int index, string line) in context.ReadText(file).Split('\n', StringSplitOptions.TrimEntries).Index())
            {
                if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal))
                {
                    continue;
                }

                if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [[not ':', ..] key, { Length: > 0 } value]
                    && !key.Contains(".ab"))
                {
                    yield return new NameEntry(key, value.Split(' ', 2)[0], value.Split(' ', 2).ElementAtOrDefault(1) ?? "", file, index + 1);
                }
                else
                {
                    context.Error(file, index + 1, "Write 'key = asset'. A key neither begins with ':' nor holds '.ab'.");
                }
            }
        }
    }

    private static List<NamedAsset> Resolve(BuildContext context, NameEntry entry)
    {
        (string Name, Type Kind)[] known = [.. KindsOf(entry.Key).SelectMany(kind => Assets.Names(kind).Select(name => (name, kind)))];
        List<NamedAsset> found = [];
        foreach ((string name, Type kind) in known)
        {
            if (Match(entry.Source, name) is { } star)
            {
                found.Add(new NamedAsset(entry.Key.Replace("*", star), name, kind, entry.Parameters.Replace("*", star), entry.File,
                    entry.Line));
            }
        }

        if (found is [])
        {
            context.Error(entry.File, entry.Line, Spelling.Unknown("asset", entry.Source, known.Select(asset => asset.Name)));
        }

        return found;
    }

    /// <summary>What the pattern's "*" stands for in the name, never with a slash in it; none when the name does not fit.</summary>
    private static string? Match(string pattern, string name)
    {
        if (pattern.Split('*') is not [var start, var end])
        {
            return name == pattern ? "" : null;
        }

        bool fits = name.Length > start.Length + end.Length && name.StartsWith(start, StringComparison.Ordinal)
            && name.EndsWith(end, StringComparison.Ordinal);
        return fits && name[start.Length..^end.Length] is var star && !star.Contains('/') ? star : null;
    }
}
