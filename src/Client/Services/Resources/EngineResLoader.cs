namespace Vexmoor.Client;

/// <summary>
/// Loads assets by resource key and keeps one handle a key. ":name" is a built-in asset; any other key names an asset of a bundle
/// (see <see cref="EngineResABPath"/>). A key that gave nothing is remembered as missing until it is released.
/// </summary>
public sealed class EngineResLoader : MonoSingleton<EngineResLoader>
{
    private static readonly Dictionary<string, EngineResHandle> ResHandleDict = [];
    private static readonly Dictionary<string, EngineResABPath> ABPathDict = [];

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
        if (GetResHandle(resName) is { } known)
            return known.SyncAsset as T;
        Asset? asset = IsBuiltIn(resName!) ? Assets.Load(resName![1..], typeof(T)) : LoadFromBundle(PathOf(resName!));
        ResHandleDict[resName!] = new EngineResHandle(resName!, asset);
        return asset as T;
    }

    /// <summary>Without <paramref name="useBundle"/> the key is the plain name of a built-in asset.</summary>
    public static T? LoadAsset<T>(string? key, bool useBundle)
        where T : Asset => useBundle || string.IsNullOrEmpty(key) ? LoadAsset<T>(key) : Assets.Load<T>(key);

    public static EngineResHandle LoadAssetAsync<T>(string? resName)
        where T : Asset
    {
        if (GetResHandle(resName) is { } known)
            return known;
        if (IsBuiltIn(resName!))
            return ResHandleDict[resName!] = new EngineResHandle(resName!, Assets.LoadAsync(resName![1..], typeof(T)));

        EngineResABPath path = PathOf(resName!);
        ABLoaderRequest request = ABLoader.Instance.CreateLoadAssetRequest(path.ABName, path.AssetName, assetType: typeof(T));
        EngineResHandle handle = ResHandleDict[resName!] = new EngineResHandle(resName!, request);
        ABLoader.Instance.StartRequest(request);
        return handle;
    }

    /// <summary>None when the scene is missing. It is released with <see cref="UnloadAsset"/>, like any key.</summary>
    public static Scene? LoadScene(string resName, SceneMode mode) => ABLoader.Instance?.LoadSceneSync(PathOf(resName).ABName, mode).Scene;

    /// <summary>A routine can wait on the answer. <paramref name="loadCompleted"/> is not called when the load fails.</summary>
    public static ABLoaderRequest LoadSceneAsync(
        string resName, SceneMode mode, Action<Scene>? loadCompleted = null, bool allowActivation = true)
    {
        return ABLoader.Instance.LoadSceneAsync(PathOf(resName).ABName, mode, Report, allowActivation);

        void Report(ABLoaderRequest request)
        {
            if (request.Scene is { IsLoaded: true } scene)
                loadCompleted?.Invoke(scene);
        }
    }

    /// <summary>Forgets the key and gives back one use of its bundle, whether or not the key was known.</summary>
    public static void UnloadAsset(string? resName)
    {
        if (string.IsNullOrEmpty(resName))
            return;
        ResHandleDict.Remove(resName, out EngineResHandle? handle);
        bool holdsUse = !IsBuiltIn(resName) && handle is not { IsUncounted: true };
        handle?.Clear();
        if (holdsUse)
            ABLoader.Instance?.UnloadAsset(PathOf(resName).ABName);
    }

    /// <summary>Forgets every key and gives back a use for every bundle key that was ever asked for.</summary>
    public static void UnloadAllAsset()
    {
        UnloadAll();
        foreach (EngineResABPath path in ABPathDict.Values)
            ABLoader.Instance.UnloadAsset(path.ABName);
    }

    /// <summary>Forgets every key, and leaves the bundles counted.</summary>
    public static void UnloadAll()
    {
        foreach (EngineResHandle handle in ResHandleDict.Values)
            handle.Clear();
        ResHandleDict.Clear();
    }

    private static bool IsBuiltIn(string key) => key[0] == ':';

    private static Asset? LoadFromBundle(EngineResABPath path) => ABLoader.Instance?.LoadAssetSync(path.ABName, path.AssetName).Asset;

    private static EngineResABPath PathOf(string key) =>
        ABPathDict.TryGetValue(key, out EngineResABPath? path) ? path : ABPathDict[key] = EngineResABPath.Of(key);
}
