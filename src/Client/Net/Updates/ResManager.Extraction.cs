using System.Collections;

namespace Vexmoor.Client;

// The data folder's first filling. Where the packaged files can be read in place, only their list is copied.
public sealed partial class ResManager
{
    private const int MaxExtractTries = 12;
    private const int MaxFilesInFlight = 11;

    private Routine? _extractRoutine;

    /// <summary>
    /// Restores the packaged resources unless some version is stored. False means that the login can go on at once. After true the
    /// callback gets the bytes in all, the bytes so far and whether it is over, and the bundles must be opened anew afterwards.
    /// </summary>
    public bool ProcessResExtract(Action<long, long, bool> callback)
    {
        if (GetResVerClient() != 0)
        {
            return false;
        }

        if (AppUtil.IsPacked || HasUpdatedFiles())
        {
            StartRoutine(ref _extractRoutine, OnExtractResource(callback));
            return true;
        }

        string? error = ResetDataFolder(out _) ?? TryFiles(() => WriteResVer(StartResVer));
        if (error == null)
        {
            return false;
        }

        AbandonExtraction(error, total: 0, extracted: 0);
        return true;
    }

    /// <summary>Where the packaged files are read in place, any other copy comes from an update.</summary>
    private static bool HasUpdatedFiles() => ResUtility.DownloadedCopy(ABPlatform.ChangesPath) != null
        || (StoredList() is { } stored && stored.Files.Any(file => File.Exists(ResUtility.DataPath + file.Path)));

    /// <summary>Leaves nothing but the packaged list in the data folder. Gives the reason of a failure.</summary>
    private static string? ResetDataFolder(out IReadOnlyList<ResourceFile> files)
    {
        IReadOnlyList<ResourceFile> listed = [];
        string? error = null;
        Assets.UseChanges(null);
        for (int tries = 0; tries < MaxExtractTries && (tries == 0 || error != null); tries++)
        {
            error = TryFiles(() =>
            {
                ResourceList list = ResourceList.Parse(Utility.ReadStreamingAssetsBytes(ResUtility.FilesName) ?? [], allowsMoreFields: true)
                    ?? throw new IOException($"The packaged {ResUtility.FilesName} is missing or damaged.");
                Utility.DeleteFolder(ResUtility.DataPath);
                SafeFile.Write(ResUtility.DataPath + ResUtility.FilesName, list.Bytes);
                listed = list.Files;
            });
        }

        files = listed;
        return error;
    }

    private static void AbandonExtraction(string reason, long total, long extracted)
    {
        PlatformBridge.Instance.SetEvent(StatisticsEventNames.ResExtrackFailed, "TotalSize", total, "ExtractSize", extracted);
        Abandon("Common_Prompt", Localization.WithNote(Localization.GetText("Login_36"), reason));
    }

    private static void Extract(ResourceFile file, Action<NotiData> ended, int triesLeft = MaxExtractTries) =>
        FileDownloadMgr.Instance.AddEvent(new ThreadEvent
        {
            Key = NotiConst.RESOURCE_EXTRACT,
            evParams = [ResUtility.AppContentPath() + file.Path, ResUtility.DataPath + file.Path],
            TagXor = !file.IsInBundleFolder,
            Callback = end =>
            {
                if (end.evName == NotiConst.UPDATE_ERROR && triesLeft > 1)
                {
                    Extract(file, ended, triesLeft - 1);
                }
                else
                {
                    ended(end);
                }
            },
        });

    private static IEnumerator OnExtractResource(Action<long, long, bool> report)
    {
        // The caller learns first that an extraction has begun.
        yield return null;
        report(0, 0, false);
        string? error = ResetDataFolder(out IReadOnlyList<ResourceFile> listed);
        var waiting = new Queue<ResourceFile>(AppUtil.IsPacked ? listed : []);
        long total = waiting.Sum(file => file.Size);
        long extracted = 0;
        int inFlight = 0;
        while (error == null && waiting.Count + inFlight > 0)
        {
            while (inFlight < MaxFilesInFlight && waiting.TryDequeue(out ResourceFile? file))
            {
                inFlight++;
                Extract(file, end =>
                {
                    inFlight--;
                    error ??= end.evParam is string[] failure ? string.Join(',', failure) : null;
                    extracted += error == null ? file.Size : 0;
                });
            }

            report(total, extracted, false);
            yield return null;
        }

        if ((error ?? TryFiles(() => WriteResVer(StartResVer))) is { } reason)
        {
            AbandonExtraction(reason, total, extracted);
            yield break;
        }

        ReloadConfig();
        report(total, extracted, true);
    }
}
