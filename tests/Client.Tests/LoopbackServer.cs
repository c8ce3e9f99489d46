using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vexmoor.Client.Tests;

/// <summary>An HTTP server on a free port of this machine, which notes what it is asked.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Func<string, byte[]?> _answer;

    /// <param name="answer">Gives the body for a path, or none for "not found". It runs on a worker.</param>
    public LoopbackServer(Func<string, byte[]?> answer)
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
            using var reader = new StreamReader(client.GetStream());
            string path = (await reader.ReadLineAsync())!.Split(' ')[1];
            while (await reader.ReadLineAsync() is { Length: > 0 })
            {
                continue;
            }

            Paths.Enqueue(path);
            byte[]? body = _answer(path);
            string head = $"HTTP/1.1 {(body is null ? 404 : 200)} X\r\nConnection: close\r\nContent-Length: {body?.Length ?? 0}\r\n\r\n";
            await client.GetStream().WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. body ?? []]);
        }
    }
}
