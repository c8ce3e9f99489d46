using System.Buffers;
using System.Net;
using System.Net.Http.Headers;

namespace Vexmoor.Client;

/// <summary>
/// The bytes of a file that have arrived so far. <see cref="Fetch"/> asks for the rest, so what a failed request has brought is not
/// lost. Only bytes of the file itself get in: never an error page, a repeat of the beginning, or more than the limit.
/// </summary>
/// <param name="bytes">Belongs to the worker while a fetch runs.</param>
/// <param name="limit">The longest file that is accepted.</param>
internal sealed class HttpTransfer(Stream bytes, long limit)
{
    private const int ChunkLength = 200 << 10;

    private static readonly HttpClient Http = new() { Timeout = Timeout.InfiniteTimeSpan };

    private long _length = bytes.Length;
    private long? _total;

    /// <summary>Any thread may read it.</summary>
    public long Length => Interlocked.Read(ref _length);

    /// <summary>The length that the server announces for the file; null when it gives none or does not have the file.</summary>
    public static async Task<long?> AskLength(string url, TimeSpan timeOut)
    {
        try
        {
            using var patience = new CancellationTokenSource(timeOut);
            using var request = new HttpRequestMessage(HttpMethod.Head, url);
            using HttpResponseMessage response = await Http.SendAsync(request, patience.Token);
            return response.StatusCode == HttpStatusCode.OK ? response.Content.Headers.ContentLength : null;
        }
        catch (Exception fault) when (IsFault(fault))
        {
            return null;
        }
    }

    /// <summary>Gives null when the file is whole, else the reason why not.</summary>
    /// <param name="stall">How long the server may send nothing.</param>
    public async Task<string?> Fetch(string url, TimeSpan stall, CancellationToken cancel)
    {
        try
        {
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancel);
            patience.CancelAfter(stall);
            using var request = new HttpRequestMessage(HttpMethod.Get, url) { Headers = { Range = new RangeHeaderValue(Length, null) } };
            using HttpResponseMessage response = await Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            Accept(response);
            await Append(await response.Content.ReadAsStreamAsync(patience.Token), patience, stall);
            return _total == null || Length == _total ? null : $"Only {Length} of {_total} bytes have come.";
        }
        catch (Exception fault) when (IsFault(fault))
        {
            return fault is OperationCanceledException ? "The server has stopped answering." : fault.Message;
        }
    }

    private static bool IsFault(Exception fault) => fault is HttpRequestException or IOException or OperationCanceledException
        or InvalidOperationException or NotSupportedException or UriFormatException;

    private void Accept(HttpResponseMessage response)
    {
        switch (response.StatusCode)
        {
            case HttpStatusCode.OK:
                Restart();
                _total = response.Content.Headers.ContentLength;
                break;
            case HttpStatusCode.PartialContent when response.Content.Headers.ContentRange is { } range && Continues(range):
                _total = range.Length;
                break;
            case HttpStatusCode.PartialContent or HttpStatusCode.RequestedRangeNotSatisfiable:
                Restart();
                throw new IOException("The server's file does not fit what has come before.");
            default:
                throw new IOException($"responseCode:{(int)response.StatusCode}");
        }

        RefuseAboveLimit(_total ?? 0);
    }

    private bool Continues(ContentRangeHeaderValue range) => range.From == Length && (_total == null || range.Length == _total);

    private async Task Append(Stream body, CancellationTokenSource patience, TimeSpan stall)
    {
        byte[] chunk = ArrayPool<byte>.Shared.Rent(ChunkLength);
        try
        {
            bytes.Position = Length;
            while (await body.ReadAsync(chunk, patience.Token) is > 0 and int count)
            {
                RefuseAboveLimit(Length + count);
                bytes.Write(chunk, 0, count);
                Interlocked.Add(ref _length, count);
                patience.CancelAfter(stall);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(chunk);
        }
    }

    private void RefuseAboveLimit(long length)
    {
        if (length > limit)
        {
            Restart();
            throw new IOException($"The file has more than the {limit} bytes that it may have.");
        }
    }

    private void Restart()
    {
        bytes.SetLength(0);
        Interlocked.Exchange(ref _length, 0);
        _total = null;
    }
}
