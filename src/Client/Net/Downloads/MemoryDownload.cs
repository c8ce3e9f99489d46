namespace Vexmoor.Client;

/// <summary>A file that is fetched into memory, over as many requests as it takes.</summary>
internal sealed class MemoryDownload
{
    /// <summary>The limit for a file whose size is not known beforehand.</summary>
    public const int LongestUnknown = 64 << 20;

    private static readonly TimeSpan Stall = TimeSpan.FromSeconds(5);

    private readonly MemoryStream _bytes = new();
    private readonly HttpTransfer _transfer;

    public MemoryDownload(long limit = LongestUnknown) => _transfer = new HttpTransfer(_bytes, limit);

    public long Length => _transfer.Length;

    /// <summary>Gives null when the file is whole, else the reason why not.</summary>
    public Task<string?> Fetch(string url, CancellationToken cancel) => _transfer.Fetch(url, Stall, cancel);

    public byte[] ToArray() => _bytes.ToArray();
}
