namespace Vexmoor.Client;

/// <summary>A job for the <see cref="FileDownloadMgr"/>.</summary>
public sealed class ThreadEvent
{
    /// <summary>The kind of job, from <see cref="NotiConst"/>.</summary>
    public string Key = "";

    /// <summary>The address or packaged file, then the path to save to.</summary>
    public List<object> evParams = [];

    public Action<NotiData>? Callback;

    /// <summary>Lays the download folder's scramble over the bytes before they are saved.</summary>
    public bool TagXor;
}
