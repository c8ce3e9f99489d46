namespace Vexmoor.Client;

/// <summary>One bundle of the table: its file, what it needs, whether it is open, and how many use it.</summary>
public sealed class ABLoadEntry(string name, string[] dependencies)
{
    public string ABName => name;

    /// <summary>Chosen when the entry is made: a file that is downloaded later counts from the next reload on.</summary>
    public string ABPath { get; internal set; } = ABLoaderVersion.GetABPath(name);

    public string[] ABDependNames { get; internal set; } = [.. dependencies];

    /// <summary>The pending opening, which all loads of the bundle share.</summary>
    public AsyncResult<Bundle>? Request { get; private set; }

    public Bundle? CacheAsset { get; private set; }

    public int RefCount { get; internal set; }

    private bool IsDownloaded => ABPlatform.IsDownloaded(ABPath);

    internal void BeginOpen()
    {
        if (CacheAsset == null)
        {
            Request ??= Bundle.OpenAsync(ABPath, verify: IsDownloaded);
        }
    }

    /// <summary>Opens the file now, or finishes the pending opening. A damaged download gives way to the packaged file.</summary>
    internal void Open()
    {
        if (CacheAsset != null)
        {
            return;
        }

        CacheAsset = Request != null ? Request.Result : Bundle.Open(ABPath, verify: IsDownloaded);
        Request = null;
        if (CacheAsset == null && IsDownloaded)
        {
            CacheAsset = Bundle.Open(ABPath = ABPlatform.Replace(ABPath));
        }

        if (CacheAsset != null && Log.IsEnabled(LogType.Warning))
        {
            Log.Warning($"{name} assets: \n{string.Join('\n', CacheAsset.Names())}");
        }
    }

    internal void Close(bool destroyLoaded)
    {
        (CacheAsset ?? Request?.Result)?.Close(destroyLoaded);
        (CacheAsset, Request) = (null, null);
    }
}
