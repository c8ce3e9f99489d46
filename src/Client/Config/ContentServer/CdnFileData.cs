namespace Vexmoor.Client;

public enum DataState
{
    Idle,
    Downloading,
    Loaded,
    Error,
}

/// <summary>
/// One request for a file of the content servers. A copy on the disk is used whatever its age; a failed download moves on to the next
/// server. The callback runs exactly once, with null for a failure, and may run before the request is returned.
/// </summary>
public abstract class CdnFileData<T> where T : class
{
    private IReadOnlyList<string> _cdnUrls = [];
    private Action<T?>? _resultCallback;
    private int _retryCnt;
    private int _maxRetryCnt;

    public DataState State { get; private set; }

    public T? Data { get; private set; }

    public string RelativeFilePath { get; private set; } = "";

    /// <summary>Null for a path that would lead out of the folder of these files; such a request fails.</summary>
    public string? AbsFilePath { get; private set; }

    /// <summary>Makes the next request for the file download it again.</summary>
    public static void DeleteFile(string relativePath, bool inCache)
    {
        if (Resolve(relativePath, inCache) is { } path)
        {
            Utility.SafeDeleteFile(path);
        }
    }

    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    protected abstract T ConvertData(byte[] bytes);

    protected void Init(IReadOnlyList<string>? cdnUrls, string relativePath, Action<T?>? callback, bool inCache, int maxRetryCnt)
    {
        _cdnUrls = cdnUrls ?? [];
        RelativeFilePath = relativePath;
        _resultCallback = callback;
        _maxRetryCnt = maxRetryCnt;
        AbsFilePath = Resolve(relativePath, inCache);
        if (ReadCopy() is { } cached)
        {
            Finish(cached);
        }
        else
        {
            Download();
        }
    }

    private static string? Resolve(string relativePath, bool inCache) =>
        Utility.ResolveWithin((inCache ? Utility.CachePath : Utility.PersistentDataPath) + "/cdn", relativePath);

    private T? ReadCopy()
    {
        try
        {
            return Utility.SafeReadAllBytes(AbsFilePath) is { } bytes ? ConvertData(bytes) : null;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"'{AbsFilePath}' cannot be read, and is deleted. {fault.Message}");
            Utility.SafeDeleteFile(AbsFilePath!);
            return null;
        }
    }

    private void Download()
    {
        if (AbsFilePath == null || _cdnUrls.Count == 0)
        {
            Finish(null);
            return;
        }

        State = DataState.Downloading;
        string address = $"{CdnConfig.GetCdnRepeat(_cdnUrls, ++_retryCnt)}/{RelativeFilePath}";
        var job = new ThreadEvent { Key = NotiConst.UPDATE_DOWNLOAD, evParams = [address, AbsFilePath], Callback = OnFileDownload };
        FileDownloadMgr.Instance.AddEvent(job);
    }

    private void OnFileDownload(NotiData answer)
    {
        if (answer.evName == NotiConst.UPDATE_FINISH_ONE)
        {
            Finish(ReadCopy());
        }
        else if (answer.evName == NotiConst.UPDATE_ERROR && _retryCnt < _maxRetryCnt)
        {
            Download();
        }
        else if (answer.evName == NotiConst.UPDATE_ERROR)
        {
            Finish(null);
        }
    }

    private void Finish(T? data)
    {
        (Data, State) = (data, data == null ? DataState.Error : DataState.Loaded);
        (Action<T?>? callback, _resultCallback) = (_resultCallback, null);
        callback?.Invoke(data);
    }
}
