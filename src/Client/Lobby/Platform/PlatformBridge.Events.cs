using System.Globalization;

namespace Vexmoor.Client;

public sealed partial class PlatformBridge
{
    /// <summary>Key, value, key, value…; an odd last one is dropped. The account's id is added.</summary>
    public void SetEvent(string eventName, params object?[] datas)
    {
        IEnumerable<string> pairs = datas.Take(datas.Length / 2 * 2).Select(data => Convert.ToString(data, CultureInfo.InvariantCulture)!);
        SetEvent(eventName, (string[])[.. pairs, "accountId", AccountId()]);
    }

    /// <summary>An event without pairs is not sent, nor is a pair without a key.</summary>
    public void SetEvent(string eventName, IReadOnlyDictionary<string, string>? dataDic)
    {
        if (dataDic is { Count: > 0 })
        {
            SetEvent(eventName, dataDic.Where(pair => pair.Key != "").SelectMany(pair => new[] { pair.Key, pair.Value ?? "" }).ToArray());
        }
    }

    /// <summary>Key, value, key, value…, sent as they are.</summary>
    public void SetEvent(string eventName, string[] datas) => Call("addCustomEvent", [eventName, .. datas]);

    public void TrackEvent(string evt) => Call("addTrackEvent", evt);

    public void SetDownloadFileFailed(string url) => SetEvent(StatisticsEventNames.CDNFailed, "Url", url);

    public void SetWriteFileFailed(string path) => SetEvent(StatisticsEventNames.FileWriteFailed, "File", path);
}
