/*
 * Drives a NetworkFrameSynchr by hand. The test class is itself the connection: it raises the
 * arriving sequences and keeps in lists what the clock asks for, sends or drops. The constructor
 * installs it in BattleServices before it starts the session. A request stays open until a test
 * calls its stored callback, so the test picks both the moment and the content of the answer.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>The network synchroniser on a line that the test works by hand.</summary>
public class NetworkClockTests : HostTest, IBattleConnection
{
    private readonly List<(uint From, Action<CSRspPvpSeqs> Answer)> _requests = [];
    private readonly List<SeqData> _sent = [];
    private readonly List<bool> _drops = [];
    private readonly BattleSession _session;
    private readonly NetworkFrameSynchr _clock;

    public NetworkClockTests()
    {
        BattleServices.Connection = this;
        _session = Start<NetworkFrameSynchr>();
        _clock = (NetworkFrameSynchr)_session.Context.FrameSynchr;
    }

    public event Action<CSNtfPvpSeq> SequenceArrived;

    void IBattleConnection.SendAction(CSReqRepPvpAction action, Action refused) => _sent.Add(action.Data);

    void IBattleConnection.RequestSequences(CSReqPvpSeqs request, Action<CSRspPvpSeqs> answer) =>
        _requests.Add((request.BeginSeqIndex, answer));

    void IBattleConnection.Drop(bool askPlayer) => _drops.Add(askPlayer);

    /// <summary>
    /// Stamps are 500 ms apart and a frame lasts 75 ms. In the first case 2 has to wait for 1; the
    /// last stamp then lies 1000 ms after the first, which holds 13 whole frames, and the
    /// destination is one less, 12. Without number 0 nothing is applied.
    /// </summary>
    [Theory]
    [InlineData("021", 3, 12, "1")]
    [InlineData("0010", 2, 5, "")]
    [InlineData("123", 0, 0, "0")]
    public void SequencesCountOnceAndInOrderAndAGapIsAskedForOnce(string arrivals, uint applied, int destFrame, string askedFrom)
    {
        foreach (char number in arrivals)
        {
            Arrive(number - '0');
        }

        Assert.Equal((applied, destFrame, applied > 0), (_clock.CompleteSeqCount, _clock.DestFrame, _clock.CanStart));
        Assert.Equal(askedFrom, string.Concat(_requests.Select(request => request.From)));
    }

    [Fact]
    public void AnAnswerMayOverlapWhatIsKnownAndStopShortOfWhatIsMissing()
    {
        Array.ForEach([0, 1, 6], number => Arrive(number));
        // The count is 2 and number 6 waits. The answer repeats 1 and adds 2 and 3, so the clock
        // asks again from 4; once 4 and 5 are in, the waiting 6 follows and the count is 7.
        _requests[0].Answer(new CSRspPvpSeqs { BeginSeqIndex = 1, Seqs = { Sequence(1), Sequence(2), Sequence(3) } });
        Assert.Equal((4u, true), (_requests[1].From, _clock.IsRequestingSeqs));

        _requests[1].Answer(new CSRspPvpSeqs { BeginSeqIndex = 4, Seqs = { Sequence(4), Sequence(5) } });
        Assert.Equal((7u, false), (_clock.CompleteSeqCount, _clock.IsRequestingSeqs));
    }

    [Fact]
    public void AnOwnCommandRunsOnlyWhenTheStreamBringsItBack()
    {
        List<int> frames = [];
        for (int i = 0; i < 2; i++)
        {
            FrameCommandHelper.Send(FrameCommandHelper.CreatHostCommand<CommandRoundReady>(), (command, _) =>
                frames.Add(command.ExecFrame));
        }

        Arrive(0);
        Draw(_session, 40);
        Assert.Empty(frames);

        // The equip operation has no payload and type 99 is unknown, yet neither keeps the second
        // own command from running or the sequences from being counted.
        Arrive(1, _sent[0], new SeqData { Type = SEQTYPE.SEQTYPE_EQUIP_CHESSMAN }, _sent[1]);
        Arrive(2, new SeqData { Type = (SEQTYPE)99 });
        Draw(_session, 40);
        Assert.Equal([6, 7], frames);
        Assert.Equal((3u, 7), (_clock.CompleteSeqCount, _clock.CurrentFrame));
    }

    [Fact]
    public void EachRefusalDropsTheLineAndTheFifthInARowAsksThePlayer()
    {
        // The empty answer ends the first run of two refusals without a drop, so the count starts
        // anew and only the last of the next five passes true.
        foreach (char outcome in "--+-----")
        {
            _clock.RequestSeqs(9);
            _requests[^1].Answer(outcome == '+' ? new CSRspPvpSeqs() : null);
        }

        Assert.Equal([false, false, false, false, false, false, true], _drops);
        Assert.All(_requests, request => Assert.Equal(0u, request.From));
    }

    [Fact]
    public void AnUnloadedMatchLeavesTheLineAlone()
    {
        _clock.RequestSeqs(0);
        _session.Unload();
        // The answer comes after the unload, when a refusal must no longer drop a line that may
        // serve another match.
        _requests[0].Answer(null);

        Assert.Null(SequenceArrived);
        Assert.Empty(_drops);
    }

    /// <summary>
    /// The base does not fit in 32 bits, and the small frame numbers above show that time is
    /// counted from the first stamp.
    /// </summary>
    private static CSDTPvpSeq Sequence(int number) => new() { Ts = 5_000_000_000 + number * 500 };

    private void Arrive(int number, params SeqData[] operations)
    {
        CSDTPvpSeq sequence = Sequence(number);
        if (operations.Length > 0)
        {
            sequence.PlayerSeq.Add(new PlayerSeq { Index = 1, SeqData = { operations } });
        }

        SequenceArrived(new CSNtfPvpSeq { Seq = (uint)number, PvpSeq = sequence });
    }
}
