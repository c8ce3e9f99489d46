/*
 * Drives one relay through login, loading, play and departure, and checks who is let in and when a
 * match starts, pauses and is dropped. The tests use the helpers of RelayTest, in which time moves
 * only by Pass and StandStill, so each limit is probed from both sides without waiting. Answers
 * come back from Ask and Login, while notices are read from what each Link has recorded.
 */
namespace Vexmoor.Server.Tests;

public class AdmissionTests : RelayTest
{
    [Theory]
    [InlineData("stranger", MatchId)]
    [InlineData("u4", MatchId)]
    [InlineData("u1", MatchId + 1)]
    public void OnlyTheListedHumansGetIn(string userId, ulong matchId)
    {
        var link = new Link();
        Assert.Equal(RESULT.AUTHENTIC_FAIL, Login(link, userId, matchId).ErrCode);

        // The match has to be running here, or the missing sequences would prove nothing: a
        // refused link gets neither the repeat it asks for nor the live notices.
        Begin();
        Assert.Equal(RESULT.AUTHENTIC_FAIL, Ask(link, new(CSMsgID.REQ_PVP_SEQS)).ErrCode);
        Assert.Empty(link.Heard(CSMsgID.NTF_PVP_SEQ));
    }

    [Fact]
    public void ANewLoginReplacesTheOldLineAndGetsAFreshKeyAfterItsAnswer()
    {
        Link old = Begin()[0], fresh = new();
        CSRspPvpLogin answer = Login(fresh, "u1").PvpLogin;

        Assert.Equal((true, 1u, 0u, 4), (old.IsClosed, answer.CurSeq, answer.LoadingUILeftTime, answer.Players.Count));
        Assert.Equal(answer.TcpKey, fresh.Key.Bytes);
        Assert.NotEqual(old.Key.Bytes, fresh.Key.Bytes);
        // One message had arrived when the key was set, so the login answer that carries the key
        // went out before it.
        Assert.Equal(1, fresh.Key.AfterMessages);
        Assert.Equal(RESULT.AUTHENTIC_FAIL, Login(fresh, "u2").ErrCode);
    }

    [Fact]
    public void LoadingIsPassedOnAndEndsWhenAllAreReady()
    {
        Link first = Join(1), second = new();
        Assert.Equal(["u1"], Login(second, "u2").PvpLogin.ReadyPlayers);
        Ask(second, new(CSMsgID.REQ_LOADING_PROGRESS) { Req = { LoadingProgress = new() { Progress = 900 } } });
        Join(3);
        Pass(1000);
        Assert.False(Relay.HasBegun);

        Ask(second, new(CSMsgID.REQ_PVP_PLAYER_READY));
        Pass(50);
        Assert.Equal(
            [CSMsgID.NTF_LOADING_PROGRESS, CSMsgID.NTF_PVP_PLAYER_READY,
                CSMsgID.NTF_PVP_PLAYER_READY, CSMsgID.NTF_PVP_BEGIN, CSMsgID.NTF_PVP_SEQ],
            first.Received.Skip(2).Select(message => message.Head.MsgId));
        // The two messages skipped above are the answers to Join; the reported progress of 900
        // arrives cut to 100.
        Assert.True(first.Received[2].Ntf.LoadingProgress is { Index: 2, Progress: 100 });
    }

    [Fact]
    public void TheMatchBeginsWithoutALatecomerAndIsDroppedLongAfterTheLastHasLeft()
    {
        Link only = Join(1);
        Pass(60_000);
        Assert.True(Relay.HasBegun);

        Server.Disconnected(only);
        Pass(299_000);
        Assert.Same(Relay, Server.Find(MatchId));
        Pass(1000);
        Assert.Null(Server.Find(MatchId));
    }

    [Fact]
    public void AMatchGoesOnWhereItWasWhenTheServerHasStoodStill()
    {
        const int Night = 8 * 3600 * 1000;
        Link first = Join(1);
        StandStill(Night);
        Pass(1000);
        Assert.False(Relay.HasBegun);

        Join(2);
        Join(3);
        Pass(1000);
        long playedMs = Relay.Sequences[^1].Ts;
        Server.Disconnected(first);
        StandStill(Night);
        Pass(1000);
        // The eight hours must not enter the match clock: they exceed the 600 seconds of
        // MaxGameSecs and would end the match.
        Assert.InRange(Relay.Sequences[^1].Ts - playedMs, 1000, 2100);
        Assert.DoesNotContain(Stream, operation => operation.Type == SEQTYPE.SEQTYPE_GAMETIME_MAX);

        // Only served time counts towards desertion: 1 + 295 seconds is short of the 300, and 5
        // more pass it.
        Pass(295_000);
        Assert.False(Relay.HasDeserted("u1"));
        Pass(5000);
        Assert.True(Relay.HasDeserted("u1"));
    }

    [Theory]
    [InlineData(CHATTYPE.CHATTYPE_BATTLE, "111")]
    [InlineData(CHATTYPE.CHATTYPE_CAMP, "110")]
    [InlineData(CHATTYPE.CHATTYPE_WORLD, "000")]
    public void ChatReachesItsChannelUnderTheSendersName(CHATTYPE channel, string heard)
    {
        Link[] links = Begin();
        Ask(links[1], new(CSMsgID.REQ_PVP_CHAT) { Req = { PvpChat = new() { ChatType = channel, Content = "hi" } } });

        // One digit per link, in the order u1, u2, u3, so "110" means that only the sender's camp
        // heard the line.
        Assert.Equal(heard,
            string.Concat(links.Select(link => link.Heard(CSMsgID.NTF_PVP_CHAT).Count(line => line.PvpChat is { Id: "u2", Index: 2 }))));
    }
}
