/*
 * Checks what enters the shared stream of a match, in which order and how fast, and how it is
 * repeated to somebody who comes late. Operations go in through Act, are queued by the relay and
 * appear in Relay.Sequences as Pass moves time on; the tests compare that list with the notices on
 * the links. The tests on floods rely on sending many requests at one instant, with no Pass
 * between them.
 */
using static Vexmoor.Protocol.SEQTYPE;

namespace Vexmoor.Server.Tests;

public class StreamTests : RelayTest
{
    [Fact]
    public void EverybodyGetsTheSameNumberedSequencesInTheOrderOfArrival()
    {
        Link[] links = Begin();
        Act(links[2], new() { Type = SEQTYPE_REFRESH_SHOP, PlayerID = 3, Seq = 8 });
        Act(links[0], new() { Type = SEQTYPE_ROUND_READY, PlayerID = 2 });
        Act(links[2], new() { Type = SEQTYPE_ADD_PLAYER_EXP, PlayerID = 3 });
        Pass(200);

        Assert.Equal([(3u, SEQTYPE_REFRESH_SHOP), (1u, SEQTYPE_ROUND_READY), (3u, SEQTYPE_ADD_PLAYER_EXP)], Stream);
        // One sequence is made every 100 ms, even when empty: the first dates from Begin, and the
        // operations start in the second.
        Assert.Equal([50, 150, 250], Relay.Sequences.Select(sequence => sequence.Ts));
        Assert.Equal(8u, Relay.Sequences[1].PlayerSeq[0].SeqData[0].Seq);
        // Sequences are numbered from zero, so the number in each notice equals the position in
        // the relay's list.
        Assert.All(links, link => Assert.Equal(
            Relay.Sequences.Index(), link.Heard(CSMsgID.NTF_PVP_SEQ).Select(heard => ((int)heard.PvpSeq.Seq, heard.PvpSeq.PvpSeq))));
    }

    [Theory]
    [InlineData(SEQTYPE_GAMETIME_MAX, 1)]
    [InlineData(SEQTYPE_OFFLINE, 1)]
    [InlineData(SEQTYPE_ON_LINE, 1)]
    [InlineData(SEQTYPE_EQUIP_CHESSMAN, 1)]
    [InlineData((SEQTYPE)99, 1)]
    [InlineData(SEQTYPE_GIVE_UP, 1)]
    [InlineData(SEQTYPE_REFRESH_SHOP, 3)]
    [InlineData(SEQTYPE_REFRESH_SHOP, 0)]
    public void TheServersOwnTypesMissingPayloadsAndOtherCampsAreRefused(SEQTYPE type, uint controlled)
    {
        Assert.Equal(RESULT.FAIL, Act(Begin()[0], new() { Type = type, PlayerID = controlled }));
        Pass(200);
        Assert.Empty(Stream);
    }

    [Fact]
    public void ATeammateStandsInOnlyWhileThePlayerIsAwayAndNeverGivesUpForThem()
    {
        Link[] links = Begin();
        SeqData sale = new() { Type = SEQTYPE_REFRESH_SHOP, PlayerID = 2 };
        // Begin sends no REQ_PVP_CLIENT_READY, so player 2 still counts as away and a teammate may
        // act for them.
        Assert.Equal(RESULT.SUCCESS, Act(links[0], sale));
        Assert.Equal(RESULT.FAIL, Act(links[0], new() { Type = SEQTYPE_GIVE_UP, PlayerID = 2, GiveUp = new() { Agree = true } }));

        Ask(links[1], new(CSMsgID.REQ_PVP_CLIENT_READY));
        Assert.Equal(RESULT.FAIL, Act(links[0], sale));
        Assert.Equal(RESULT.SUCCESS, Act(links[1], sale));
    }

    [Fact]
    public void AFloodOfChatReachesTheOthersAsAFewLines()
    {
        Link[] links = Begin();
        CSTcpMsg line = new(CSMsgID.REQ_PVP_CHAT) { Req = { PvpChat = new() { ChatType = CHATTYPE.CHATTYPE_BATTLE, Content = "x" } } };
        for (int i = 0; i < 1000; i++)
        {
            Ask(links[0], line);
        }

        // All 1000 lines are sent at one instant; some must get through, but no more than 20.
        Assert.InRange(links[1].Heard(CSMsgID.NTF_PVP_CHAT).Length, 5, 20);
        Pass(1000);
        Assert.Equal(RESULT.SUCCESS, Ask(links[0], line).ErrCode);
        Assert.Equal(RESULT.SUCCESS, Ask(links[1], line).ErrCode);
    }

    [Fact]
    public void QuickHandsWaitForThemselvesAndHoldUpNobodyElse()
    {
        Link[] links = Begin();
        SeqData Operation(int player, uint number) => new() { Type = SEQTYPE_ROUND_READY, PlayerID = (uint)player, Seq = number };
        // The filter itself sends the operations, and the array makes it run exactly once. What
        // comes back are the numbers that were accepted.
        uint[] Flood(int player) =>
            [.. Enumerable.Range(1, 100).Select(i => (uint)i).Where(i => Act(links[player - 1], Operation(player, i)) == RESULT.SUCCESS)];
        IEnumerable<(uint Sender, uint Number)> Taken() =>
            Relay.Sequences.SelectMany(sequence => sequence.PlayerSeq)
                .SelectMany(sender => sender.SeqData.Select(data => (sender.Index, data.Seq)));

        uint[] first = Flood(1), second = Flood(2);
        // Player 2 floods after player 1 and gets fewer in, yet player 3 of the other camp is
        // still accepted.
        Assert.Equal([10, 5], [first.Length, second.Length]);
        Assert.Equal(RESULT.SUCCESS, Act(links[2], Operation(3, 1)));
        Server.Disconnected(links[0]);
        Pass(300);
        // The senders take turns, so player 1's second operation waits until players 2 and 3 have
        // each had one.
        Assert.Equal([(1, 1), (2, 1), (3, 1), (1, 2)], Taken());

        Pass(1000);
        // The departure comes after the ten operations already accepted, and its number is 0
        // because no client numbered it.
        Assert.Equal([.. first, 0], Taken().Where(taken => taken.Sender == 1).Select(taken => taken.Number));
        Assert.Equal(second, Taken().Where(taken => taken.Sender == 2).Select(taken => taken.Number));
        Assert.Equal((1u, SEQTYPE_OFFLINE), Stream.Last());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TwoPlayersTogetherCannotSendFasterThanTheMatchRunsCommands(bool byComingAndGoing)
    {
        Link[] links = Begin();
        const int Steps = 1200;
        for (int step = 0; step < Steps; step++)
        {
            foreach (int player in new[] { 1, 2 })
            {
                if (byComingAndGoing)
                {
                    Server.Disconnected(links[player - 1]);
                    // Disconnected ends the old link, so the new one has to take its place in the
                    // array for the next step.
                    Ask(links[player - 1] = Join(player), new(CSMsgID.REQ_PVP_CLIENT_READY));
                }
                else
                {
                    Act(links[player - 1], new() { Type = SEQTYPE_ROUND_READY, PlayerID = (uint)player });
                }
            }

            Pass(50);
        }

        // The 1200 steps last 60,000 ms; at one command per 75 ms that is 800, and 32 more are
        // allowed for. The lower bound shows that the stream did not stall.
        Assert.InRange(Stream.Count(), 700, Steps * 50 / 75 + 32);
        Assert.Equal(RESULT.SUCCESS, Act(links[2], new() { Type = SEQTYPE_ROUND_READY, PlayerID = 3 }));
    }

    [Fact]
    public void AChatLineThatWouldFitNoMessageOnItsWayBackIsRefused()
    {
        // The notice also carries the sender's Id and Index, so it is longer than the text alone.
        var chat = new CSReqPvpChat { Content = new('x', CSTcpMsg.PackBufferLength - 20), ChatType = CHATTYPE.CHATTYPE_BATTLE };

        Assert.Equal(RESULT.FAIL, Ask(Begin()[0], new(CSMsgID.REQ_PVP_CHAT) { Req = { PvpChat = chat } }).ErrCode);
    }

    [Fact]
    public void ComingAndGoingEnterTheStreamOnce()
    {
        Link first = Begin()[0];
        Ask(first, new(CSMsgID.REQ_PVP_CLIENT_READY));
        Ask(first, new(CSMsgID.REQ_PVP_CLIENT_READY));
        Pass(100);
        Server.Disconnected(first);
        Server.Disconnected(first);
        Pass(100);
        // No time passes in this loop, so the nine arrivals and departures cancel out, and only
        // the arrival after it enters the stream.
        for (int i = 0; i < 9; i++)
        {
            Link next = Join(1);
            Ask(next, new(CSMsgID.REQ_PVP_CLIENT_READY));
            Server.Disconnected(next);
        }

        Ask(Join(1), new(CSMsgID.REQ_PVP_CLIENT_READY));
        Pass(1000);
        Assert.Equal([(1u, SEQTYPE_ON_LINE), (1u, SEQTYPE_OFFLINE), (1u, SEQTYPE_ON_LINE)], Stream);
    }

    [Fact]
    public void ALongStreamIsRepeatedInRunsThatFitAMessageAndEndsWithTheTimeLimit()
    {
        Link[] links = Begin();
        var move = new SeqMoveChessman { Id = uint.MaxValue, SrcX = uint.MaxValue, SrcY = uint.MaxValue, DstX = uint.MaxValue };
        // 4100 steps of 150 ms make 615 seconds, which is past the limit of 600.
        for (int i = 0; i < 4100; i++)
        {
            Array.ForEach([1u, 2u, 3u], player =>
                Act(links[player - 1], new() { Type = SEQTYPE_MOVE_CHESSMAN, PlayerID = player, MoveChessman = move }));
            // Drops what the links have recorded, which would otherwise pile up over thousands of
            // steps.
            Array.ForEach(links, link => link.Received.Clear());
            Pass(150);
        }

        Link late = Join(1);
        List<CSDTPvpSeq> repeated = [];
        for (int runs = 0; repeated.Count < Relay.Sequences.Count; runs++)
        {
            // No time passes here, so these notices come from the requests: one for each repeat
            // asked for so far.
            Assert.Equal(runs, late.Heard(CSMsgID.NTF_PVP_SEQ).Length);
            // The number already received is also the index of the next sequence, so the runs join
            // without gap or overlap.
            CSRspBody run = Ask(late, new(CSMsgID.REQ_PVP_SEQS) { Req = { PvpSeqs = new() { BeginSeqIndex = (uint)repeated.Count } } });
            Assert.InRange(run.CalculateSize(), 10, CSTcpMsg.PackBufferLength / 2);
            repeated.AddRange(run.PvpSeqs.Seqs);
        }

        Assert.Equal(Relay.Sequences, repeated);
        Assert.NotEmpty(late.Heard(CSMsgID.NTF_PVP_SEQ));
        Assert.Single(Stream, operation => operation.Type == SEQTYPE_GAMETIME_MAX);
        // An index beyond the end gives an empty list and not an error.
        Assert.Empty(Ask(late, new(CSMsgID.REQ_PVP_SEQS) { Req = { PvpSeqs = new() { BeginSeqIndex = uint.MaxValue } } }).PvpSeqs.Seqs);
    }
}
