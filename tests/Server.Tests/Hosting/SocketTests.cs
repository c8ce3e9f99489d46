/*
 * Starts a real server with sockets through ServerTest and checks from the client's side how its
 * listeners behave. Game lines (Hall, Chat and Battle) are opened either by SocketClient.ToHall,
 * which starts from the invitation and the HTTP client, or by Connect, which goes straight to a
 * port of the host. Lines meant to be refused are awaited through Closed, while healthy ones prove
 * themselves by answering a heartbeat. Other tests fetch published files over HTTP, or start
 * further ServerHost objects beside the running one to see how a start fails or picks its ports.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Vexmoor.Simulation;

namespace Vexmoor.Server.Tests;

public sealed class SocketTests() : ServerTest(new TestServerOptions { HasSockets = true })
{
    private static readonly HttpClient Http = new();
    // The reply must carry this same time back, so one comparison shows that a line is open and
    // answers its own request.
    private static readonly CSReqHeart Beat = new() { Time = 638000000000000000 };

    private Invitation Invitation => Server.Host!.Invitation;

    [Fact]
    public async Task DamagedOrOversizedTrafficEndsOnlyItsOwnLine()
    {
        using SocketClient healthy = await SocketClient.ToHall(Invitation, Http);
        // Each entry builds the bytes to send from the line that will send them, because Pack
        // belongs to a client. The third cuts a packed login down to its first 20 bytes, so the
        // frame never becomes whole; the fourth is whole but holds 500,000 characters.
        Func<SocketClient, byte[]>[] attacks =
        [
            _ => [3, 0xFF, 0xFF, 0xFF],
            _ => [4, 0x08, 0x01, 0x10, 0x03, 1, 2, 3],
            line => line.Pack(Requests.Of(new CSReqLogin { OsVersion = RandomNumberGenerator.GetHexString(40_000) }))[..20],
            line => line.Pack(Requests.Of(new CSReqLogin { OsVersion = new string('x', 500_000) })),
            line => line.Pack(new CSTcpMsg(CSMsgID.REQ_APPLY_HALL_SERVER)),
        ];
        // Three kinds times five attacks make fifteen lines. Each attack gets a fresh one, since
        // the server is expected to close it.
        foreach (LineKind kind in new[] { LineKind.Hall, LineKind.Chat, LineKind.Battle })
        {
            foreach (Func<SocketClient, byte[]> attack in attacks)
            {
                using SocketClient line = Connect(kind);
                line.SendBytes(attack(line));
                await line.Closed;
            }
        }

        // This line was opened before the attacks and stayed open through all of them, so its
        // answer shows that the damage did not spread.
        Assert.Equal(Beat.Time, (await healthy.Request(Beat)).Heart.Time);
    }

    [Fact]
    public async Task AFrameMayComeInPiecesAndBeLargerOnceLoggedIn()
    {
        using SocketClient line = await SocketClient.ToHall(Invitation, Http);
        // The login frame goes out one byte per send, so the server must collect the pieces until
        // the frame is complete. The notice awaited afterwards arrives only if that worked.
        foreach (byte piece in line.Pack(Requests.Of(Requests.NewLogin())))
        {
            line.SendBytes([piece]);
        }

        await line.Hear(CSMsgID.NTF_BIND_ACCOUNTS);
        // 500 keys of 60 characters are 30,000 characters in one request. They are random, yet the
        // reply must have an entry for each of them.
        string[] keys = [.. Enumerable.Range(0, 500).Select(_ => RandomNumberGenerator.GetHexString(60))];
        Assert.Equal(500, (await line.Request(new CSReqGetLanguageData { Kyes = { keys } })).GetLanguageData.Datas.Count);

        // A login raises the limit but does not remove it: 70,000 ids take at least one byte each,
        // and that closes the line.
        line.SendBytes(line.Pack(Requests.Of(new CSReqRemoveExpireItem { Ids = { Enumerable.Repeat(1u, 70_000) } })));
        await line.Closed;
    }

    [Fact]
    public async Task ABattleLineTakesTheReportOfALateMatchOfEightPeople_AndNoneThreeTimesAsLong()
    {
        using SocketClient hall = await SocketClient.ToHall(Invitation, Http);
        // Kept in a variable because the battle login below must name the same device as the hall
        // login.
        CSReqLogin login = Requests.NewLogin();
        string id = (await hall.Request(login)).Login.Id;
        await hall.Request(new CSReqPvp());
        // Longer than the three seconds a lone player waits, so the match is found without a
        // second person.
        Server.Pass(4);
        CSNtfPvp found = (await hall.Hear(CSMsgID.NTF_PVP)).Pvp;
        using var battle = new SocketClient(found.PvpTCPSvrAddr, Invitation.Key);
        await battle.Request(new CSReqPvpLogin { PvpId = found.PvpId, Id = id, DeviceId = login.DeviceId });

        // A match belongs to its thread, and the server may compute another on this one.
        CSReqPvpEnd report = await Task.Factory.StartNew(
            ReportOfALateMatch, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        // Keeps the sample honest: the report must have between 92,160 and 135,168 bytes, or the
        // two checks below would no longer test sizes near a real late match.
        Assert.InRange(report.CalculateSize(), 90 << 10, 132 << 10);
        // FAIL is the wanted answer here. It shows that a frame of this size was read and handled,
        // although the report belongs to no running match.
        Assert.Equal(RESULT.FAIL, (await battle.Request(report)).ErrCode);

        // The size is taken before the zeros are added, and each zero takes one byte, so a report
        // of 100,000 bytes grows to about 300,000.
        report.Stat.MvpSkills.AddRange(new uint[2 * report.CalculateSize()]);
        battle.SendBytes(battle.Pack(Requests.Of(report)));
        await battle.Closed;
    }

    [Fact]
    public async Task ALineThatIsSilentForAMinuteIsClosedAndTheOthersHearOfTheStop()
    {
        using SocketClient silent = await SocketClient.ToHall(Invitation, Http);
        using SocketClient talking = Connect(LineKind.Battle);
        // The silent line reaches 40 + 21 = 61 seconds without a word. The talking one sends a
        // heartbeat after 40, so it has been quiet for only 21 and must stay open.
        Server.Pass(40);
        await talking.Request(Beat);
        Server.Pass(21);
        await silent.Closed;

        Server.Host!.Dispose();
        Assert.Equal(REASON.SERVER_STOPING, (await talking.Hear(CSMsgID.NTF_KICKOFF)).KickOff.Reason);
    }

    [Fact]
    public async Task ALineThatDoesNotReadIsClosed()
    {
        using SocketClient packer = Connect(LineKind.Hall);
        // This client only packs the frame. The bytes are sent by a bare TcpClient, because
        // nothing may read from the socket that plays deaf.
        string[] keys = [.. Enumerable.Range(0, 200).Select(_ => RandomNumberGenerator.GetHexString(60))];
        byte[] frame = packer.Pack(Requests.Of(new CSReqGetLanguageData { Kyes = { keys } }));
        // The small receive buffer is set before connecting, so that unread replies back up to the
        // server sooner.
        using var deaf = new TcpClient { ReceiveBufferSize = 4096 };
        await deaf.ConnectAsync(IPEndPoint.Parse(AddressOf(LineKind.Hall)));

        await Assert.ThrowsAsync<SocketException>(async () =>
        {
            // The loop has an end so that a server which never closes the line fails the test
            // instead of hanging it. SendAsync throws once the connection is gone.
            for (int i = 0; i < 20_000; i++)
            {
                await deaf.Client.SendAsync(frame);
            }
        });
    }

    [Fact]
    public async Task PublicFilesComeInRangesAndNothingElseComesAtAll()
    {
        Server.Get<PublicFiles>().Write("VerRes/1.0.0/android/2.0/files.txt.2.0", "0123456789"u8);
        using var request = new HttpRequestMessage(HttpMethod.Get, $"{Invitation.ContentUrl}/VerRes/1.0.0/android/2.0/files.txt.2.0");
        // An open range from offset 6 of a ten-byte file covers bytes 6 to 9, hence "6789".
        request.Headers.Range = new RangeHeaderValue(6, null);
        using HttpResponseMessage part = await Http.SendAsync(request);
        Assert.Equal((HttpStatusCode.PartialContent, "6789"), (part.StatusCode, await part.Content.ReadAsStringAsync()));

        // These requests are written by hand to a socket, because HttpClient would tidy dot
        // segments out of a path before sending it. Only the status line is read, and it may be
        // 400 or 404.
        foreach (string path in
            new[] { "/../server.db", "/%2e%2e/server.db", "/..%2fserver.db", "/..\\server.db", "/globalinfo.bin", "/VerRes/" })
        {
            using var client = new TcpClient();
            await client.ConnectAsync(Invitation.Address);
            await client.Client.SendAsync(Encoding.ASCII.GetBytes($"GET {path} HTTP/1.0\r\n\r\n"));
            Assert.Matches("^HTTP/1.1 40[04]", await new StreamReader(client.GetStream()).ReadLineAsync());
        }
    }

    [Fact]
    public async Task WhoDownloadsAFileWhileItsUpdateIsCorrectedGetsTheRestOfThatFile()
    {
        // Large enough that the body is still under way when the headers have arrived and the file
        // is replaced below.
        byte[] old = RandomNumberGenerator.GetBytes(20_000_000);
        Server.Publish("2.0", ("large", old));
        string url = $"{Invitation.ContentUrl}/VerRes/{PublishedUpdates.GameVersion}/android/2.0/large.2.0";
        // ResponseHeadersRead returns before the body is read. Without it the whole old file would
        // already be in memory at the second Publish.
        using (HttpResponseMessage begun = await Http.GetAsync(url, HttpCompletionOption.ResponseHeadersRead))
        {
            Server.Publish("2.0", ("large", [1, 2, 3]));
            Assert.Equal(old, await begun.Content.ReadAsByteArrayAsync());
        }

        Assert.Equal([1, 2, 3], await Http.GetByteArrayAsync(url));
    }

    [Fact]
    public void APortInUseALockedFileAndADamagedOneEachGiveOneLine()
    {
        string other = Directory.CreateDirectory(Path.Combine(Server.Folder, "other")).FullName;
        var options =
            new ServerOptions(other, ServerOptions.FindContentFolder()) { Tables = Server.Tables, FirstPort = 0, IsDurable = false };

        // The running server holds this port and, in the next case, its own folder. The third case
        // has neither given tables nor content to build them from.
        Assert.Contains("--port", FaultOf(options with { FirstPort = Invitation.Address.Port }));
        Assert.Contains("is locked", FaultOf(options with { Folder = Server.Folder }));
        Assert.Contains("Build or install", FaultOf(options with { Tables = null, ContentFolder = other }));

        string file = Path.Combine(other, Store.FileName);
        // Nothing here writes this file: it is left by the failed starts above, so those must come
        // first.
        byte[] whole = File.ReadAllBytes(file);
        // The damage comes in three forms: text that is no database, a file cut in half, and one
        // whose first 8192 bytes are intact while the rest is reversed.
        foreach (byte[] damaged in
            new byte[][] { "no database"u8.ToArray(), whole[..(whole.Length / 2)], [.. whole[..8192], .. whole[8192..].Reverse()] })
        {
            File.WriteAllBytes(file, damaged);
            Assert.Contains("is damaged", FaultOf(options));
            // A refused start must leave the file byte for byte as it was.
            Assert.Equal(damaged, File.ReadAllBytes(file));
        }
    }

    [Fact]
    public void APrivateServerGoesOnToOtherPortsButASharedOneDoesNot()
    {
        // FirstPort is left at its default here, so both hosts begin with the same choice of ports
        // and the second has to move on.
        ServerOptions OptionsOf(string name) =>
            new(Directory.CreateDirectory(Path.Combine(Server.Folder, name)).FullName, ServerOptions.FindContentFolder())
            {
                Tables = Server.Tables,
                IsDurable = false,
            };
        using var first = new ServerHost(OptionsOf("first"));
        using var second = new ServerHost(OptionsOf("second"));

        Assert.Empty(first.Ports.Intersect(second.Ports));
        // Only the options are asked here and no host is started. With IPAddress.Any there is a
        // single candidate port, so there is nothing to move on to.
        Assert.Equal([ServerOptions.UsualPort], (OptionsOf("shared") with { Address = IPAddress.Any }).FirstPorts);
    }

    [Fact]
    public async Task ARunningServerAlsoListensOnAnotherAddressAndKeepsItsLines()
    {
        if (OperatingSystem.IsMacOS())
        {
            // It has only one loopback address.
            return;
        }

        var network = IPAddress.Parse("127.0.0.2");
        Invitation shared = Invitation with { Address = new IPEndPoint(network, Invitation.Address.Port) };
        using SocketClient player = await SocketClient.ToHall(Invitation, Http);
        // Shows that the address is really closed before ListenOn; otherwise the success below
        // would prove nothing.
        await Assert.ThrowsAsync<HttpRequestException>(() => SocketClient.ToHall(shared, Http));

        Server.Host!.ListenOn(network);

        using SocketClient friend = await SocketClient.ToHall(shared, Http);
        Assert.Equal(Beat.Time, (await friend.Request(Beat)).Heart.Time);
        Assert.Equal(Beat.Time, (await player.Request(Beat)).Heart.Time);
        // The first ListenOn still holds this address and port, so asking again must fail with a
        // message and not pass silently.
        Assert.Contains("is taken", Assert.Throws<StartException>(() => Server.Host.ListenOn(network)).Message);
    }

    /// <summary>Of pairs, which last the longest. It names no match that runs.</summary>
    private static CSReqPvpEnd ReportOfALateMatch()
    {
        FolderRecordFiles.Use(ServerOptions.FindContentFolder());
        // Picks the first mode entry that offers TEAM_BATTLE. FindIndex gives -1 if the content
        // has none.
        int pairs = Array.FindIndex(BattleConfig.Instance.VexmoorModeCustom, mode => mode.Modes.Contains(PVPMODE.TEAM_BATTLE));
        using var match = new HeadlessMatch(BotMatch.Create(8, seed: 1, modeEntry: pairs));
        while (!match.Context.Finished)
        {
            match.Advance(100);
        }

        // Done after the match has ended and before the report is built, so that bots play it but
        // the report counts all eight as people.
        match.Context.PlayerMgr.PlayerList.ForEach(player => player.IsComputer = false);
        return BattleReports.End(match.Context);
    }

    // Starts a host that must fail, and returns the message for the caller to look into. The
    // message has to fit on one line.
    private static string FaultOf(ServerOptions options)
    {
        string fault = Assert.Throws<StartException>(() => new ServerHost(options)).Message;
        Assert.DoesNotContain('\n', fault);
        return fault;
    }

    // The number of the LineKind is the index into Ports, so the order of both must agree.
    private string AddressOf(LineKind kind) => $"127.0.0.1:{Server.Host!.Ports[(int)kind]}";

    private SocketClient Connect(LineKind kind) => new(AddressOf(kind), Invitation.Key);
}
