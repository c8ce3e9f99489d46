namespace Vexmoor.Client;

/// <summary>How a job has ended: with the saved file's path, or with the source, the path and the reason of the failure.</summary>
public sealed record NotiData(string evName, object evParam, ThreadEvent Evt);

/// <summary>The names of download jobs and of their ends.</summary>
public static class NotiConst
{
    public const string UPDATE_DOWNLOAD = "UpdateDownload";
    public const string RESOURCE_EXTRACT = "ResourceExtract";
    public const string UPDATE_FINISH_ONE = "UPDATE_FINISH_ONE";
    public const string UPDATE_ERROR = "UPDATE_ERROR";
}
