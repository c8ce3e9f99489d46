namespace Vexmoor.Server;

/// <summary>The files that anybody may fetch over HTTP: "Public" in the server's folder, then those that came with the game.</summary>
public sealed class PublicFiles(ServerOptions options)
{
    public const string FolderName = "Public";

    public string Folder { get; } = Directory.CreateDirectory(Path.Combine(options.Folder, FolderName)).FullName;

    public string PackagedFolder { get; } = Path.GetFullPath(Path.Combine(options.ContentFolder, TableFile.ServerFolder, FolderName));

    public bool Has(string path) => File.Exists(Path.Combine(Folder, path)) || File.Exists(Path.Combine(PackagedFolder, path));

    /// <summary>Writes a file whole. It is no part of a transaction: write it before the record that names it is saved.</summary>
    public void Write(string path, ReadOnlySpan<byte> bytes) => SafeFile.Write(Path.Combine(Folder, path), bytes);

    /// <summary>Call it after the commit that forgets the file.</summary>
    public void Delete(string path) => File.Delete(Path.Combine(Folder, path));
}
