using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vexmoor.Client.Tests;

/// <summary>An HTTP server on a free port of this machine, which notes what it is asked.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Func<string, int, HttpAnswer> _answer;

    /// <param name="answer">Gives the body for a path, or none for "not found". It runs on a worker.</param>
    public LoopbackServer(Func<string, byte[]?> answer)
        : this((path, _) => answer(path) is { } body ? new HttpAnswer(200, body) : new HttpAnswer(404, []))
    {
    }

    /// <param name="answer">Takes the path and the first byte that is asked for.</param>
    public LoopbackServer(Func<string, int, HttpAnswer> answer)
    {
        // A proxy that the machine's environment names would get these requests too.
        HttpClient.DefaultProxy = new WebProxy();
        _answer = answer;
        _listener.Start();
        _ = Task.Run(Serve);
    }

    public string Address => $"http://{_listener.LocalEndpoint}";

    public ConcurrentQueue<string> Paths { get; } = new();

    public void Dispose() => _listener.Dispose();

    private async Task Serve()
    {
        while (true)
        {
            using TcpClient client = await _listener.AcceptTcpClientAsync();

            // A client may hang up on an answer that it does not like.
            await Answer(client.GetStream()).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    private async Task Answer(NetworkStream stream)
    {
        const string RangeHeader = "Range: bytes=";
        using var reader = new StreamReader(stream);
        string[] request = (await reader.ReadLineAsync())!.Split(' ');
        int from = 0;
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
        {
            from = header.StartsWith(RangeHeader, StringComparison.Ordinal) ? int.Parse(header[RangeHeader.Length..^1]) : from;
        }

        Paths.Enqueue(request[1]);
        HttpAnswer answer = _answer(request[1], from);
        string range = answer.Status == 206 ? $"Content-Range: bytes {answer.From}-{answer.Body.Length - 1}/{answer.Body.Length}\r\n" : "";
        string head = $"HTTP/1.1 {answer.Status} X\r\nConnection: close\r\n{range}"
            + $"Content-Length: {answer.Body.Length - answer.From}\r\n\r\n";
        byte[] sent = request[0] == "HEAD" ? [] : answer.Body[answer.From..(answer.CutAt ?? answer.Body.Length)];
        int half = answer.Rest == null ? sent.Length : sent.Length / 2;
        await stream.WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. sent[..half]]);
        await (answer.Rest ?? Task.CompletedTask);
        await stream.WriteAsync(sent.AsMemory(half));
    }
}

/// <summary>Announces the body from <paramref name="From"/> to its end, and may break off before.</summary>
/// <param name="Rest">The second half waits for this.</param>
internal sealed record HttpAnswer(int Status, byte[] Body, int From = 0, int? CutAt = null, Task? Rest = null);
