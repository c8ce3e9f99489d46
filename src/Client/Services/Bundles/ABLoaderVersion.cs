using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

/// <summary>The bundle table: one entry for each bundle of the manifest, by its exact name.</summary>
public sealed class ABLoaderVersion : Singleton<ABLoaderVersion>
{
    public Dictionary<string, ABLoadEntry> Entries { get; } = [];

    /// <summary>The downloaded copy if there is one, else the packaged one.</summary>
    public static string GetABPath(string abName) => ABPlatform.Locate(ABPlatform.GetAbMd5Name(abName));

    public override void Uninitialize() => Clear();

    /// <summary>Closes every bundle together with its assets, and starts again with zero counts.</summary>
    public void GenerateVersion(AssetBundleManifest manifest)
    {
        Clear();
        foreach ((string name, string[] dependencies) in manifest.Bundles)
        {
            AddEntry(name, dependencies);
        }
    }

    public void AddEntry(string abName, string[] dependencies) => Entries.Add(abName, new ABLoadEntry(abName, dependencies));

    /// <summary>Of a known bundle the count and the open file stay as they are.</summary>
    public void UpdateEntry(string abName, string[] dependencies)
    {
        if (TryGetValue(abName, out ABLoadEntry? entry))
        {
            (entry.ABPath, entry.ABDependNames) = (GetABPath(abName), [.. dependencies]);
        }
        else
        {
            AddEntry(abName, dependencies);
        }
    }

    public bool TryGetValue(string abName, [NotNullWhen(true)] out ABLoadEntry? entry) => Entries.TryGetValue(abName, out entry);

    private void Clear()
    {
        foreach (ABLoadEntry entry in Entries.Values)
        {
            entry.Close(destroyLoaded: true);
        }

        Entries.Clear();
    }
}
