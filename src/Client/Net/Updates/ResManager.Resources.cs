using System.Collections;

namespace Vexmoor.Client;

// A resource update. Nothing reaches the data folder until every changed file lies beside it with the right digest.
public sealed partial class ResManager
{
    /// <summary>Bytes above which a player on mobile data is asked first.</summary>
    public const long DownloadPromptThreshold = 1 << 20;

    private Routine? _resourceRoutine;
    private ResDownloadRetryTask? _downloads;

    private static ResourceList? StoredList()
    {
        byte[]? bytes = null;
        TryFiles(() => bytes = Utility.SafeReadAllBytes(ResUtility.DataPath + ResUtility.FilesName));
        return bytes == null ? null : ResourceList.Parse(bytes);
    }

    private static IEnumerator AskOnMobileData(long size, string descriptionKey)
    {
        if (size <= DownloadPromptThreshold || Device.Reachability != Reachability.Carrier)
        {
            yield break;
        }

        bool isAgreed = false;
        UIPopupDialog.Open2(Localization.GetText("Login_0"), Localization.GetText("Login_6", Megabytes(size, "0.##") + "M"),
            Localization.GetText("Login_7"), Localization.GetText("Common_Cancel"), button =>
            {
                isAgreed = button == ButtonType.Button1;
                if (!isAgreed)
                {
                    AppUtil.ForceExit();
                }
            }, Localization.GetText(descriptionKey));
        yield return Wait.Until(() => isAgreed);
    }

    private IEnumerator UpdateResources(CSRspResourceVersionCheck verdict)
    {
        _waitingUpdate = null;
        _downloads?.Cancel();
        _downloads = new ResDownloadRetryTask(CdnConfig.ResCdns, verdict.ResourceVersion);
        var listing = new TaskCompletionSource<ResourceList?>();
        _downloads.FetchList(listing.SetResult);
        yield return Wait.Until(() => listing.Task.IsCompleted);
        if (listing.Task.Result is not { } list)
        {
            ResourceUpdate(eResUpdateState.ListFileFailed);
            yield break;
        }

        // An interrupted run may have fetched some of them.
        string folder = ResUtility.ResDownloadTmpDataPath;
        List<ResourceFile> changed = list.ChangedSince(StoredList());
        Task<List<ResourceFile>> missing = Task.Run(() => changed.FindAll(file => !HasDigest(folder + file.Path, file.Md5)));
        yield return new TaskOperation(missing);
        yield return AskOnMobileData(missing.Result.Sum(file => file.Size), verdict.UpgradeContent);
        yield return Fetch(_downloads, missing.Result, folder);
        if (TryFiles(() => SafeFile.Write(folder + ResUtility.FilesName, list.Bytes)) != null)
        {
            Abandon("Login_0", Localization.GetText("Login_40"));
            yield break;
        }

        _waitingUpdate = (verdict.ResourceVersion, [.. changed.Select(file => file.Path), ResUtility.FilesName]);
        if (changed.Exists(file => file.IsBundle))
        {
            ResourceUpdate(eResUpdateState.Logout);
            yield break;
        }

        AudioManager.Instance.Clear();
        AutoDestroyManager.ClearAll();
        GameObjectPoolMgr.ClearAll();
        if (MoveTempResFiles())
        {
            ResourceUpdate(eResUpdateState.Finish);
        }
    }

    private IEnumerator Fetch(ResDownloadRetryTask downloads, List<ResourceFile> files, string folder)
    {
        long total = files.Sum(file => file.Size);
        long current = 0;
        int open = files.Count;
        foreach (ResourceFile file in files)
        {
            long counted = 0;
            downloads.FetchFile(file, folder + file.Path, notice =>
            {
                current += notice.currentBytes - counted;
                counted = notice.currentBytes;
                open -= notice.noticeType == DownloadManager.NoticeType.UPDATE_OK ? 1 : 0;
            });
        }

        while (open > 0)
        {
            yield return null;
            ResourceUpdate(eResUpdateState.Downloading, total, current);
        }
    }
}
