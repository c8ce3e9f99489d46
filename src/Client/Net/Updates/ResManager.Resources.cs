using System.Collections;
using System.Text;

namespace Vexmoor.Client;

// A resource update. Nothing reaches the data folder until every changed file lies beside it with the right digest.
public sealed partial class ResManager
{
    /// <summary>Bytes above which a player on mobile data is asked first.</summary>
    public const long DownloadPromptThreshold = 1 << 20;

    private Routine? _resourceRoutine;
    private ResDownloadRetryTask? _downloads;

    /// <summary>The last update that the player was told to be for another release, by its number and list.</summary>
    private string _toldOf = "";

    private static ResourceList? StoredList()
    {
        byte[]? bytes = null;
        TryFiles(() => bytes = Utility.SafeReadAllBytes(ResUtility.DataPath + ResUtility.FilesName));
        return bytes == null ? null : ResourceList.Parse(bytes);
    }

    private static byte[]? ReadPackaged(string path)
    {
        byte[]? bytes = null;
        TryFiles(() => bytes = Utility.ReadStreamingAssetsBytes(path));
        return bytes;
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

    /// <summary>The files that the game would not read as listed now, be they new, changed or damaged. It takes a worker.</summary>
    private static List<ResourceFile> Outdated(ResourceList list)
    {
        byte[] packagedList = ReadPackaged(ResUtility.FilesName) ?? [];
        HashSet<(string, string)> packaged =
            [.. ResourceList.Parse(packagedList, allowsMoreFields: true)?.Files.Select(file => (file.Path, file.Md5)) ?? []];
        return [.. list.Files.Where(file => File.Exists(ResUtility.DataPath + file.Path)
            ? !HasDigest(ResUtility.DataPath + file.Path, file.Md5)
            : !packaged.Contains((file.Path, file.Md5)))];
    }

    private static bool IsForThisCode(ResourceList list) => ContentSource.AreSame(
        Encoding.UTF8.GetString(list.Bytes).Split('\n'), Utility.ReadStreamingAssetsText(ResUtility.FilesName).Split('\n'));

    /// <summary>The files that the game must install to be as listed. None when it could not read them, as they are for other code.</summary>
    private static List<ResourceFile>? NeededOf(ResourceList list)
    {
        List<ResourceFile> files = Outdated(list);
        if (IsForThisCode(list))
        {
            return files;
        }

        // It keeps its own pictures and figures. With the rest as listed, such as where the update was made, it may play with the others.
        files.RemoveAll(file => file.Path is ContentSource.FileName || file.Path == ABPlatform.ChangesPath);
        return files.Count == 0 ? files : null;
    }

    /// <summary>The downloaded bundles that an earlier update has left, and that list no longer has.</summary>
    private static List<string> BundlesMissingIn(ResourceList list)
    {
        string folder = ResUtility.DataPath + ABPlatform.GetBaseRelativePath();
        IEnumerable<string> stored = Directory.Exists(folder) ? Directory.GetFiles(folder).Select(Path.GetFileName).OfType<string>() : [];
        return [.. stored.Select(name => ABPlatform.GetBaseRelativePath() + name).Except(list.Files.Select(file => file.Path))];
    }

    /// <summary>Whether the file lies in that folder, fetched by an interrupted run or taken from the packaged files.</summary>
    private static bool Provide(ResourceFile file, string folder)
    {
        if (HasDigest(folder + file.Path, file.Md5))
        {
            return true;
        }

        byte[]? packaged = ReadPackaged(file.Path);
        if (!file.IsInBundleFolder)
        {
            ResUtility.XorEncode(packaged);
        }

        return packaged != null && Utility.GetMd5(packaged).Equals(file.Md5, StringComparison.OrdinalIgnoreCase)
            && TryFiles(() => SafeFile.Write(folder + file.Path, packaged)) == null;
    }

    /// <summary>The game goes on without the update. The server lets it in, but into no match.</summary>
    private IEnumerator TellOnceOfOtherRelease(string update)
    {
        if (_toldOf != update)
        {
            _toldOf = update;
            UpdateOffer.TellOfOtherRelease();
            yield return Wait.Until(() => !UIPopupDialog.IsVisable);
        }
    }

    /// <summary>The right version is not enough: files may have been damaged, set aside, or left by a broken installation.</summary>
    private IEnumerator CheckResources(CSRspResourceVersionCheck verdict)
    {
        ulong number = GetResVerClient(verdict.ResourceVersion);
        bool isPackaged = number == GetResVerClient(StartResVer);
        bool isUnpacked = isPackaged && AppUtil.IsPacked;
        Task<bool> isWhole = Task.Run(() =>
            isUnpacked || (isPackaged ? !HasUpdatedFiles() : StoredList() is { } list && NeededOf(list) is { Count: 0 }));
        yield return new TaskOperation(isWhole);
        bool isInstalled = number == GetResVerClient() && isWhole.Result;
        if (!isPackaged)
        {
            yield return UpdateResources(verdict, isInstalled);
        }
        else if (isInstalled)
        {
            ResourceUpdate(eResUpdateState.Finish);
        }
        else
        {
            WriteResVer(EmptyResVer);
            ResourceUpdate(eResUpdateState.NeedExtract);
        }
    }

    /// <param name="isInstalled">An update of this number is. It may have been corrected since, which shows in its list.</param>
    private IEnumerator UpdateResources(CSRspResourceVersionCheck verdict, bool isInstalled)
    {
        _waitingUpdate = null;
        _downloads?.Cancel();
        _downloads = new ResDownloadRetryTask(CdnConfig.ResCdns, verdict.ResourceVersion);
        var listing = new TaskCompletionSource<ResourceList?>();
        _downloads.FetchList(listing.SetResult, isNeeded: !isInstalled);
        yield return Wait.Until(() => listing.Task.IsCompleted);
        ResourceList? installed = StoredList();
        if (isInstalled && (listing.Task.Result?.Bytes ?? installed!.Bytes).AsSpan().SequenceEqual(installed!.Bytes))
        {
            ResourceUpdate(eResUpdateState.Finish);
            yield break;
        }

        if (listing.Task.Result is not { } list)
        {
            ResourceUpdate(eResUpdateState.ListFileFailed);
            yield break;
        }

        string folder = ResUtility.ResDownloadTmpDataPath;
        Task<List<ResourceFile>?> needed = Task.Run(() => NeededOf(list));
        yield return new TaskOperation(needed);
        if (needed.Result is not { } changed)
        {
            yield return TellOnceOfOtherRelease(MatchBuild.UpdateOf(verdict.ResourceVersion, list.Bytes));
            ResourceUpdate(eResUpdateState.Finish);
            yield break;
        }

        Task<List<ResourceFile>> missing = Task.Run(() => changed.FindAll(file => !Provide(file, folder)));
        yield return new TaskOperation(missing);
        yield return AskOnMobileData(missing.Result.Sum(file => file.Size), verdict.UpgradeContent);
        var fetch = new ResourceFetch(_downloads, missing.Result, folder);
        while (!fetch.IsOver)
        {
            yield return null;
            ResourceUpdate(eResUpdateState.Downloading, fetch.Total, fetch.Current);
        }

        if (fetch.Missing is { } lost)
        {
            // The server would take an installed update for whole, though a file of it is damaged.
            bool isDamaged = !isInstalled && GetResVerClient(verdict.ResourceVersion) == GetResVerClient();
            OfferAnotherTry(lost.Path, () => ProcessResUpdate(_resUpdateCallback!),
                isDamaged ? AppUtil.ForceExit : () => ResourceUpdate(eResUpdateState.Finish), isNeeded: isDamaged);
            yield break;
        }

        if (TryFiles(() => SafeFile.Write(folder + ResUtility.FilesName, list.Bytes)) != null)
        {
            Abandon("Login_0", Localization.GetText("Login_40"));
            yield break;
        }

        List<string> dropped = BundlesMissingIn(list);
        _waitingUpdate = (verdict.ResourceVersion, [.. changed.Select(file => file.Path), ResUtility.FilesName], dropped);
        if (dropped.Count > 0 || changed.Exists(file => file.IsBundle))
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
}
