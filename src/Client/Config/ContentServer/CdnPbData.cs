using Google.Protobuf;

namespace Vexmoor.Client;

/// <summary>A file of the content servers that holds one message, such as the record of a past match.</summary>
public sealed class CdnPbData<T> : CdnFileData<T> where T : class, IMessage, new()
{
    /// <inheritdoc cref="CdnBytesData.ReqFileData"/>
    public static CdnPbData<T> ReqFileData(
        IReadOnlyList<string>? cdnUrls, string relativePath, Action<T?>? callback, bool inCache, int maxRetryCnt = 1)
    {
        var request = new CdnPbData<T>();
        request.Init(cdnUrls, relativePath, callback, inCache, maxRetryCnt);
        return request;
    }

    protected override T ConvertData(byte[] bytes) => TableFile.Parse<T>(bytes, RelativeFilePath);
}
