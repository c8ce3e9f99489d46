/*
 * Sorts the changed files and assets of an update into groups and prints one line of names for
 * each. Write turns both into pairs of group and name: files are grouped by path, assets by kind.
 * Bundle files get their readable names from the manifest, and Mark compares with the last release
 * to tell new parts from changed ones.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>Tells what an update brings, in the words of the sources.</summary>
internal sealed class UpdateReport(string contentFolder, KeptRelease release)
{
    private const int MostNames = 12;

    /// <summary>
    /// Names without digests, so a changed part is still known and only one that the release lacked
    /// counts as new.
    /// </summary>
    private readonly HashSet<string> _known = [.. release.Parts.Select(ContentParts.NameOf)];

    public void Write(IEnumerable<string> files, IEnumerable<BundleItem> assets, TextWriter report)
    {
        Dictionary<string, string> bundles = BundleNames();
        IEnumerable<(string Group, string Name)> changes = files
            .Select(ContentParts.NameOf)
            .Where(path => !IsDirectory(path))
            .Select(path => (GroupOf(path), (bundles.GetValueOrDefault(path) ?? Path.GetFileNameWithoutExtension(path)) + Mark(path)))
            .Concat(assets.Select(asset => (GroupOf(asset), asset.Name + Mark(ContentParts.NameOf(asset)))));
        foreach (IGrouping<string, string> group in changes.GroupBy(change => change.Group, change => change.Name)
            .OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            // False sorts before true, so names that end in " (new)" lead and are the last to be
            // cut: of 15 names, 12 are shown, followed by " and 3 more".
            string[] names = [.. group.Distinct().OrderBy(name => !name.EndsWith(')')).ThenBy(name => name, StringComparer.Ordinal)];
            string more = names.Length > MostNames ? $" and {names.Length - MostNames} more" : "";
            report.WriteLine($"  {group.Key}: {string.Join(", ", names.Take(MostNames))}{more}");
        }
    }

    /// <summary>
    /// The first match wins, so the general case for Config has to stay below the three special
    /// folders.
    /// </summary>
    private static string GroupOf(string path) => path.Split('/') switch
    {
        ["Config", "resbin", ..] => "tables",
        ["Config", "global", ..] => "battle records",
        ["Config", "Localization", ..] => "texts",
        ["Config", ..] => "settings",
        _ => "bundles",
    };

    private static string GroupOf(BundleItem asset) => asset.Kind switch
    {
        nameof(Model) or "MotionSet" => "figures",
        nameof(Texture2D) or nameof(Sprite) => "pictures",
        nameof(AudioClip) => "sounds",
        nameof(Template) => "templates",
        nameof(ParticleEffect) => "effects",
        _ => "others",
    };

    /// <summary>Two lists of the bundle folder follow from its other files.</summary>
    private static bool IsDirectory(string path) => path == ABPlatform.GetBaseRelativePath() + ABPlatform.ManifestName
        || path == ABPlatform.GetBaseRelativePath() + ABPlatform.GetAbMd5Name(UIAtlasManager.ConfigBundle);

    private string Mark(string part) => _known.Contains(part) ? "" : " (new)";

    /// <summary>The files of the bundle folder are named by digests.</summary>
    private Dictionary<string, string> BundleNames()
    {
        // The manifest knows bundles by name. Digesting each name again gives the path that the
        // file list uses, so the table leads from that path back to the name.
        string folder = ABPlatform.GetBaseRelativePath();
        ContentTypes.Add(typeof(AssetBundleManifest).Assembly);
        return Bundle.Open(Path.Combine(contentFolder, folder + ABPlatform.ManifestName))!
            .Load<AssetBundleManifest>(AssetBundleManifest.AssetName)!.Bundles.Keys
            .ToDictionary(name => folder + ABPlatform.GetAbMd5Name(name), Path.GetFileNameWithoutExtension)!;
    }
}
