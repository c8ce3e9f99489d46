namespace Vexmoor.Client;

/// <summary>The state of one resource key: loading, or ready with its asset or without one.</summary>
public sealed class EngineResHandle
{
    private ABLoaderRequest? _abRequest;
    private AsyncResult<Asset>? _resRequest;
    private Asset? _asset;

    public EngineResHandle(string resKey = "", Asset? asset = null) => (ResKey, _asset) = (resKey, asset);

    public EngineResHandle(string resKey, ABLoaderRequest request)
        : this(resKey)
    {
        _abRequest = request;
        request.LoadCompleted += OnBundleLoaded;
    }

    public EngineResHandle(string resKey, AsyncResult<Asset> request)
        : this(resKey)
    {
        _resRequest = request;
        request.Completed += OnBuiltInLoaded;
    }

    /// <summary>Raised once when the pending load ends, and never by a handle that is ready: test <see cref="IsLoading"/> first.</summary>
    public event Action<EngineResHandle>? Callbacks;

    public string ResKey { get; }

    public Asset? Asset => _asset.IfAlive();

    public bool IsLoading => _abRequest != null || _resRequest != null;

    /// <summary>The asset, after finishing a pending load on the spot.</summary>
    public Asset? SyncAsset
    {
        get
        {
            LoadSync();
            return Asset;
        }
    }

    /// <summary>True while the load waits for a sweep, and so has taken no use of its bundle.</summary>
    internal bool IsUncounted => _abRequest is { HasCounted: false };

    public void LoadSync()
    {
        if (_abRequest is { } request)
        {
            ABLoader.Instance.StopRequest(request, decRef: true);
            ABLoader.Instance.LoadAssetSync(request);
            Finish(request.Asset);
        }
        else if (_resRequest is { } builtIn)
        {
            _resRequest = null;
            Finish(builtIn.Result);
        }
    }

    /// <summary>Drops a pending load, the callbacks and the asset. The use of the bundle is not given back.</summary>
    public void Clear()
    {
        ABLoader.Instance?.StopRequest(_abRequest, decRef: false);
        _abRequest = null;
        _resRequest = null;
        _asset = null;
        Callbacks = null;
    }

    /// <summary>Raises the callbacks unless a bundle is still being loaded.</summary>
    public bool RecheckFinish()
    {
        if (_abRequest != null)
        {
            return false;
        }

        Notify();
        return true;
    }

    private void OnBundleLoaded(ABLoaderRequest request)
    {
        if (request == _abRequest)
        {
            Finish(request.Asset);
        }
    }

    private void OnBuiltInLoaded(AsyncOperation request)
    {
        if (request == _resRequest)
        {
            Finish(_resRequest.Result);
        }
    }

    private void Finish(Asset? asset)
    {
        _abRequest = null;
        _resRequest = null;
        _asset = asset;
        Notify();
    }

    private void Notify()
    {
        Action<EngineResHandle>? callbacks = Callbacks;
        Callbacks = null;
        Guarded.Call(callbacks, this);
    }
}
