namespace Vexmoor.Client;

/// <summary>
/// Loads assets by resource key and keeps one handle a key. ":name" is a built-in asset; any other key names an asset of a bundle
/// (see <see cref="EngineResABPath"/>). A key that gave nothing is remembered as missing until it is released, and is named
/// in the log once.
/// </summary>
public sealed class EngineResLoader : MonoSingleton<EngineResLoader>
{
    private static readonly Dictionary<string, EngineResHandle> ResHandleDict = [];
    private static readonly Dictionary<string, EngineResABPath> ABPathDict = [];
    private static readonly HashSet<string> Reported = [];

    /// <summary>The answer to an empty key: ready, without an asset.</summary>
    public static EngineResHandle ErrorResHandle { get; } = new();

    /// <summary>Never starts a load.</summary>
    public static EngineResHandle? GetResHandle(string? resName) =>
        string.IsNullOrEmpty(resName) ? ErrorResHandle : ResHandleDict.GetValueOrDefault(resName);

    public static Template? LoadAsset(string? resName) => LoadAsset<Template>(resName);

    /// <summary>None for a missing asset and for one of another class.</summary>
    public static T? LoadAsset<T>(string? resName)
        where T : Asset
    {
        Asset? asset = Find(resName, typeof(T));
        if (asset == null)
        {
            ReportMissing(resName);
        }

        return asset as T;
    }

    /// <summary>Loads the key like <see cref="LoadAsset{T}(string)"/>, for one that may well be missing: the log hears nothing of it.</summary>
    public static bool Exists<T>(string? resName)
        where T : Asset =>
        (resName is not [':', ..] || Assets.Contains(resName[1..], typeof(T))) && Find(resName, typeof(T)) is T;

    /// <summary>Without <paramref name="useBundle"/> the key is the plain name of a built-in asset.</summary>
    public static T? LoadAsset<T>(string? key, bool useBundle)
        where T : Asset => useBundle || string.IsNullOrEmpty(key) ? LoadAsset<T>(key) : Assets.Load<T>(key);

    public static EngineResHandle LoadAssetAsync<T>(string? resName)
        where T : Asset
    {
        if (GetResHandle(resName) is { } known)
        {
            ReportIfMissing(known);
            return known;
        }

        if (IsBuiltIn(resName!))
        {
            return ResHandleDict[resName!] = new EngineResHandle(resName!, Assets.LoadAsync(resName![1..], typeof(T)));
        }

        EngineResABPath path = PathOf(resName!);
        ABLoaderRequest request = ABLoader.Instance.CreateLoadAssetRequest(path.ABName, path.AssetName, assetType: typeof(T));
        EngineResHandle handle = ResHandleDict[resName!] = new EngineResHandle(resName!, request);
        handle.Callbacks += ReportIfMissing;
        ABLoader.Instance.StartRequest(request);
        return handle;
    }

    /// <summary>None when the scene is missing. It is released with <see cref="UnloadAsset"/>, like any key.</summary>
    public static Scene? LoadScene(string resName, SceneMode mode)
    {
        Scene? scene = ABLoader.Instance?.LoadSceneSync(PathOf(resName).ABName, mode).Scene;
        if (scene == null)
        {
            ReportMissing(resName);
        }

        return scene;
    }

    /// <summary>A routine can wait on the answer. <paramref name="loadCompleted"/> is not called when the load fails.</summary>
    public static ABLoaderRequest LoadSceneAsync(
        string resName, SceneMode mode, Action<Scene>? loadCompleted = null, bool allowActivation = true)
    {
        return ABLoader.Instance.LoadSceneAsync(PathOf(resName).ABName, mode, Report, allowActivation);

        void Report(ABLoaderRequest request)
        {
            if (request.Scene is { IsLoaded: true } scene)
            {
                loadCompleted?.Invoke(scene);
            }
            else if (request.AsyncLoadOpt == null)
            {
                ReportMissing(resName);
            }
        }
    }

    /// <summary>Forgets the key and gives back one use of its bundle, whether or not the key was known.</summary>
    public static void UnloadAsset(string? resName)
    {
        if (string.IsNullOrEmpty(resName))
        {
            return;
        }

        ResHandleDict.Remove(resName, out EngineResHandle? handle);
        bool holdsUse = !IsBuiltIn(resName) && handle is not { IsUncounted: true };
        handle?.Clear();
        if (holdsUse)
        {
            ABLoader.Instance?.UnloadAsset(PathOf(resName).ABName);
        }
    }

    /// <summary>Forgets every key and gives back a use for every bundle key that was ever asked for.</summary>
    public static void UnloadAllAsset()
    {
        UnloadAll();
        foreach (EngineResABPath path in ABPathDict.Values)
        {
            ABLoader.Instance.UnloadAsset(path.ABName);
        }
    }

    /// <summary>Forgets every key, and leaves the bundles counted.</summary>
    public static void UnloadAll()
    {
        foreach (EngineResHandle handle in ResHandleDict.Values)
        {
            handle.Clear();
        }

        ResHandleDict.Clear();
    }

    public override void Uninitialize() => Reported.Clear();

    /// <summary>The engine does the same for built-in assets. The bundle loader only warns, which players' logs leave out.</summary>
    internal static void ReportMissing(string? key)
    {
        if (!string.IsNullOrEmpty(key) && !IsBuiltIn(key) && Reported.Add(key))
        {
            Log.Error($"There is no asset for the key '{key}'.");
        }
    }

    private static void ReportIfMissing(EngineResHandle handle)
    {
        if (handle is { IsLoading: false, Asset: null })
        {
            ReportMissing(handle.ResKey);
        }
    }

    private static bool IsBuiltIn(string key) => key[0] == ':';

    private static Asset? Find(string? key, Type type)
    {
        if (GetResHandle(key) is { } known)
        {
            return known.SyncAsset;
        }

        Asset? asset = IsBuiltIn(key!) ? Assets.Load(key![1..], type) : LoadFromBundle(PathOf(key!));
        ResHandleDict[key!] = new EngineResHandle(key!, asset);
        return asset;
    }

    private static Asset? LoadFromBundle(EngineResABPath path) => ABLoader.Instance?.LoadAssetSync(path.ABName, path.AssetName).Asset;

    private static EngineResABPath PathOf(string key) =>
        ABPathDict.TryGetValue(key, out EngineResABPath? path) ? path : ABPathDict[key] = EngineResABPath.Of(key);
}
