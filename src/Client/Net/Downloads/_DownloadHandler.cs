namespace Vexmoor.Client;

/// <summary>
/// A large file that is fetched straight to the disk. It grows as "name.temp", across runs of the game, and gets its name when it is
/// whole; the file "url" beside it says which address the bytes came from.
/// </summary>
internal sealed class _DownloadHandler : IDisposable
{
    private static readonly TimeSpan Stall = TimeSpan.FromSeconds(30);

    private readonly string _url;
    private readonly string _savePath;
    private readonly FileStream _file;
    private readonly HttpTransfer _transfer;

    /// <summary>Bytes that came from another address are thrown away.</summary>
    public _DownloadHandler(string url, string savePath, long size)
    {
        _url = url;
        _savePath = savePath;
        string marker = Path.Combine(Path.GetDirectoryName(savePath)!, "url");
        if (Utility.SafeReadAllText(marker)?.Trim() != url)
        {
            Utility.EnsureParentFolder(marker);
            File.Delete(TempPath);
            Utility.SafeWriteAllText(marker, url);
        }

        _file = new FileStream(TempPath, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read, bufferSize: 0);
        _transfer = new HttpTransfer(_file, size);
    }

    public long DownedLength => _transfer.Length;

    private string TempPath => _savePath + ".temp";

    /// <summary>Gives null when the whole file lies under its name, else the reason why not.</summary>
    public async Task<string?> Fetch(CancellationToken cancel)
    {
        if (await _transfer.Fetch(_url, Stall, cancel) is { } error)
        {
            return error;
        }

        _file.Dispose();
        File.Move(TempPath, _savePath, overwrite: true);
        return null;
    }

    public void Dispose() => _file.Dispose();
}
