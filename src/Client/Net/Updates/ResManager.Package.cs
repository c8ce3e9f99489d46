/*
 * Brings a new application package from the server to the host's installer. CheckRemoteResource
 * fetches the digest, hands over a package that already matches it, and otherwise asks the player.
 * A yes runs StartPackage, whose RetryRunner starts DownloadAndInstallAPK for each try, and a
 * whole download goes on to VerifyPackage and HandOver. The routines read _upgrade, which must be
 * set before the first of them starts. Where the player declines or no package can be had,
 * GoOnWithoutUpgrade decides between leaving and playing on.
 */
using System.Collections;
using System.Text;

namespace Vexmoor.Client;

// A new version of the application. Its package is fetched, checked and handed to the host; the game never opens it, for the digest
// comes from the same server as the package and proves only that nothing broke on the way.
public sealed partial class ResManager
{
    private const float PackageRetrySeconds = 5;
    private const int PackageTries = 5;
    private const int LongestDigestFile = 1024;

    private static readonly TimeSpan PackageSizeTimeOut = TimeSpan.FromSeconds(8);

    private CSRspVersionCheck _upgrade = new();
    private string _upgradeApkMd5 = "";
    private Routine? _packageRoutine;

    public static string LocalApkPath => Utility.PersistentDataPath + "/apks/vxtmp.apk";

    private bool IsUpgradeForced => _upgrade.UpgradeType == VERSIONUPGRADETYPE.VERSIONUPGRADETYPE_FORCE;

    /// <summary>
    /// The endings are appended without a slash, so channel 7 has 7.apk and 7md5.txt in the folder
    /// of its version.
    /// </summary>
    private string PackageUrlStem => $"{_upgrade.ApkCdnUrl}/apks/{_upgrade.NewApkVersion}/{PlatformBridge.Instance.GetChannelID()}";

    private IEnumerator CheckRemoteResource()
    {
        // The digest has to come first, because CheckPackage compares with it. A package that an
        // earlier run completed is then handed over without a question or a download.
        yield return FetchPackageDigest();
        Task<bool> isComplete = CheckPackage();
        yield return new TaskOperation(isComplete);
        if (isComplete.Result)
        {
            yield return HandOver();
            yield break;
        }

        // Whatever lies there did not match the digest, so it goes before a handler is opened for
        // the same path.
        Utility.SafeDeleteFile(LocalApkPath);
        string url = PackageUrlStem + ".apk";
        Task<long?> size = Task.Run(() => HttpTransfer.AskLength(url, PackageSizeTimeOut));
        yield return new TaskOperation(size);
        using _DownloadHandler? package = size.Result > 0 ? OpenPackage(size.Result.Value) : null;
        // Null means that the server gave no length above 0, or that the file could not be opened
        // for writing.
        if (package == null)
        {
            OfferUpgradePage();
            yield break;
        }

        long total = size.Result!.Value;
        // With 25 of 100 megabytes fetched the question shows 25.00/100.00M, and with nothing
        // fetched only 100.00M.
        string begun = package.DownedLength > 0 ? Megabytes(package.DownedLength, "0.00") + "/" : "";
        // The answer comes later, through StartPackage. The routine ends here and so disposes the
        // handler, which served to learn the fetched length; each try opens its own.
        Ask(Localization.GetText(IsUpgradeForced ? "Login_4" : "Login_5", $"{begun}{Megabytes(total, "0.00")}M"),
            () => StartPackage(total), _upgrade.UpgradeContent);
    }

    private IEnumerator FetchPackageDigest()
    {
        string url = PackageUrlStem + "md5.txt";
        var digest = new MemoryDownload(LongestDigestFile);
        Task<string?> fetch = Task.Run(() => digest.Fetch(url, _shutdown.Token));
        yield return new TaskOperation(fetch);
        // Null is success and a text is the reason of a failure. A failure is only noted with the
        // platform, and the check goes on.
        if (fetch.Result == null)
        {
            _upgradeApkMd5 = Encoding.UTF8.GetString(digest.ToArray()).Trim();
        }
        else
        {
            PlatformBridge.Instance.SetDownloadFileFailed(url);
        }
    }

    private Task<bool> CheckPackage()
    {
        string path = LocalApkPath;
        return Task.Run(() => HasDigest(path, _upgradeApkMd5));
    }

    private _DownloadHandler? OpenPackage(long size)
    {
        _DownloadHandler? package = null;
        if (TryFiles(() => package = new _DownloadHandler(PackageUrlStem + ".apk", LocalApkPath, size)) is { } error)
        {
            Log.Error($"The new version cannot be saved: {error}");
        }

        return package;
    }

    private void StartPackage(long size)
    {
        Screen.KeepAwake = true;
        RetryRunner? tries = null;
        // The lambda hands the runner itself to the routine, so the variable must be filled before
        // Start is called.
        tries = new RetryRunner(
            _ => StartRoutine(ref _packageRoutine, DownloadAndInstallAPK(size, tries!)), PackageTries, PackageRetrySeconds);
        tries.Start();
    }

    private IEnumerator DownloadAndInstallAPK(long size, RetryRunner tries)
    {
        if (OpenPackage(size) is not { } package)
        {
            Abandon("Login_0", Localization.GetText("Login_40"));
            yield break;
        }

        Task<string?> fetch = Task.Run(async () =>
        {
            // Disposed on the worker as soon as the fetch ends, so the file is released before
            // VerifyPackage reads it.
            using (package)
            {
                return await package.Fetch(_shutdown.Token);
            }
        });
        while (!fetch.IsCompleted)
        {
            ApkUpdate(eResUpdateState.Downloading, size, package.DownedLength);
            yield return null;
        }

        if (fetch is not { IsCompletedSuccessfully: true, Result: null })
        {
            Log.Info($"The package is not whole yet: {fetch.Exception?.Message ?? fetch.Result}");
            // The runner gets the bytes fetched so far and answers false when no further try
            // follows. Only then is the player asked.
            if (!tries.SetTaskError(package.DownedLength))
            {
                OfferAnotherTry(PackageUrlStem + ".apk", () => StartPackage(size), GoOnWithoutUpgrade, isNeeded: IsUpgradeForced);
            }

            yield break;
        }

        // The last report of the loop may have stopped short of the full size. The pause after
        // this one lets it be seen before the check begins.
        ApkUpdate(eResUpdateState.Downloading, size, size);
        yield return null;
        yield return VerifyPackage();
    }

    private IEnumerator VerifyPackage()
    {
        ApkUpdate(eResUpdateState.CheckApk);
        Task<bool> isIntact = CheckPackage();
        yield return new TaskOperation(isIntact);
        if (!isIntact.Result)
        {
            ApkUpdate(eResUpdateState.CheckApkFailed);
            // A yes starts from the top, which fetches the digest anew and deletes the broken
            // package.
            Ask(Localization.GetText("Login_1"), () => StartRoutine(ref _packageRoutine, CheckRemoteResource()));
            yield break;
        }

        ApkUpdate(eResUpdateState.CheckApkSuccess);
        ApkUpdate(eResUpdateState.InstallApk);
        yield return HandOver();
    }

    /// <summary>A desktop's host only says where the package lies. Who need not install it may play on.</summary>
    private IEnumerator HandOver()
    {
        AppUtil.InstallApk(LocalApkPath);
        // A dialog of the installer gets a frame to appear, as the wait below would otherwise find
        // none and end at once.
        yield return null;
        yield return Wait.Until(() => !UIPopupDialog.IsVisable);
        GoOnWithoutUpgrade();
    }

    private void OfferUpgradePage()
    {
        if (Application.IsWebAddress(_upgrade.UpgradeAddress, out _))
        {
            Ask(Localization.GetText(IsUpgradeForced ? "Login_2" : "Login_3"), OpenUpgradePage, _upgrade.UpgradeContent);
        }
        else
        {
            UIPopupDialog.Open1(Localization.GetText("Login_0"),
                Localization.GetText(IsUpgradeForced ? "Login_NeedsVersion" : "Login_HasVersion", _upgrade.NewApkVersion),
                Localization.GetText("Common_Ok"), _ => GoOnWithoutUpgrade(), Localization.GetText(_upgrade.UpgradeContent));
        }
    }

    private void OpenUpgradePage()
    {
        // Closing the page counts as going on without the upgrade, while a true result ends the
        // application here.
        if (WebPage.Open(_upgrade.UpgradeAddress, closed: GoOnWithoutUpgrade))
        {
            AppUtil.ForceExit();
        }
    }

    private void Ask(string? question, Action yes, string descriptionKey = "")
    {
        UIPopupDialog.OpenYesNo(Localization.GetText("Login_0"), question, OnAnswer, Localization.GetText(descriptionKey));

        void OnAnswer(ButtonType button)
        {
            if (button == ButtonType.Button1)
            {
                yes();
            }
            else
            {
                GoOnWithoutUpgrade();
            }
        }
    }

    /// <summary>
    /// Finish is also what RspVersionCheck reports when no upgrade is offered, so the login goes on
    /// in the same way after an optional one is declined.
    /// </summary>
    private void GoOnWithoutUpgrade()
    {
        if (IsUpgradeForced)
        {
            AppUtil.ForceExit();
        }
        else
        {
            ApkUpdate(eResUpdateState.Finish);
        }
    }
}
