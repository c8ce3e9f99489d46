namespace Vexmoor.Server;

/// <summary>The files that anybody may fetch over HTTP: "Public" in the server's folder, then those that came with the game.</summary>
public sealed class PublicFiles(ServerOptions options)
{
    public const string FolderName = "Public";

    /// <summary>The resource version that stands for the files that came with the game.</summary>
    public const string PackagedVersion = "1.0";

    public string Folder { get; } = Directory.CreateDirectory(Path.Combine(options.Folder, FolderName)).FullName;

    public string PackagedFolder { get; } = Path.GetFullPath(Path.Combine(options.ContentFolder, TableFile.ServerFolder, FolderName));

    /// <summary>Only the number before the first dot counts, and none counts as the packaged one.</summary>
    public static ulong ReleaseOf(string resourceVersion) =>
        ulong.TryParse(resourceVersion.Split('.')[0], out ulong release) ? Math.Max(1, release) : 1;

    /// <summary>Writes a file whole. It is no part of a transaction: write it before the record that names it is saved.</summary>
    public void Write(string path, ReadOnlySpan<byte> bytes) => SafeFile.Write(Path.Combine(Folder, path), bytes);

    /// <summary>Call it after the commit that forgets the file.</summary>
    public void Delete(string path) => File.Delete(Path.Combine(Folder, path));

    /// <summary>A data file of an update, without the scramble under which it is stored. Null when it stays as packaged.</summary>
    public byte[]? ReadUpdated(string gameVersion, string resourceVersion, string path)
    {
        FileInfo file = UpdatedFile(gameVersion, resourceVersion, path);
        return file.Exists ? Scramble.Running(File.ReadAllBytes(file.FullName), step: 1) : null;
    }

    /// <summary>Another text whenever <see cref="ReadUpdated"/> may give something else.</summary>
    public string StateOfUpdated(string gameVersion, string resourceVersion, string path)
    {
        FileInfo file = UpdatedFile(gameVersion, resourceVersion, path);
        return $"{file.FullName}:{(file.Exists ? $"{file.Length}:{file.LastWriteTimeUtc.Ticks}" : "")}";
    }

    /// <summary>The newest update for this version of the game whose list of files is there.</summary>
    public string ResourceVersionOf(string gameVersion)
    {
        bool isVersion = gameVersion.Length <= 32 && gameVersion.Split('.').All(part => part != "" && part.All(char.IsAsciiLetterOrDigit));
        var updates = new DirectoryInfo(UpdatesOf(isVersion ? gameVersion : "-"));
        IEnumerable<string> versions = (updates.Exists ? updates.GetDirectories() : [])
            .Where(update => File.Exists(Path.Combine(update.FullName, $"files.txt.{update.Name}")))
            .Select(update => update.Name);
        return versions.Prepend(PackagedVersion).MaxBy(ReleaseOf)!;
    }

    private FileInfo UpdatedFile(string gameVersion, string resourceVersion, string path) =>
        new(Path.Combine(UpdatesOf(gameVersion), resourceVersion, $"{path}.{resourceVersion}"));

    private string UpdatesOf(string gameVersion) => Path.Combine(Folder, "VerRes", gameVersion, "android");
}
