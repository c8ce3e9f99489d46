namespace Vexmoor.Client;

/// <summary>Fetches small files over HTTP and saves them, whole or not at all. Those who asked are told on the main thread.</summary>
[AutoCreateSingleton]
public sealed class FileDownloadMgr : Singleton<FileDownloadMgr>
{
    /// <summary>
    /// Holds the files that belong to no version, below the download folder and below <see cref="VirtualRes"/> of a server.
    /// </summary>
    public const string NotVerFolder = "NotVer/";

    public const string VirtualRes = "/Res/";

    private static readonly HttpClient Http = new(
        new SocketsHttpHandler { MaxConnectionsPerServer = 5, ConnectTimeout = TimeSpan.FromSeconds(5) })
    {
        MaxResponseContentBufferSize = 64 << 20,
    };

    private readonly Dictionary<string, Action<NotiData>?> _callbacksByAddress = [];

    /// <summary>The download folder; it ends with a slash.</summary>
    public string BaseSavePath => ResUtility.DataPath;

    public bool IsBusy => _callbacksByAddress.Count > 0;

    /// <summary>A job for an address that is on its way already shares that download and its end.</summary>
    public void AddEvent(ThreadEvent ev)
    {
        if (ev is not { Key: NotiConst.UPDATE_DOWNLOAD, evParams: [string address, string path, ..] })
        {
            return;
        }

        if (!_callbacksByAddress.TryAdd(address, ev.Callback))
        {
            _callbacksByAddress[address] += ev.Callback;
            return;
        }

        Task.Run(async () =>
        {
            NotiData end = await Download(address, path);
            FrameLoop.Post(() => Tell(address, end));
        });
    }

    private static async Task<NotiData> Download(string address, string path)
    {
        try
        {
            SafeFile.Write(path, await Http.GetByteArrayAsync(address));
            return new NotiData(NotiConst.UPDATE_FINISH_ONE, path);
        }
        catch (Exception failure)
        {
            return new NotiData(NotiConst.UPDATE_ERROR, new[] { address, path, failure.Message });
        }
    }

    private void Tell(string address, NotiData end)
    {
        _callbacksByAddress.Remove(address, out Action<NotiData>? callbacks);
        Guarded.Call(callbacks, end);
    }
}
