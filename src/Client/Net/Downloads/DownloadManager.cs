namespace Vexmoor.Client;

/// <summary>
/// Fetches the files of a resource update, six at a time, checks their digests and saves them. It does not retry, but the next job of
/// the same key goes on where a failed one has stopped, also from another server. Callbacks run on the main thread.
/// </summary>
[AutoCreateSingleton]
public sealed class DownloadManager : Singleton<DownloadManager>
{
    private const int MaxRunning = 6;

    private readonly Queue<Node> _waiting = new();
    private readonly List<WorkNode> _running = [];
    private readonly Dictionary<string, MemoryDownload> _unfinished = [];
    private readonly CancellationTokenSource _shutdown = new();

    public enum NoticeType
    {
        UPDATING,
        UPDATE_OK,
        UPDATE_ERROR,
    }

    public bool IsBusy => _waiting.Count + _running.Count > 0;

    public override void Initialize() => Scheduler.Instance.AddLoopTask(OnUpdate);

    public override void Uninitialize()
    {
        Scheduler.Instance.RemoveTask(OnUpdate);
        _shutdown.Cancel();
    }

    /// <summary>For a file of unknown size and digest, which the callback gets as bytes.</summary>
    public void AddDownloadOnly(Action<NoticeData> callback, string url) => _waiting.Enqueue(new Node(callback, url, url, null, "", -1));

    /// <summary>After <see cref="NoticeType.UPDATE_OK"/> the file lies at <paramref name="path"/> with that digest.</summary>
    public void AddDownloadAndWrite(Action<NoticeData> callback, string url, string path, string key, string md5, long size) =>
        _waiting.Enqueue(new Node(callback, url, key, path, md5, size));

    /// <summary>On a worker. Null while bytes are missing; throws for a whole file that is wrong or cannot be saved.</summary>
    private static async Task<byte[]?> Run(Node node, MemoryDownload download, CancellationToken cancel)
    {
        // An empty file has no range to ask for.
        if (node.Size != 0 && await download.Fetch(node.Url, cancel) is { } error && download.Length != node.Size)
        {
            Log.Info($"DownloadManager: {node.Url} {error}");
            return null;
        }

        byte[] bytes = download.ToArray();
        if (node.Md5 != "" && !Utility.GetMd5(bytes).Equals(node.Md5, StringComparison.OrdinalIgnoreCase))
        {
            throw new InvalidDataException($"{node.Url} md5 error");
        }

        cancel.ThrowIfCancellationRequested();
        if (node.Path != null)
        {
            SafeFile.Write(node.Path, bytes);
        }

        return bytes;
    }

    private void OnUpdate()
    {
        while (_running.Count < MaxRunning && _waiting.TryDequeue(out Node? node))
        {
            Start(node);
        }

        for (int i = 0; i < _running.Count; i++)
        {
            WorkNode work = _running[i];
            if (work.Task.IsCompleted)
            {
                _running.RemoveAt(i--);
                Finish(work);
            }
            else
            {
                Guarded.Call(work.Node.Callback, new NoticeData(NoticeType.UPDATING, work.Download.Length));
            }
        }
    }

    private void Start(Node node)
    {
        MemoryDownload download = _unfinished.Remove(node.Key, out MemoryDownload? begun)
            ? begun
            : new MemoryDownload(node.Size < 0 ? MemoryDownload.LongestUnknown : node.Size);
        _running.Add(new WorkNode(node, download, Task.Run(() => Run(node, download, _shutdown.Token))));
    }

    private void Finish(WorkNode work)
    {
        var notice = new NoticeData(NoticeType.UPDATE_ERROR, 0);
        if (!work.Task.IsCompletedSuccessfully)
        {
            Log.Error($"DownloadManager: {work.Task.Exception?.InnerException?.Message}");
        }
        else if (work.Task.Result is { } bytes)
        {
            notice = new NoticeData(NoticeType.UPDATE_OK, bytes.Length, bytes);
        }
        else
        {
            _unfinished[work.Node.Key] = work.Download;
            notice = notice with { currentBytes = work.Download.Length };
        }

        Guarded.Call(work.Node.Callback, notice);
    }

    /// <summary>How many bytes of the file there are so far, and the whole file when it is done.</summary>
    public readonly record struct NoticeData(NoticeType noticeType, long currentBytes, byte[]? bytes = null);

    private sealed record Node(Action<NoticeData> Callback, string Url, string Key, string? Path, string Md5, long Size);

    private sealed record WorkNode(Node Node, MemoryDownload Download, Task<byte[]?> Task);
}
