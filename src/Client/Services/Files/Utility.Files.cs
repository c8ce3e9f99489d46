using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Vexmoor.Client;

public static partial class Utility
{
    private const string FirstRunFile = "/Version.txt";

    public static string PersistentDataPath => Folders.Persistent;

    public static string CachePath => Folders.Cache;

    public static string DeviceUniqueId => Device.UniqueId;

    /// <summary>Whether the first run of this version has done its work. It is false until it is set, and again after an update.</summary>
    public static bool IsFirstRun
    {
        get => SafeReadAllText(PersistentDataPath + FirstRunFile) == AppUtil.GetAppVersionFull();
        set => _ = value
            ? SafeWriteAllText(PersistentDataPath + FirstRunFile, AppUtil.GetAppVersionFull())
            : SafeDeleteFile(PersistentDataPath + FirstRunFile);
    }

    /// <summary>Without a byte-order mark; throws on bytes that are no UTF-8.</summary>
    internal static Encoding StrictUtf8 { get; } = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <summary>
    /// The full path of a name that came from outside. None, and a line in the log, unless it names something below the folder
    /// without ever climbing: such a name is also safe at the end of an address.
    /// </summary>
    public static string? ResolveWithin(string folder, string name)
    {
        string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        string[] pieces = name.Split('/', '\\');
        bool isPlain = pieces[0] != "" && pieces[^1] is not ("" or ".") && !pieces.Contains("..") && !name.Any(char.IsControl);
        if (isPlain && Path.GetFullPath(string.Join('/', pieces), root) is var path && path.StartsWith(root, StringComparison.Ordinal))
        {
            return path;
        }

        Log.Error($"The name '{name}' leads out of '{folder}', and is refused.");
        return null;
    }

    /// <summary>Cuts at the last dot, even one in a folder's name: pass relative names only.</summary>
    public static string ReplaceSuffix(string path, string suffix) =>
        (path.LastIndexOf('.') is >= 0 and int dot ? path[..dot] : path) + suffix;

    /// <summary>Combines each byte with its position times the step; in place, and its own inverse.</summary>
    [return: NotNullIfNotNull(nameof(bytes))]
    public static byte[]? SelfXorCrypt(byte[]? bytes, int step = Scramble.Step) => bytes == null ? null : Scramble.Running(bytes, step);

    [return: NotNullIfNotNull(nameof(bytes))]
    public static byte[]? XorCrypt(byte[]? bytes, int step = Scramble.Step) => SelfXorCrypt(bytes?.ToArray(), step);

    /// <summary>None when the file is missing or cannot be read.</summary>
    public static string? SafeReadAllText(string path, Encoding? encoding = null)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path, encoding ?? Encoding.UTF8) : null;
        }
        catch (Exception exception) when (IsFileFault(exception))
        {
            return null;
        }
    }

    public static string[] SafeReadAllLines(string path, Encoding? encoding = null) =>
        File.Exists(path) ? File.ReadAllLines(path, encoding ?? Encoding.UTF8) : [];

    public static byte[]? SafeReadAllBytes(string? path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    public static Bundle? SafeReadAssetBundle(string path) => File.Exists(path) ? Bundle.Open(path, verify: true) : null;

    public static bool SafeWriteAllText(string path, string text, Encoding? encoding = null) =>
        SafeWriteAllBytes(path, (encoding ?? Encoding.UTF8).GetBytes(text));

    public static bool SafeWriteAllLines(string path, IEnumerable<string> lines, Encoding? encoding = null) =>
        SafeWriteAllText(path, string.Concat(lines.Select(line => line + "\n")), encoding);

    /// <summary>Writes the file whole or not at all. False for a path without a folder; other failures throw.</summary>
    public static bool SafeWriteAllBytes(string path, byte[] bytes)
    {
        if (!EnsureParentFolder(path))
        {
            return false;
        }

        SafeFile.Write(path, bytes);
        return true;
    }

    /// <summary>True when the file is gone.</summary>
    public static bool SafeDeleteFile(string path) => !File.Exists(path) || Succeeds(() => File.Delete(path));

    public static bool EnsureFolder(string path) => Directory.CreateDirectory(path).Exists;

    public static bool EnsureParentFolder(string path) => Path.GetDirectoryName(path) is { Length: > 0 } parent && EnsureFolder(parent);

    public static bool DeleteFolder(string path)
    {
        if (Directory.Exists(path))
        {
            Directory.Delete(path, recursive: true);
        }

        return true;
    }

    /// <summary>Copies over what is there. After a failure what was copied stays.</summary>
    public static bool SafeCopyFolder(string src, string dest) => Directory.Exists(src) && Succeeds(() => CopyFolder(src, dest));

    /// <summary>The text of that file in the player's own folder.</summary>
    public static string? SearchPersistentText(string fileName) =>
        ResolveWithin(PersistentDataPath, fileName) is { } path ? SafeReadAllText(path) : null;

    /// <summary>A packaged file; none when it is missing.</summary>
    public static byte[]? ReadStreamingAssetsBytes(string path) => SafeReadAllBytes(ResolveWithin(ResUtility.AppContentPath(), path));

    public static string ReadStreamingAssetsText(string path) => Encoding.UTF8.GetString(ReadStreamingAssetsBytes(path) ?? []);

    /// <summary>Reads a packaged file in the background.</summary>
    public static AsyncResult<byte[]> ReadStreamingAssetsWww(string path)
    {
        string? file = ResolveWithin(ResUtility.AppContentPath(), path);
        return new AsyncResult<byte[]>(() =>
        {
            byte[]? bytes = SafeReadAllBytes(file);
            return () => bytes;
        });
    }

    public static bool CheckStreamingAssetsFileExist(string path) => File.Exists(ResolveWithin(ResUtility.AppContentPath(), path));

    /// <summary>Megabytes, rounded to two decimals.</summary>
    public static float GetFileMbSizeByByte(long size) => (float)Math.Round(size / 1048576.0, 2, MidpointRounding.AwayFromZero);

    private static void CopyFolder(string src, string dest)
    {
        string[] folders = Directory.GetDirectories(src);
        EnsureFolder(dest);
        foreach (string file in Directory.GetFiles(src))
        {
            File.Copy(file, Path.Combine(dest, Path.GetFileName(file)), overwrite: true);
        }

        foreach (string folder in folders)
        {
            CopyFolder(folder, Path.Combine(dest, Path.GetFileName(folder)));
        }
    }

    private static bool IsFileFault(Exception exception) => exception is IOException or UnauthorizedAccessException;

    private static bool Succeeds(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception exception) when (IsFileFault(exception))
        {
            return false;
        }
    }
}
