using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Google.Protobuf;

namespace Vexmoor.Client.Tests;

public class ContentServerTests : ClientTest
{
    private static readonly Award Record = new() { Id = 7, Count = 3 };

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentQueue<string> _asked = [];

    public ContentServerTests()
    {
        _listener.Start();
        _ = Task.Run(Serve);
    }

    public override void Dispose()
    {
        _listener.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData("a", 3, "a a a", false)]
    [InlineData("a b", 3, "b a b", false)]
    [InlineData("a b good", 1, "b", false)]
    [InlineData("good b", 3, "b good", true)]
    [InlineData("", 3, "", false)]
    public void DownloadsGoRoundTheServersFromTheSecond(string servers, int tries, string asked, bool succeeds)
    {
        Assert.Equal(succeeds ? Record : null, Fetch(servers, "matches/1", tries));
        Assert.Equal(asked, string.Join(' ', _asked));
    }

    [Fact]
    public void ACopyIsUsedUntilItIsDeletedOrDamaged()
    {
        Assert.Equal((Record, Record), (Fetch("good", "1"), Fetch("good", "1")));
        Assert.Single(_asked);

        CdnPbData<Award>.DeleteFile("1", inCache: true);
        Assert.Equal(Record, Fetch("good", "1"));
        File.WriteAllBytes(Utility.CachePath + "/cdn/1", [0x0A, 0x7F]);
        Assert.Equal(Record, Fetch("good", "1"));
        Assert.Equal(3, _asked.Count);
    }

    [Fact]
    public void ADamagedDownloadFailsAndIsNotKept()
    {
        Assert.Null(Fetch("junk", "1", tries: 3));
        Assert.False(File.Exists(Utility.CachePath + "/cdn/1"));
    }

    [Theory]
    [InlineData("../escaped")]
    [InlineData("a/..\\..\\escaped")]
    [InlineData("../cdn/back")]
    [InlineData("/tmp/escaped")]
    [InlineData("\\\\host\\share")]
    [InlineData("line\r\nbreak")]
    [InlineData("folder/")]
    [InlineData(".")]
    [InlineData("")]
    public void APathThatLeavesTheFolderIsRefused(string path)
    {
        Assert.Null(Fetch("good", path));
        Assert.Empty(_asked);
    }

    private Award? Fetch(string servers, string path, int tries = 1)
    {
        List<Award?> answers = [];
        string[] addresses =
            [.. servers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => $"http://{_listener.LocalEndpoint}/{name}")];
        CdnPbData<Award> request = CdnPbData<Award>.ReqFileData(addresses, path, answers.Add, inCache: true, tries);
        FramesUntil(() => request.State != DataState.Downloading);
        return Assert.Single(answers);
    }

    /// <summary>The first folder of an address plays a server of its own.</summary>
    private async Task Serve()
    {
        while (true)
        {
            using TcpClient client = await _listener.AcceptTcpClientAsync();
            using var reader = new StreamReader(client.GetStream());
            string server = (await reader.ReadLineAsync())!.Split('/')[1];
            while (await reader.ReadLineAsync() is { Length: > 0 })
                continue;

            _asked.Enqueue(server);
            byte[] body = server switch { "good" => Record.ToByteArray(), "junk" => [0x0A, 0x7F], _ => [] };
            string head = $"HTTP/1.1 {(body.Length > 0 ? 200 : 404)} X\r\nConnection: close\r\nContent-Length: {body.Length}\r\n\r\n";
            await client.GetStream().WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. body]);
        }
    }
}
