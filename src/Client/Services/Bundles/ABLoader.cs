using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// Loads from bundles, at once or in the background. A load counts one use of its bundle and of all that this needs;
/// a bundle without uses stays open until <see cref="UnloadUnusedAssets"/> sweeps.
/// </summary>
public sealed class ABLoader : Singleton<ABLoader>
{
    private int _runningRequests;

    /// <summary>While a sweep closes bundles, new loads in the background wait.</summary>
    public bool IsUnloadingUnusedAssets { get; private set; }

    private static Dictionary<string, ABLoadEntry> Table => ABLoaderVersion.Instance.Entries;

    public override void Initialize()
    {
        ABCoroutineManager.CreateInstance();
        ABLoaderVersion.CreateInstance();
    }

    public override void Uninitialize()
    {
        ABCoroutineManager.DestroyInstance();
        ABLoaderVersion.DestroyInstance();
    }

    /// <summary>Reads the manifest anew. Every bundle is closed together with its assets, so nothing may still show them.</summary>
    public void Reload()
    {
        string path = ABPlatform.GetAssetbundleManifestFile();
        AssetBundleManifest? manifest = ReadManifest(path);
        if (manifest == null && ABPlatform.IsDownloaded(path))
        {
            manifest = ReadManifest(path = ABPlatform.Replace(path));
        }

        if (manifest != null)
        {
            ABLoaderVersion.Instance.GenerateVersion(manifest);
        }
        else
        {
            Log.Error("Cannot find manifest url: " + path);
        }
    }

    public ABLoaderRequest LoadAssetSync(string resName, string assetName, bool isLoadAllAssets = false, Type? assetType = null) =>
        LoadAssetSync(CreateLoadAssetRequest(resName, assetName, isLoadAllAssets, assetType));

    public ABLoaderRequest LoadAssetSync(ABLoaderRequest request)
    {
        if (TakeUse(request) is not { } entries)
        {
            return request;
        }

        foreach (ABLoadEntry entry in entries)
        {
            entry.Open();
        }

        if (entries[^1].CacheAsset is { } bundle)
        {
            request.Read(bundle);
        }

        return request;
    }

    public ABLoaderRequest LoadSceneSync(string resName, SceneMode mode) => LoadAssetSync(new ABLoaderRequest(resName, mode));

    public ABLoaderRequest CreateLoadAssetRequest(
        string resName, string assetName, bool isLoadAllAssets = false, Type? assetType = null,
        Action<ABLoaderRequest>? completed = null) =>
        new(resName, assetName, isLoadAllAssets, assetType) { LoadCompleted = completed };

    public ABLoaderRequest StartRequest(ABLoaderRequest request) => request.Start(LoadInBackground(request));

    public ABLoaderRequest LoadAssetAsync(
        string resName, string assetName, bool isLoadAllAssets = false, Type? assetType = null,
        Action<ABLoaderRequest>? completed = null) =>
        StartRequest(CreateLoadAssetRequest(resName, assetName, isLoadAllAssets, assetType, completed));

    public ABLoaderRequest LoadSceneAsync(
        string resName, SceneMode mode, Action<ABLoaderRequest>? completed = null, bool allowActivation = true) =>
        StartRequest(new ABLoaderRequest(resName, mode) { LoadCompleted = completed, IsSceneActive = allowActivation });

    /// <summary>
    /// A stopped request never calls back. With <paramref name="decRef"/> it gives back the use that it took, if it took one.
    /// </summary>
    public void StopRequest(ABLoaderRequest? request, bool decRef)
    {
        if (request == null)
        {
            return;
        }

        request.LoadCompleted = null;
        request.Stop();
        if (!decRef || !request.HasCounted || !Table.TryGetValue(request.Path, out ABLoadEntry? entry))
        {
            return;
        }

        request.HasCounted = false;
        foreach (ABLoadEntry member in GetABEntryAllDependencies(entry))
        {
            member.RefCount--;
        }
    }

    /// <summary>Gives back one use.</summary>
    public void UnloadAsset(string resName)
    {
        if (Table.TryGetValue(ABTool.Normalize(resName), out ABLoadEntry? entry))
        {
            CalcRefCount(entry.ABName, -1);
        }
        else
        {
            WarnOfMissing(resName);
        }
    }

    /// <summary>
    /// Moves the counts of a bundle that is in use, named exactly as in the table, and of all it needs; never below zero.
    /// </summary>
    public void CalcRefCount(string abName, int delta)
    {
        if (Table.GetValueOrDefault(abName) is not { RefCount: >= 1 } entry)
        {
            return;
        }

        foreach (ABLoadEntry member in GetABEntryAllDependencies(entry))
        {
            member.RefCount = Math.Max(member.RefCount + delta, 0);
        }
    }

    /// <summary>Sets every count to zero, and closes nothing.</summary>
    public void UnloadAllAssets()
    {
        foreach (ABLoadEntry entry in Table.Values)
        {
            entry.RefCount = 0;
        }
    }

    /// <summary>
    /// Closes the bundles that nobody uses, once no load runs. Assets that were read from them live on while somebody holds them.
    /// </summary>
    public Routine UnloadUnusedAssets() => ABCoroutineManager.Instance.Start(Sweep());

    /// <summary>What the bundle needs, then the bundle itself.</summary>
    public List<ABLoadEntry> GetABEntryAllDependencies(ABLoadEntry entry) =>
        [.. entry.ABDependNames.Select(name => Table.GetValueOrDefault(name)).OfType<ABLoadEntry>(), entry];

    internal void IncLoadingRef() => _runningRequests++;

    internal void DecLoadingRef() => _runningRequests--;

    private static AssetBundleManifest? ReadManifest(string path)
    {
        Bundle? bundle = Utility.SafeReadAssetBundle(path);
        AssetBundleManifest? manifest = bundle?.Load<AssetBundleManifest>(AssetBundleManifest.AssetName);
        bundle?.Close(destroyLoaded: false);
        return manifest;
    }

    private static void WarnOfMissing(string name) => Log.Warning($"Can not find assetbundle: -- {name}");

    private List<ABLoadEntry>? TakeUse(ABLoaderRequest request)
    {
        if (!Table.TryGetValue(request.Path, out ABLoadEntry? entry))
        {
            WarnOfMissing(request.Path);
            return null;
        }

        List<ABLoadEntry> entries = GetABEntryAllDependencies(entry);
        foreach (ABLoadEntry member in entries)
        {
            member.RefCount++;
        }

        request.HasCounted = true;
        return entries;
    }

    private IEnumerator LoadInBackground(ABLoaderRequest request)
    {
        while (IsUnloadingUnusedAssets)
        {
            yield return null;
        }

        if (TakeUse(request) is { } entries)
        {
            foreach (ABLoadEntry entry in entries)
            {
                entry.BeginOpen();
                if (entry.Request != null)
                {
                    yield return entry.Request;
                }

                if (entry.Request != null)
                {
                    entry.Open();
                }
            }

            if (entries[^1].CacheAsset is { } bundle)
            {
                yield return request.ReadAsync(bundle);
            }
        }

        Guarded.Call(request.LoadCompleted, request);
    }

    private IEnumerator Sweep()
    {
        while (_runningRequests != 0)
        {
            yield return null;
        }

        IsUnloadingUnusedAssets = true;
        do
        {
            yield return null;
        }
        while (Table.Values.Any(static entry => entry.Request is { IsDone: false }));
        foreach (ABLoadEntry entry in Table.Values.Where(static entry => entry.RefCount == 0))
        {
            entry.Close(destroyLoaded: false);
        }

        yield return null;
        IsUnloadingUnusedAssets = false;
    }
}
