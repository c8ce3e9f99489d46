/*
 * Runs CdnPbData against a loopback server on which the first folder of an address decides the
 * behaviour: "good" sends an award, "junk" sends bytes that do not parse, and other names get
 * null. Fetch turns server names into addresses, runs frames until the request is done and returns
 * its one answer. The server's list of paths shows how often, and in which order, it was asked.
 */
using Google.Protobuf;

namespace Vexmoor.Client.Tests;

public class ContentServerTests : ClientTest
{
    private static readonly Award Record = new() { Id = 7, Count = 3 };

    private readonly LoopbackServer _server = new(path => ServerOf(path) switch
    {
        "good" => Record.ToByteArray(),
        "junk" => [0x0A, 0x7F],
        _ => null,
    });

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Tries start at the second server and wrap round, so "a b" with three tries asks b, a, b.
    /// With one try "a b good" ends at b and never reaches the server that would have answered.
    /// </summary>
    [Theory]
    [InlineData("a", 3, "a a a", false)]
    [InlineData("a b", 3, "b a b", false)]
    [InlineData("a b good", 1, "b", false)]
    [InlineData("good b", 3, "b good", true)]
    [InlineData("", 3, "", false)]
    public void DownloadsGoRoundTheServersFromTheSecond(string servers, int tries, string asked, bool succeeds)
    {
        Assert.Equal(succeeds ? Record : null, Fetch(servers, "matches/1", tries));
        Assert.Equal(asked, string.Join(' ', _server.Paths.Select(ServerOf)));
    }

    [Fact]
    public void ACopyIsUsedUntilItIsDeletedOrDamaged()
    {
        Assert.Equal((Record, Record), (Fetch("good", "1"), Fetch("good", "1")));
        Assert.Single(_server.Paths);

        CdnPbData<Award>.DeleteFile("1", inCache: true);
        Assert.Equal(Record, Fetch("good", "1"));
        File.WriteAllBytes(Utility.CachePath + "/cdn/1", [0x0A, 0x7F]);
        Assert.Equal(Record, Fetch("good", "1"));
        // One request for the first fetch, one after the deletion and one after the damage. The
        // second fetch was served from the copy.
        Assert.Equal(3, _server.Paths.Count);
        AcceptErrors("is damaged");
    }

    [Fact]
    public void ADamagedDownloadFailsAndIsNotKept()
    {
        Assert.Null(Fetch("junk", "1", tries: 3));
        Assert.False(File.Exists(Utility.CachePath + "/cdn/1"));
        AcceptErrors("is damaged");
    }

    /// <summary>
    /// Even "../cdn/back", which would end up inside the folder again, is refused.
    /// </summary>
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
        // The refusal comes before the network, although this server would have sent the award.
        Assert.Empty(_server.Paths);
        AcceptErrors("leads out");
    }

    /// <summary>The first folder of an address plays a server of its own.</summary>
    private static string ServerOf(string path) => path.Split('/')[1];

    private Award? Fetch(string servers, string path, int tries = 1)
    {
        List<Award?> answers = [];
        string[] addresses =
            [.. servers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => $"{_server.Address}/{name}")];
        var request = CdnPbData<Award>.ReqFileData(addresses, path, answers.Add, inCache: true, tries);
        FramesUntil(() => request.State != DataState.Downloading);
        // Fails too if the callback ran twice or not at all.
        return Assert.Single(answers);
    }
}
