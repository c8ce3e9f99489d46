/*
 * The constructor starts one download for each file, and their notices move the shared counters
 * from which progress and the end are read.
 */
namespace Vexmoor.Client;

/// <summary>Fetches the files of an update side by side, up to the first that cannot be had.</summary>
internal sealed class ResourceFetch
{
    private int _open;

    public ResourceFetch(ResDownloadRetryTask downloads, List<ResourceFile> files, string folder)
    {
        _open = files.Count;
        Total = files.Sum(file => file.Size);
        files.ForEach(file => Start(downloads, file, folder + file.Path));
    }

    public long Total { get; }

    public long Current { get; private set; }

    public ResourceFile? Missing { get; private set; }

    /// <summary>
    /// An empty list is over at once. An error does not lower the open count, so only the missing
    /// file ends the fetch then.
    /// </summary>
    public bool IsOver => _open == 0 || Missing != null;

    private void Start(ResDownloadRetryTask downloads, ResourceFile file, string savePath)
    {
        long counted = 0;
        downloads.FetchFile(file, savePath, notice =>
        {
            // Notices carry a file's running total, so only the difference counts: 40 and then 100
            // bytes add 40 and 60, and a restart at 0 takes 100 back.
            Current += notice.currentBytes - counted;
            counted = notice.currentBytes;
            _open -= notice.noticeType == DownloadManager.NoticeType.UPDATE_OK ? 1 : 0;
            if (notice.noticeType == DownloadManager.NoticeType.UPDATE_ERROR)
            {
                Missing ??= file;
                downloads.Cancel();
            }
        });
    }
}
