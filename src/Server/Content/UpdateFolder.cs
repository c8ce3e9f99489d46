using System.Security.Cryptography;
using System.Text;

namespace Vexmoor.Server;

/// <summary>An update as "./build update" makes it. Each file's name ends in the update's number.</summary>
public sealed class UpdateFolder(string path)
{
    /// <summary>The list of files, which a release has too.</summary>
    public const string ListName = "files.txt";

    public string Path => path;

    /// <summary>As in "2.0".</summary>
    public string Version { get; } = System.IO.Path.GetFileName(path);

    public ulong Number => NumberOf(Version);

    public bool HasList => File.Exists(PathOf(ListName));

    public FileInfo[] Files => new DirectoryInfo(path).GetFiles("*", SearchOption.AllDirectories);

    /// <summary>The version as a game with this update tells it.</summary>
    public string ToldVersion => MatchBuild.UpdateOf(Version, File.ReadAllBytes(PathOf(ListName)));

    /// <summary>Only the number before the first dot counts, and none counts as the packaged one.</summary>
    public static ulong NumberOf(string version) => ulong.TryParse(version.Split('.')[0], out ulong number) ? Math.Max(1, number) : 1;

    /// <summary>Another text whenever one of the files changes. Null without a list: the folder is only being made, or deleted.</summary>
    public string? DescribeState()
    {
        try
        {
            string files = Fingerprint.Of(Files.OrderBy(file => file.FullName, StringComparer.Ordinal).Select(file =>
                Encoding.UTF8.GetBytes($"{System.IO.Path.GetRelativePath(path, file.FullName)} {file.Length} {file.LastWriteTimeUtc.Ticks}")));
            return HasList ? $"{Version} {files}" : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return $"{Version} {error.Message}";
        }
    }

    /// <summary>A data file, without the scramble under which it is stored. Null when the update leaves it as released.</summary>
    public byte[]? Read(string name) => File.Exists(PathOf(name)) ? Scramble.Running(File.ReadAllBytes(PathOf(name)), step: 1) : null;

    public void CopyTo(string target)
    {
        foreach (FileInfo file in Files)
        {
            string copy = System.IO.Path.Combine(target, System.IO.Path.GetRelativePath(path, file.FullName));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(copy)!);
            file.CopyTo(copy);
        }
    }

    /// <summary>Names what would stop the games that load this update; null for a whole one.</summary>
    public string? FindFault(string releaseFolder)
    {
        HashSet<string> released = [.. File.ReadAllLines(System.IO.Path.Combine(releaseFolder, ListName))];
        string[] lines = File.ReadAllLines(PathOf(ListName));
        if (lines is [])
        {
            return $"{ListName}.{Version} is empty";
        }

        if (!ContentSource.AreSame(lines, released))
        {
            return "it was made for another release";
        }

        foreach (string line in lines)
        {
            if (line.Split('|') is not [var name, var digest, var size])
            {
                return $"{ListName}.{Version} has the damaged line '{line}'";
            }

            var file = new FileInfo(PathOf(name));
            if (!file.Exists && !released.Contains(line))
            {
                return $"{name}.{Version} is missing";
            }

            if (file.Exists && ($"{file.Length}" != size || DigestOf(file) != digest))
            {
                return $"{name}.{Version} isn't as {ListName}.{Version} lists it";
            }
        }

        return null;
    }

    private static string DigestOf(FileInfo file)
    {
        using FileStream bytes = file.OpenRead();
        return Convert.ToHexStringLower(MD5.HashData(bytes));
    }

    private string PathOf(string name) => System.IO.Path.Combine(path, $"{name}.{Version}");
}
