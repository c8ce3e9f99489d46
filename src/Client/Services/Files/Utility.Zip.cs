using ICSharpCode.SharpZipLib.Checksum;
using ICSharpCode.SharpZipLib.Zip;

namespace Vexmoor.Client;

public static partial class Utility
{
    private const int ZipLevel = 6;

    public static bool ZipDirectory(string strFile, string strZip, string staicPath, string startName, string? password = null) =>
        Directory.Exists(strFile) && ZipDirectoryPath([strFile], strZip, staicPath, startName, password);

    /// <summary>
    /// Packs folder trees as data files. An entry is named by <paramref name="startName"/>, the file's path from where the last piece
    /// of <paramref name="staicPath"/> begins, and ".bin" for its suffix. After a failure there is no archive.
    /// </summary>
    public static bool ZipDirectoryPath(
        IReadOnlyList<string>? folders, string strZip, string staicPath, string startName, string? password = null)
    {
        if (folders is null or [])
        {
            return false;
        }

        var archive = new MemoryStream();
        using (var stream = new ZipOutputStream(archive) { Password = password })
        {
            stream.SetLevel(ZipLevel);
            foreach (string folder in folders)
            {
                zip(folder, stream, staicPath, startName);
            }
        }

        SafeFile.Write(strZip, archive.ToArray());
        return true;
    }

    /// <summary>Throws before it writes anything when an entry is damaged or would leave the folder.</summary>
    public static bool UPZipFileByPassword(string targetFile, string fileDir, string? password)
    {
        using var archive = new ZipFile(targetFile.Trim()) { Password = password };
        (string Path, byte[]? Bytes)[] entries =
        [
            .. from ZipEntry entry in archive
               where entry.Name != "./"
               let path = ResolveWithin(fileDir, entry.Name.TrimEnd('/', '\\'))
                   ?? throw new InvalidDataException($"The entry '{entry.Name}' leads out of the folder.")
               select (path, entry.Name is [.., '/' or '\\'] ? null : ReadEntry(archive, entry)),
        ];
        foreach ((string path, byte[]? bytes) in entries)
        {
            if (bytes == null)
            {
                EnsureFolder(path);
            }
            else
            {
                SafeFile.Write(path, bytes);
            }
        }

        return true;
    }

    public static bool UPZipFile(string fileToUnZip, string zipedFolder, ref string errorOut) =>
        UPZipFile(fileToUnZip, zipedFolder, null, ref errorOut);

    public static bool UPZipFile(string fileToUnZip, string zipedFolder, string? password, ref string errorOut)
    {
        try
        {
            return UPZipFileByPassword(fileToUnZip, zipedFolder, password);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            errorOut = exception.Message;
            return false;
        }
    }

    /// <summary>Deletes the ".zip" files in and below the folder.</summary>
    public static void OnDeleteZipByFlie(string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) == ".zip"))
        {
            File.Delete(file);
        }
    }

    private static void zip(string folder, ZipOutputStream stream, string staticFile, string startName)
    {
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) != ".meta"))
        {
            byte[] bytes = File.ReadAllBytes(file);
            string name = Path.ChangeExtension(file[(staticFile.LastIndexOf('/') + 1)..], ResUtility.DataSuffix);
            stream.PutNextEntry(new ZipEntry(startName + name.Replace('\\', '/')) { Size = bytes.Length });
            stream.Write(bytes, 0, bytes.Length);
        }
    }

    // The library leaves the checksum to its caller. An entry under AES has none; the library checks that one itself.
    private static byte[] ReadEntry(ZipFile archive, ZipEntry entry)
    {
        var inflated = new MemoryStream();
        using Stream data = archive.GetInputStream(entry);
        data.CopyTo(inflated);
        byte[] bytes = inflated.ToArray();
        var checksum = new Crc32();
        checksum.Update(bytes);
        return checksum.Value == entry.Crc || entry.AESKeySize > 0
            ? bytes
            : throw new InvalidDataException($"The entry '{entry.Name}' is damaged.");
    }
}
