namespace Vexmoor.Client;

/// <summary>A file of the content servers, as it is.</summary>
public sealed class CdnBytesData : CdnFileData<byte[]>
{
    /// <param name="inCache">The copy may be deleted between runs.</param>
    /// <param name="maxRetryCnt">How many downloads are tried at most.</param>
    public static CdnBytesData ReqFileData(
        IReadOnlyList<string>? cdnUrls, string relativePath, Action<byte[]?>? callback, bool inCache, int maxRetryCnt = 1)
    {
        var request = new CdnBytesData();
        request.Init(cdnUrls, relativePath, callback, inCache, maxRetryCnt);
        return request;
    }

    protected override byte[] ConvertData(byte[] bytes) => bytes;
}
