/*
 * Tests TcpNetwork from connecting to failure against the scripted server: keys, timeouts, damaged
 * streams, heartbeats and bad addresses. Each test calls Open, which hooks the network's Update
 * into the scheduler, and then moves time with Frames and Pass. Ask and Hear write to the same
 * list, _heard, so its order shows whether a request's callback or a message handler came first.
 * Expect takes the client's next request from the peer.
 */
using Google.Protobuf;
using static Vexmoor.Protocol.CSMsgID;

namespace Vexmoor.Client.Tests;

public sealed class TransportTests : PeerTest
{
    private readonly List<string> _heard = [];
    private TcpNetwork _network = null!;

    public override void Dispose()
    {
        // The network is still null if a test ends before Open.
        _network?.Disconnect();
        base.Dispose();
    }

    [Fact]
    public void TheFrameBehindTheServerIdIsReadWithTheNewKeyHoweverTheStreamIsCut()
    {
        Open(needSvrId: true);
        Ask(REQ_PVP);
        byte[] granted = Peer.Pack(ScriptedPeer.AnswerTo(Expect(REQ_APPLY_HALL_SERVER),
            answer => answer.ApplyHallServer = new() { ServerId = 7, Key = ByteString.CopyFromUtf8(ScriptedPeer.SecondKey) }));
        // The grant is packed with the first key and the notice with the second, so the switch has
        // to fall between the two Pack calls.
        Peer.Key = ScriptedPeer.SecondKey;
        byte[] notice = Peer.Pack(new CSTcpMsg(NTF_PVP));
        // The first notice arrives in one piece with the grant, and the second follows byte by
        // byte with a frame after each.
        Peer.Send([.. granted, .. notice]);
        foreach (byte one in notice)
        {
            Peer.Send([one]);
            Frames(1, 0);
        }

        FramesUntil(() => _heard.Count == 2);
        // The request was asked before the grant came; it must have waited and then left with the
        // granted server id.
        Assert.Equal(7u, Expect(REQ_PVP).Head.ServerId);
    }

    [Theory]
    [InlineData(RESULT.FAIL, ScriptedPeer.SecondKey)]
    [InlineData(RESULT.SUCCESS, "short")]
    [InlineData(RESULT.SUCCESS, null)]
    public void ABadServerIdAnswerClosesTheLineBeforeAnythingIsSent(RESULT result, string? key)
    {
        Open(needSvrId: true);
        // With a null key the answer carries no ApplyHallServer at all, which differs from one
        // with a bad key.
        Peer.Answer(Expect(REQ_APPLY_HALL_SERVER), answer =>
            (answer.ErrCode, answer.ApplyHallServer) = (result, key == null ? null : new() { Key = ByteString.CopyFromUtf8(key) }));
        AssertClosedWith(10060);
    }

    [Fact]
    public void ResponsesFindTheirRequestsAndALateOneOnlyTheHandlers()
    {
        Open();
        Ask(REQ_PVP, "late");
        Ask(REQ_PVP, "patient", checkTimeout: false);
        (CSTcpMsg late, CSTcpMsg patient) = (Expect(REQ_PVP), Expect(REQ_PVP));
        // Nothing has failed after 4.5 seconds, but after 5.5 the request with a timeout has. The
        // patient one, asked with checkTimeout false, goes on waiting.
        Pass(4.5);
        Assert.Empty(_heard);
        Pass(1);
        Peer.Answer(late);
        Peer.Answer(patient);
        FramesUntil(() => _heard.Count == 4);

        // The late answer reaches the handler alone; the patient one reaches its callback first
        // and the handler after it.
        Assert.Equal(["late failed", "RSP_PVP", "patient answered", "RSP_PVP"], _heard);
        Assert.Equal(1000, _network.MaxDelayMs);
        Assert.False(_network.IsWaittingMsg(RSP_PVP));
    }

    [Fact]
    public void ADamagedAnswerIsNoSuccessAndTheLineGoesOn()
    {
        Open();
        Ask(REQ_PVP);
        byte[] frame = Peer.Pack(ScriptedPeer.AnswerTo(Expect(REQ_PVP)));
        // Changes the last byte but not the length, so the notice behind it can still be found.
        // The request then ends by its timeout, which is why its failure is heard second.
        frame[^1] ^= 0x55;
        Peer.Send(frame);
        Peer.Send(new CSTcpMsg(NTF_PVP));
        FramesUntil(() => _heard.Count > 0);
        Pass(5.5);

        Assert.Equal(["NTF_PVP", "request failed"], _heard);
    }

    [Theory]
    [InlineData("03FFFFFF", SocketErrorEx.UnpackMsgError)]
    [InlineData("0808011080808080 04", SocketErrorEx.UnpackMsgError)]
    [InlineData("0608011010", SocketErrorEx.ReadStreamFail1)]
    public void AStreamThatIsGarbledOrCutFailsTheWrittenRequestsAndKeepsTheQueuedOnes(string hex, int code)
    {
        Open();
        Ask(REQ_PVP, "written");
        // Makes sure that the first request is on the line before sending pauses; the second then
        // stays in the queue.
        Expect(REQ_PVP);
        _network.PauseSend = true;
        Ask(REQ_PVP_MATCH_CANCEL, "queued");
        // FromHexString accepts no spaces, so they are taken out first.
        Peer.Send(Convert.FromHexString(hex.Replace(" ", "")));
        Peer.Hangup();
        AssertClosedWith(code);
        Assert.Equal(["written failed"], _heard);

        _network.PauseSend = false;
        _network.Connect();
        // The queued request has outlived the lost line and goes out on the new one.
        Expect(REQ_PVP_MATCH_CANCEL);
    }

    [Fact]
    public void NoiseNeverThrowsOrAnswersARequest()
    {
        Open();
        var random = new Random(5);
        for (int round = 0; round < 100; round++)
        {
            _network.Connect();
            Ask(REQ_PVP);
            byte[] frame = Peer.Pack(ScriptedPeer.AnswerTo(Expect(REQ_PVP), answer => answer.ErrMsg = new string('x', round * 3)));
            // Noise runs from a random place to the end and covers at least 17 bytes: the start is
            // at most Length - 17. It may also cover the whole frame.
            random.NextBytes(frame.AsSpan(random.Next(frame.Length - 16)));
            Peer.Send(frame);
            Peer.Hangup();
            FramesUntil(() => _network.State == NetworkState.Disconnected);
        }

        Assert.DoesNotContain("request answered", _heard);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ASilentServerIsDroppedFiveSecondsAfterTheHeartbeatButALongFrameIsNoSilence()
    {
        Open();
        FramesUntil(() => Peer.Read() == null && _network.State == NetworkState.Active);
        // The heartbeat is expected between 15.5 and 16.5 seconds after the line has become quiet.
        Pass(15.5);
        Assert.False(_network.IsWaittingMsg(RSP_HEART));
        Pass(1);
        Peer.Answer(Expect(REQ_HEART));
        Pass(10);
        Assert.Equal(NetworkState.Active, _network.State);

        // Together with the 10 seconds before, 16.5 have passed since the answer, so the next
        // heartbeat is out. Left unanswered, it lets the line live for 4.5 seconds more but not
        // for 5.5.
        Pass(6.5);
        Expect(REQ_HEART);
        Pass(4.5);
        Assert.Equal(NetworkState.Active, _network.State);
        Pass(1);
        Assert.Equal((NetworkState.Disconnected, 100002), (_network.State, _network.GetErrorCode()));
        Assert.False(_network.IsWaittingMsg(RSP_HEART));
    }

    [Fact]
    public void AFailingHandlerAndAnOversizedRequestHoldUpNothingElse()
    {
        Open(first: new Thrower());
        // 2 << 20 is 2,097,152 characters. The request must fail at once, without blocking the one
        // asked after it.
        var huge = new CSTcpMsg(REQ_PVP_CHAT) { Req = { PvpChat = new() { Content = new string('x', 2 << 20) } } };
        _network.Send(huge, answer => _heard.Add($"huge {answer == null}"));
        Ask(REQ_PVP);
        Expect(REQ_PVP);
        Peer.Send(new CSTcpMsg(NTF_PVP));
        Peer.Send(new CSTcpMsg(NTF_PROBE_NET_DELAY) { Ntf = { ProbeNetDelay = new() { Number = 9 } } });

        // The test never asks for this request: the network sends it by itself in reply to the
        // notice, with the same number.
        Assert.Equal(9, Expect(REQ_PROBE_NET_DELAY).Req.ProbeNetDelay.Number);
        Assert.Equal(["huge True", "NTF_PVP"], _heard);
        Assert.Equal(2, Errors.Length);
    }

    [Theory]
    [InlineData("127.0.0.1:1")]
    [InlineData("127.0.0.1:70000")]
    [InlineData("127.0.0.1")]
    [InlineData(":3063")]
    public void AnAddressThatLeadsNowhereTellsEveryWaiterOnceAndCountsAsOneFailure(string address)
    {
        Open();
        _network.Disconnect();
        _network.ServerAddr = address;
        List<bool> results = [];
        _network.WaitConnectResult(results.Add);
        _network.WaitConnectResult(results.Add);
        FramesUntil(() => results.Count > 0);
        // Called twice on purpose: one failed attempt must raise the count by 1 only.
        _network.CheckConnectFailed();
        _network.CheckConnectFailed();

        Assert.Equal([false, false], results);
        Assert.Equal(1, NetworkProbeMgr.Instance.GetConFailedCnt(_network.ServerAddr.ToString()));
    }

    private void Open(bool needSvrId = false, object? first = null)
    {
        _network = new TcpNetwork(needSvrId) { ServerAddr = Peer.Address, HeartbeatInterval = 20 };
        _network.RegisterMsgCallback(first);
        // Registered after first, so that a handler that throws stands ahead of Hear.
        _network.RegisterMsgCallback(this);
        Scheduler.Instance.AddLoopTask(_network.Update);
        _network.Connect();
    }

    private void Ask(CSMsgID id, string name = "request", bool checkTimeout = true) =>
        _network.Send(new CSTcpMsg(id), answer => _heard.Add(answer == null ? $"{name} failed" : $"{name} answered"), checkTimeout);

    private void AssertClosedWith(int code)
    {
        FramesUntil(() => _network.State == NetworkState.Disconnected);
        Assert.Equal(code, _network.GetErrorCode());
    }

    [CsTcpMsgCallback(NTF_PVP)]
    [CsTcpMsgCallback(RSP_PVP)]
    private void Hear(CSTcpMsg msg) => _heard.Add($"{msg.Head.MsgId}");

    private sealed class Thrower
    {
        [CsTcpMsgCallback(NTF_PVP)]
        private void Hear(CSTcpMsg msg) => throw new InvalidOperationException("broken");
    }
}
