namespace Vexmoor.Client;

/// <summary>
/// Fetches small files over HTTP, or copies packaged ones, and saves them whole or not at all. Each frame starts at most one job and
/// tells of at most one. It does not retry, but the next job for an address goes on where a failed one has stopped.
/// </summary>
[AutoCreateSingleton]
public sealed class FileDownloadMgr : Singleton<FileDownloadMgr>
{
    /// <summary>
    /// Holds the files that belong to no version, below the download folder and below <see cref="VirtualRes"/> of a server.
    /// </summary>
    public const string NotVerFolder = "NotVer/";

    public const string VirtualRes = "/Res/";

    private const int MaxRunning = 5;

    private readonly Queue<Job> _waiting = new();
    private readonly List<Job> _running = [];
    private readonly Queue<Job> _ended = new();
    private readonly Dictionary<string, MemoryDownload> _unfinished = [];
    private readonly CancellationTokenSource _shutdown = new();

    /// <summary>The download folder; it ends with a slash.</summary>
    public string BaseSavePath => ResUtility.DataPath;

    public bool IsBusy => _waiting.Count + _running.Count + _ended.Count > 0;

    public override void Initialize() => Scheduler.Instance.AddLoopTask(OnUpdate);

    public override void Uninitialize()
    {
        Scheduler.Instance.RemoveTask(OnUpdate);
        _shutdown.Cancel();
    }

    /// <summary>A job for the same source and path as one that is not over yet shares that one's end. Unknown kinds are dropped.</summary>
    public void AddEvent(ThreadEvent ev)
    {
        if (ev is not { Key: NotiConst.UPDATE_DOWNLOAD or NotiConst.RESOURCE_EXTRACT, evParams: [string source, string path, ..] })
        {
            return;
        }

        if (_waiting.Concat(_running).Concat(_ended).FirstOrDefault(job => job.Source == source && job.Path == path) is { } known)
        {
            known.Callback += ev.Callback;
        }
        else
        {
            _waiting.Enqueue(new Job(ev, source, path));
        }
    }

    /// <summary>On a worker. Gives the reason of a failure.</summary>
    private static async Task<string?> Run(Job job, CancellationToken cancel)
    {
        if (job.Download != null && await job.Download.Fetch(job.Source, cancel) is { } error)
        {
            return error;
        }

        byte[] bytes = job.Download?.ToArray() ?? await File.ReadAllBytesAsync(job.Source, cancel);
        if (job.Download is { Length: 0 })
        {
            return "The server has sent an empty file.";
        }

        if (job.Event.TagXor)
        {
            ResUtility.XorEncode(bytes);
        }

        cancel.ThrowIfCancellationRequested();
        SafeFile.Write(job.Path, bytes);
        return null;
    }

    private void OnUpdate()
    {
        if (_ended.TryDequeue(out Job? ended))
        {
            Guarded.Call(ended.Callback, ended.End!);
        }

        if (_running.Count < MaxRunning && _waiting.TryDequeue(out Job? next))
        {
            Start(next);
        }

        for (int i = _running.Count - 1; i >= 0; i--)
        {
            if (_running[i].Work!.IsCompleted)
            {
                Job job = _running[i];
                _running.RemoveAt(i);
                Finish(job);
            }
        }
    }

    private void Start(Job job)
    {
        if (job.Event.Key == NotiConst.UPDATE_DOWNLOAD)
        {
            job.Download = _unfinished.Remove(job.Source, out MemoryDownload? begun) ? begun : new MemoryDownload();
        }

        job.Work = Task.Run(() => Run(job, _shutdown.Token));
        _running.Add(job);
    }

    private void Finish(Job job)
    {
        Task<string?> work = job.Work!;
        string? error = work.IsCompletedSuccessfully ? work.Result : $"Write Failed! {work.Exception?.InnerException?.Message}";
        job.End = error == null
            ? new NotiData(NotiConst.UPDATE_FINISH_ONE, job.Path, job.Event)
            : new NotiData(NotiConst.UPDATE_ERROR, new[] { job.Source, job.Path, error }, job.Event);
        _ended.Enqueue(job);
        if (error == null || job.Download == null)
        {
            return;
        }

        if (work.IsCompletedSuccessfully && job.Download.Length > 0)
        {
            _unfinished[job.Source] = job.Download;
        }

        Guarded.Call(PlatformBridge.Instance.SetDownloadFileFailed, job.Source);
    }

    private sealed record Job(ThreadEvent Event, string Source, string Path)
    {
        public Action<NotiData>? Callback { get; set; } = Event.Callback;

        public MemoryDownload? Download { get; set; }

        public Task<string?>? Work { get; set; }

        public NotiData? End { get; set; }
    }
}
