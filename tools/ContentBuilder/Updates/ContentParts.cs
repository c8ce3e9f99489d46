using System.Globalization;

namespace Vexmoor.ContentBuilder;

/// <summary>What a built content folder consists of. Each part has a line that differs when the part does, and begins with its name.</summary>
internal sealed class ContentParts(string folder)
{
    /// <summary>What the game reads before any update can reach it.</summary>
    private static readonly string[] ReadFirst = ["fonts", InitState.Folder, DesktopHost.FileName, "tokens.json"];

    /// <summary>The files that an update may replace, as their list has them.</summary>
    public string[] Files { get; } = File.ReadAllLines(Path.Combine(folder, ResUtility.FilesName));

    public Dictionary<string, BundleItem> Assets { get; } =
        Directory.GetFiles(Path.Combine(folder, Engine.Assets.ResourcesFolder), "*.bundle")
            .Where(file => Path.GetFileName(file) != Engine.Assets.SamplesBundle)
            .Order(StringComparer.Ordinal)
            .SelectMany(BundleFormat.Read)
            .ToDictionary(item => $"{NameOf(item)}|{Utility.GetMd5(item.Bytes)}");

    public string[] OnlyInReleases { get; } =
    [
        .. ReadFirst.Select(path => Path.Combine(folder, path))
            .SelectMany(path => Directory.Exists(path) ? Directory.GetFiles(path, "*", SearchOption.AllDirectories) : [path])
            .Where(File.Exists)
            .Order(StringComparer.Ordinal)
            .Select(file => $"{Path.GetRelativePath(folder, file).Replace('\\', '/')}|{Utility.GetMd5(File.ReadAllBytes(file))}"),
    ];

    public IEnumerable<string> All => [.. Files, .. Assets.Keys, .. OnlyInReleases];

    public static string NameOf(BundleItem asset) => $"{asset.Name}:{asset.Kind}";

    public static string NameOf(string part) => part.Split('|')[0];

    /// <summary>Of one of the <see cref="Files"/>, in bytes.</summary>
    public static long SizeOf(string file) => long.Parse(file.Split('|')[2], CultureInfo.InvariantCulture);
}
