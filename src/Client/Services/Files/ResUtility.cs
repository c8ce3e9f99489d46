using System.Security.Cryptography;
using System.Text;

namespace Vexmoor.Client;

public enum ResStorageType
{
    /// <summary>A built-in text asset.</summary>
    Resources = 0,

    /// <summary>A data file.</summary>
    StreamingAssets = 1,
    Editor = 2,
}

/// <summary>
/// Reads data files by relative name: the copy in the download folder, which is stored under <see cref="XorEncode"/>, else the
/// packaged one. A name that leads out of these folders is logged and counts as a missing file.
/// </summary>
public static class ResUtility
{
    public const string FilesName = "files.txt";
    public const string ResVerName = "ResVer";
    public const string DataSuffix = ".bin";
    public const string AssetDir = "StreamingAssets";
    public const string CdnResDir = "VerRes";
    public const string ImageSaveDir = "ADSImage";
    public const string osStr = "android";

    /// <summary>Raised after new files were installed.</summary>
    public static event Action? ResUpdateCallback;

    /// <summary>The download folder, with a closing slash.</summary>
    public static string DataPath => Utility.PersistentDataPath + "/GameData/";

    public static string LocalizedDataPath => DataPath;

    public static string ResDownloadTmpDataPath => Utility.PersistentDataPath + "/RDTmp/";

    /// <summary>The folder of the packaged files, with a closing slash.</summary>
    public static string AppContentPath() => Folders.ApplicationData + "/";

    public static string AbAppContentPath() => AppContentPath();

    public static string LocalizelAppContentPath() => AppContentPath();

    public static void NotifyResUpdate() => Guarded.Call(ResUpdateCallback);

    /// <summary>Lays the download folder's scramble over the bytes, or takes it off; in place.</summary>
    public static void XorEncode(byte[]? bytes) => Utility.SelfXorCrypt(bytes, step: 1);

    /// <summary>None for a missing file. With <paramref name="bRepSuf"/> the name's suffix becomes ".bin".</summary>
    public static byte[]? ReadAssestBytes(string path, bool bXor = true, bool bRepSuf = true)
    {
        string name = bRepSuf ? Utility.ReplaceSuffix(path, DataSuffix) : path;
        return ReadDownloaded(name, bXor) ?? Utility.ReadStreamingAssetsBytes(name);
    }

    /// <summary>
    /// Reads a data file through <paramref name="parse"/>, which throws for damaged bytes. A damaged download is then logged and
    /// set aside, and the packaged file takes its place. None, and a line in the log, when that is damaged or missing too.
    /// </summary>
    /// <param name="isOptional">A missing file is not logged.</param>
    public static T? ReadChecked<T>(string path, Func<byte[], T?> parse, bool isOptional = false)
        where T : class
    {
        string name = Utility.ReplaceSuffix(path, DataSuffix);
        if (DownloadedCopy(name) is { } copy)
        {
            try
            {
                return parse(ReadDownloaded(name, unscramble: true)!);
            }
            catch (Exception fault) when (fault is not OutOfMemoryException)
            {
                SetAside(copy);
            }
        }

        try
        {
            if (Utility.ReadStreamingAssetsBytes(name) is { } packaged)
            {
                return parse(packaged);
            }

            if (!isOptional)
            {
                Log.Error($"The packaged file '{name}' is missing. Install the game again.");
            }
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            Log.Error($"The packaged file '{name}' is damaged. Install the game again. {fault.Message}");
        }

        return null;
    }

    /// <summary>Reads from the download folder only; the path may begin with that folder.</summary>
    public static byte[]? ReadAssestBytesExt(string path, bool bXor = true, bool bRepSuf = true)
    {
        string name = Path.IsPathFullyQualified(path) && !path.Contains('\0') ? Path.GetRelativePath(DataPath, path) : path;
        return ReadDownloaded(bRepSuf ? Utility.ReplaceSuffix(name, DataSuffix) : name, bXor);
    }

    /// <summary>Empty for a missing file.</summary>
    public static string ReadAssetText(string path) => ReadChecked(path, Utility.StrictUtf8.GetString, isOptional: true) ?? "";

    /// <summary>The download folder's copy, else the built-in text asset of that name.</summary>
    public static byte[]? ReadResourcesBytes(string path) =>
        ReadDownloaded(path + DataSuffix, unscramble: true)
            ?? (Assets.Contains(path, typeof(TextAsset)) ? Assets.Load<TextAsset>(path)?.Bytes : null);

    public static string? ReadResourcesText(string path) => ReadResourcesBytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    public static string? ReadText(string path, ResStorageType storage) => storage switch
    {
        ResStorageType.StreamingAssets => ReadAssetText(path),
        ResStorageType.Resources => ReadResourcesText(path),
        _ => "",
    };

    /// <summary>A picture file of the download folder; none when it is missing or no picture.</summary>
    public static Texture2D? GetTexture(string localPath) =>
        ReadAssestBytesExt(localPath, bXor: false, bRepSuf: false) is { } bytes ? Texture2D.FromImage(bytes) : null;

    /// <summary>The digest of a file, in lower case.</summary>
    public static string md5file(string path)
    {
        try
        {
            using FileStream file = File.OpenRead(path);
            return Convert.ToHexStringLower(MD5.HashData(file));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new IOException("md5file() fail, error:" + exception.Message, exception);
        }
    }

    /// <summary>The full path of that file of the download folder, if it is there.</summary>
    internal static string? DownloadedCopy(string name) =>
        Utility.ResolveWithin(DataPath, name) is { } path && File.Exists(path) ? path : null;

    /// <summary>Renames a damaged download, so that the packaged file counts again.</summary>
    internal static void SetAside(string path)
    {
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
            Log.Error($"'{path}' is damaged. It was set aside, and the packaged file is used.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"'{path}' is damaged, so the packaged file is used. It cannot be set aside. {exception.Message}");
        }
    }

    private static byte[]? ReadDownloaded(string name, bool unscramble)
    {
        byte[]? bytes = DownloadedCopy(name) is { } path ? File.ReadAllBytes(path) : null;
        if (unscramble)
        {
            XorEncode(bytes);
        }

        return bytes;
    }
}
