using System.Collections;

namespace Vexmoor.Client;

/// <summary>One load from a bundle, of an asset, of all its assets or of its scene, with its result.</summary>
public sealed class ABLoaderRequest : ABCoroutineRequest<ABLoaderRequest>
{
    internal ABLoaderRequest(string path, string assetName, bool isLoadAllAssets, Type? assetType)
    {
        Path = ABTool.Normalize(path);
        AssetName = isLoadAllAssets ? "AllAssets" : assetName;
        IsLoadAllAssets = isLoadAllAssets;
        AssetType = assetType;
    }

    /// <summary>A scene is a template that is named like its bundle.</summary>
    internal ABLoaderRequest(string path, SceneMode sceneMode)
        : this(path, path.Replace(".ab", "")[(path.Replace(".ab", "").LastIndexOf('/') + 1)..], isLoadAllAssets: false, typeof(Template)) =>
        (IsScene, SceneMode) = (true, sceneMode);

    /// <summary>The bundle's name in the table.</summary>
    public string Path { get; }

    public string AssetName { get; }

    public Type? AssetType { get; }

    public bool IsLoadAllAssets { get; }

    public bool IsScene { get; }

    public SceneMode SceneMode { get; }

    /// <summary>When false, the load ends before the scene enters, and the caller lets it in through <see cref="AsyncLoadOpt"/>.</summary>
    public bool IsSceneActive { get; init; } = true;

    public SceneLoad? AsyncLoadOpt { get; private set; }

    public Asset? Asset { get; private set; }

    public Asset[]? AllAssets { get; private set; }

    public Scene? Scene { get; private set; }

    /// <summary>Called when a load in the background ends, with a result or without.</summary>
    public Action<ABLoaderRequest>? LoadCompleted { get; set; }

    /// <summary>Whether the request holds a use of its bundles.</summary>
    internal bool HasCounted { get; set; }

    internal void Read(Bundle bundle)
    {
        if (IsLoadAllAssets)
        {
            AllAssets = [.. bundle.LoadAll()];
        }
        else if (!IsScene)
        {
            Asset = bundle.Load(AssetName, AssetType);
        }
        else if (bundle.Load<Template>(AssetName) is { } template)
        {
            Scene = Scene.Load(AssetName, template.Prototype, SceneMode);
        }
    }

    internal IEnumerator ReadAsync(Bundle bundle)
    {
        AsyncResult<Asset>[] loads = IsLoadAllAssets
            ? [.. bundle.Names().Select(name => bundle.LoadAsync(name))]
            : [bundle.LoadAsync(AssetName, AssetType)];
        foreach (AsyncResult<Asset> load in loads)
        {
            yield return load;
        }

        if (IsLoadAllAssets)
        {
            AllAssets = [.. bundle.LoadAll()];
        }
        else if (!IsScene)
        {
            Asset = loads[0].Result;
        }
        else if (loads[0].Result is Template template)
        {
            yield return Enter(template);
        }
    }

    protected override void OnStart() => ABLoader.Instance.IncLoadingRef();

    protected override void OnStop() => ABLoader.Instance.DecLoadingRef();

    private IEnumerator Enter(Template template)
    {
        AsyncLoadOpt = Scene.LoadAsync(AssetName, template.Prototype, SceneMode);
        AsyncLoadOpt.AllowActivation = IsSceneActive;
        if (!IsSceneActive)
        {
            yield break;
        }

        yield return AsyncLoadOpt;
        (Scene, AsyncLoadOpt) = (AsyncLoadOpt.Scene, null);
    }
}
