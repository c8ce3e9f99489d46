namespace Vexmoor.Client;

/// <summary>Where bundles lie and what their files are called. Towards bundles and content servers every machine is "Android".</summary>
public static class ABPlatform
{
    public const string PlatformName = "Android";

    /// <summary>The manifest is named like its folder, and not by a digest.</summary>
    public const string ManifestName = PlatformName + "_Assetbundles";

    private static readonly Dictionary<string, string> AbNameMd5Dict = [];

    /// <summary>Where an update keeps the built-in assets that it has changed or added.</summary>
    public static string ChangesPath => GetBaseRelativePath() + Assets.ChangesBundle;

    public static string GetBaseRelativePath() => $"Assetbundles/{ManifestName}/";

    /// <summary>The digest of the name's lower-cased stem, followed by its suffix.</summary>
    public static string GetAbMd5Name(string abName)
    {
        if (AbNameMd5Dict.TryGetValue(abName, out string? known))
        {
            return known;
        }

        int dot = abName.LastIndexOf('.');
        return AbNameMd5Dict[abName] = dot < 0
            ? ABTool.GetMD5String(abName)
            : ABTool.GetMD5String(abName[..dot].ToLowerInvariant()) + abName[dot..];
    }

    public static string GetAssetbundleManifestFile() => Locate(ManifestName);

    /// <summary>The path of a file of the bundle folder: the downloaded copy if there is one, else the packaged one.</summary>
    internal static string Locate(string fileName) => ResUtility.DownloadedCopy(GetBaseRelativePath() + fileName) ?? Packaged(fileName);

    /// <summary>Of a path that <see cref="Locate"/> gave.</summary>
    internal static bool IsDownloaded(string path) => path != Packaged(Path.GetFileName(path));

    /// <summary>Sets a damaged download aside, and gives the path of the packaged file that takes its place.</summary>
    internal static string Replace(string downloaded)
    {
        ResUtility.SetAside(downloaded);
        return Packaged(Path.GetFileName(downloaded));
    }

    private static string Packaged(string fileName) => ResUtility.AbAppContentPath() + GetBaseRelativePath() + fileName;
}
