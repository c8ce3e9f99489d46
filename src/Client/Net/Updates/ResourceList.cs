using System.Globalization;
using System.Text;

namespace Vexmoor.Client;

/// <summary>A file as it is stored in the data folder and on the content servers: scrambled, unless it is a bundle.</summary>
public sealed record ResourceFile(string Path, string Md5, long Size)
{
    public bool IsBundle => Path.EndsWith(".ab", StringComparison.Ordinal) || IsInBundleFolder;

    public bool IsInBundleFolder => Path.StartsWith(ABPlatform.GetBaseRelativePath(), StringComparison.Ordinal);
}

/// <summary>A "files.txt": one line "path|digest|size" for each file.</summary>
public sealed record ResourceList(byte[] Bytes, IReadOnlyList<ResourceFile> Files)
{
    private const long LongestFile = 1 << 30;

    /// <summary>
    /// Null for a list that is empty, has a damaged line, or names a path outside the data folder. Lines with another number of
    /// fields are passed over, and so are the client's own two records.
    /// </summary>
    /// <param name="allowsMoreFields">Also takes lines of more than three fields.</param>
    public static ResourceList? Parse(byte[] bytes, bool allowsMoreFields = false)
    {
        OrderedDictionary<string, ResourceFile> files = [];
        foreach (string line in Encoding.UTF8.GetString(bytes).Split('\n'))
        {
            if (line.Split('|') is not [var name, var md5, var size, .. var more] || (more.Length > 0 && !allowsMoreFields))
            {
                continue;
            }

            if (Utility.ResolveWithin(ResUtility.DataPath, name) is not { } fullPath
                || !long.TryParse(size, CultureInfo.InvariantCulture, out long length) || length is < 0 or > LongestFile
                || md5.Length != 32 || !md5.All(char.IsAsciiHexDigit))
            {
                Log.Warning($"The resource list is refused for its line '{line}'.");
                return null;
            }

            string path = Path.GetRelativePath(ResUtility.DataPath, fullPath).Replace('\\', '/');
            if (!IsOwnRecord(path.Split('/')[0]))
            {
                files[path] = new ResourceFile(path, md5.ToLowerInvariant(), length);
            }
        }

        return files.Count > 0 ? new ResourceList(bytes, [.. files.Values]) : null;
    }

    private static bool IsOwnRecord(string name) =>
        name.Equals(ResUtility.FilesName, StringComparison.OrdinalIgnoreCase)
        || name.Equals(ResUtility.ResVerName, StringComparison.OrdinalIgnoreCase);
}
