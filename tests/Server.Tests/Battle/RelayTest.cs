/*
 * Gives relay tests a server, an open match and links that record what is sent to them. Requests
 * go straight into the server through Ask, which returns the answer, and Login, Join, Begin and
 * Act build on it. Time is a plain counter handed to Server.Update, so nothing happens between
 * calls unless a test lets time pass.
 */
using Vexmoor.Simulation;

namespace Vexmoor.Server.Tests;

/// <summary>A server with one open match: players 1 and 2 in one camp, 3 and the robot 4 in the other.</summary>
public abstract class RelayTest : IDisposable
{
    protected const ulong MatchId = 77;

    private long _nowMs;

    protected RelayTest()
    {
        PvpPlayerData[] players =
            [.. new uint[] { 1, 2, 3, 4 }.Select(i => new PvpPlayerData { Id = $"u{i}", Index = i, Camp = (i + 1) / 2, IsRobot = i == 4 })];
        // Replaced only while the in-memory records are in place, so the folder is not looked up
        // again once another kind is in use.
        if (BattleServices.Records is MemoryRecordFiles)
        {
            FolderRecordFiles.Use(ServerOptions.FindContentFolder());
        }

        Relay = new BattleRelay(new RelayMatch(MatchId, PVPMODE.VEXMOOR, players) { MaxGameSecs = 600 }, _nowMs);
        Server.Open(Relay);
    }

    protected BattleServer Server { get; } = new(new ManualTime(default));

    protected BattleRelay Relay { get; }

    protected LogCapture Log { get; } = new();

    /// <summary>
    /// The operations in the order they were taken, each with the player who sent it, who need not
    /// be the player it acts for.
    /// </summary>
    protected IEnumerable<(uint Sender, SEQTYPE Type)> Stream =>
        Relay.Sequences.SelectMany(sequence => sequence.PlayerSeq)
            .SelectMany(sender => sender.SeqData.Select(data => (sender.Index, data.Type)));

    public void Dispose()
    {
        Log.Dispose();
        GC.SuppressFinalize(this);
    }

    protected CSRspBody Ask(Link link, CSTcpMsg request)
    {
        Server.Receive(link, request);
        // Notices may follow the answer, so the last response is taken and not the last message.
        // The server has to answer within Receive, or an earlier answer would be returned.
        return link.Received.Last(message => message.MessageType == CSTcpMsgType.Response).Rsp;
    }

    protected CSRspBody Login(Link link, string userId, ulong matchId = MatchId) =>
        Ask(link, new(CSMsgID.REQ_PVP_LOGIN) { Req = { PvpLogin = new() { Id = userId, PvpId = matchId } } });

    protected Link Join(int player)
    {
        var link = new Link();
        Login(link, $"u{player}");
        Ask(link, new(CSMsgID.REQ_PVP_PLAYER_READY));
        return link;
    }

    protected Link[] Begin()
    {
        Link[] links = [Join(1), Join(2), Join(3)];
        // Two updates, which start the match and leave exactly one sequence in it, with a Ts of
        // 50.
        Pass(100);
        return links;
    }

    protected void Pass(int ms)
    {
        // Moves in steps of 50, so an amount between two steps is rounded up: 75 passes 100.
        for (long end = _nowMs + ms; _nowMs < end;)
        {
            Server.Update(_nowMs += 50);
        }
    }

    /// <summary>Time in which nobody calls the server, as when its machine sleeps.</summary>
    protected void StandStill(int ms) => _nowMs += ms;

    protected RESULT Act(Link link, SeqData operation) =>
        Ask(link, new(CSMsgID.REQ_REP_PVP_ACTION) { Req = { RepPvpAction = new() { Data = operation } } }).ErrCode;

    protected sealed class Link : IRelayLink
    {
        public List<CSTcpMsg> Received { get; } = [];

        public (byte[] Bytes, int AfterMessages) Key { get; private set; }

        public bool IsClosed { get; private set; }

        public CSNtfBody[] Heard(CSMsgID id) => [.. Received.Where(message => message.Head.MsgId == id).Select(message => message.Ntf)];

        public void Send(CSTcpMsg message) => Received.Add(message);

        /// <summary>
        /// Notes how many messages came before the key, which lets a test check the order of the
        /// two.
        /// </summary>
        public void UseKey(byte[] key) => Key = (key, Received.Count);

        public void Close() => IsClosed = true;
    }
}
