using static Vexmoor.Client.DownloadManager;

namespace Vexmoor.Client;

/// <summary>
/// The downloads of one resource update. Each is tried five times at one server, then five times at the next, and is given up after ten
/// tries that brought nothing new.
/// </summary>
internal sealed class ResDownloadRetryTask(IReadOnlyList<string> servers, string version)
{
    private const int MAX_RETRY_DOWNLOAD_COUNT = 10;
    private const int CHANGE_CDN_COUNT = 5;

    private bool _isCancelled;

    /// <summary>Nothing is started or reported afterwards.</summary>
    public void Cancel() => _isCancelled = true;

    /// <summary>The callback gets null for a list that was given up. One that is no good counts as a failed try.</summary>
    /// <param name="isNeeded">False gives up after the first try.</param>
    public void FetchList(Action<ResourceList?> callback, bool isNeeded)
    {
        ResourceList? list = null;
        Retry(ResUtility.FilesName, (url, listener) => DownloadManager.Instance.AddDownloadOnly(notice =>
        {
            bool isBad = notice.noticeType == NoticeType.UPDATE_OK && (list = ResourceList.Parse(notice.bytes!)) == null;
            listener(isBad ? new NoticeData(NoticeType.UPDATE_ERROR, 0) : notice);
        }, url), notice =>
        {
            if (notice.noticeType != NoticeType.UPDATING)
            {
                callback(list);
            }
        }, isNeeded ? MAX_RETRY_DOWNLOAD_COUNT : 1);
    }

    /// <summary>The callback hears of the progress, and at the end of the success or of a file that was given up.</summary>
    public void FetchFile(ResourceFile file, string savePath, Action<NoticeData> callback) =>
        Retry(file.Path, (url, listener) =>
            DownloadManager.Instance.AddDownloadAndWrite(listener, url, savePath, $"{file.Path}|{file.Md5}", file.Md5, file.Size),
            callback, MAX_RETRY_DOWNLOAD_COUNT);

    private void Retry(string path, Action<string, Action<NoticeData>> download, Action<NoticeData> callback, int maxTries)
    {
        RetryRunner? runner = null;
        runner = new RetryRunner(OnStart, maxTries);
        runner.Start();

        void OnStart(int retryCount)
        {
            if (!_isCancelled)
            {
                download(UrlOf(path, retryCount), OnNotice);
            }
        }

        void OnNotice(NoticeData notice)
        {
            if (!_isCancelled && (notice.noticeType != NoticeType.UPDATE_ERROR || !runner!.SetTaskError(notice.currentBytes)))
            {
                callback(notice);
            }
        }
    }

    private string UrlOf(string path, int retryCount)
    {
        string server = CdnConfig.GetCdnRepeat(servers, retryCount / CHANGE_CDN_COUNT);
        string name = string.Join('/', path.Split('/').Select(Uri.EscapeDataString));
        return $"{server}/{ResUtility.CdnResDir}/{AppUtil.GetAppVersion()}/{ResUtility.osStr}/{version}/{name}.{version}";
    }
}
