using System.Globalization;

namespace Vexmoor.Client;

/// <summary>
/// Owns the downloaded data. The login calls <see cref="ProcessResExtract"/>, <see cref="ProcessApkUpdate"/> and
/// <see cref="ProcessResUpdate"/> in this order, and follows their reports. This part keeps the record of the stored version and puts
/// new files in place.
/// </summary>
[AutoCreateSingleton]
public sealed partial class ResManager : MonoSingleton<ResManager>
{
    /// <summary>Nothing usable is stored.</summary>
    public const string EmptyResVer = "0.0";

    /// <summary>The resources as packaged.</summary>
    public const string StartResVer = "1.0";

    private const double Megabyte = 1 << 20;

    private readonly CancellationTokenSource _shutdown = new();

    /// <summary>
    /// A whole update that waits in the folder of temporary downloads: its version, its paths, the list last, and the stored
    /// bundles that it no longer has.
    /// </summary>
    private (string Version, List<string> Paths, List<string> Dropped)? _waitingUpdate;

    private static string RecordPath => ResUtility.DataPath + ResUtility.ResVerName;

    private static string RecordPrefix => $"{AppUtil.GetAppVersion()}:{AppUtil.GetVersionCode()}:";

    /// <summary><see cref="EmptyResVer"/> unless this very application has written the record.</summary>
    public static string ReadResVer() => StoredVersion() ?? EmptyResVer;

    /// <summary>
    /// For the server: the stored version with the mark of its list of files, and the mark of what this game would compute a match with now.
    /// </summary>
    public static string TellBuild()
    {
        string version = ReadResVer();
        byte[]? list = IsUpdate(version) ? StoredList()?.Bytes : ReadPackaged(ResUtility.FilesName);
        return MatchBuild.VersionOf(MatchBuild.UpdateOf(version, list ?? []), record => ResUtility.ReadAssestBytes(record));
    }

    public static void WriteResVer(string version) => Utility.SafeWriteAllText(RecordPath, RecordPrefix + version);

    public static bool IsResVerOutOfDate() => StoredVersion() == null;

    /// <summary>The number before the first dot, by which versions are compared; without an argument that of the stored one.</summary>
    public static ulong GetResVerClient(string? version = null) =>
        ulong.TryParse((version ?? ReadResVer()).Split('.')[0], CultureInfo.InvariantCulture, out ulong number) ? number : 0;

    /// <summary>
    /// Deletes what another application version has left, an update that was taken back, or one for other code. Call it before any read.
    /// </summary>
    public static void RemoveResourceIfOutOfDate()
    {
        bool isForOthers = IsUpdate(ReadResVer()) && !(StoredList() is { } list && IsForThisCode(list));
        if ((isForOthers || GetResVerClient() == 0) && TryFiles(() => Utility.DeleteFolder(ResUtility.DataPath)) is { } error)
        {
            Log.Error($"The old resources in {ResUtility.DataPath} cannot be deleted: {error}");
        }
    }

    /// <summary>Lets the pictures, figures and effects of the installed update come before the built-in ones.</summary>
    public static void UseChangedAssets()
    {
        string? changes = ResUtility.DownloadedCopy(ABPlatform.ChangesPath);
        if (!Assets.UseChanges(changes))
        {
            ResUtility.SetAside(changes!);
        }
    }

    public static void ReloadConfig()
    {
        // The texts and every table holder listen to this.
        ResUtility.NotifyResUpdate();
        if (CfgDataMgr.HasInstance)
        {
            CfgDataMgr.Instance.Reload();
        }

        UIAtlasManager.Instance.Load();
        GlobalConfig.Instance.UpdateRoleVoiceNameAppend();
    }

    public override void Uninitialize()
    {
        _shutdown.Cancel();
        _downloads?.Cancel();
    }

    /// <summary>Puts a finished update in place, if there is one. After a failure a dialog ends the game, and it returns false.</summary>
    public bool MoveTempResFiles()
    {
        if (_waitingUpdate is not var (version, paths, dropped))
        {
            return true;
        }

        if (paths.Contains(ABPlatform.ChangesPath) || dropped.Contains(ABPlatform.ChangesPath))
        {
            Assets.UseChanges(null);
        }

        if (TryFiles(() => Install(version, paths, dropped)) is { } error)
        {
            Log.Error($"The new resources cannot be put in place: {error}");
            Abandon("Login_0", Localization.GetText("Login_40"));
            return false;
        }

        _waitingUpdate = null;
        UseChangedAssets();
        ReloadConfig();
        return true;
    }

    private static void Install(string version, List<string> paths, List<string> dropped)
    {
        dropped.ForEach(path => File.Delete(ResUtility.DataPath + path));
        while (paths is [var path, ..])
        {
            Utility.EnsureParentFolder(ResUtility.DataPath + path);
            File.Move(ResUtility.ResDownloadTmpDataPath + path, ResUtility.DataPath + path, overwrite: true);
            paths.RemoveAt(0);
        }

        WriteResVer(version);
    }

    private static bool IsUpdate(string version) => GetResVerClient(version) > GetResVerClient(StartResVer);

    private static string? StoredVersion() =>
        Utility.SafeReadAllText(RecordPath) is { } record && record.StartsWith(RecordPrefix, StringComparison.Ordinal)
            ? record.Split(':')[2]
            : null;

    /// <summary>Gives the reason when the file system refuses.</summary>
    private static string? TryFiles(Action work)
    {
        try
        {
            work();
            return null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return fault.Message;
        }
    }

    /// <summary>On a worker, as a large file would hold up the picture.</summary>
    private static bool HasDigest(string path, string md5)
    {
        bool isSame = false;
        TryFiles(() => isSame = File.Exists(path) && ResUtility.md5file(path).Equals(md5, StringComparison.OrdinalIgnoreCase));
        return isSame;
    }

    private static string Megabytes(long bytes, string format) => (bytes / Megabyte).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Names a file that was given up, and lets the player decide.</summary>
    /// <param name="isNeeded">Nobody can play without it, so that the other way is out of the game.</param>
    private static void OfferAnotherTry(string file, Action again, Action otherwise, bool isNeeded)
    {
        UIPopupDialog.Open2(
            Localization.GetText("Login_0"), Localization.GetText("Login_FileMissing"),
            Localization.GetText("Login_TryAgain"), Localization.GetText(isNeeded ? "NetExp_2" : "Account_NotNow"),
            button => (button == ButtonType.Button1 ? again : otherwise)(), file);
    }

    /// <summary>Says why the game cannot go on, and ends it.</summary>
    private static void Abandon(string titleKey, string? message) =>
        UIPopupDialog.Open1(Localization.GetText(titleKey), message, Localization.GetText("Common_Ok"), _ => AppUtil.ForceExit());
}
