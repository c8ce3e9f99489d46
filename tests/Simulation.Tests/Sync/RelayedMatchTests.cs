/*
 * Plays seeded matches against a BattleRelay and compares the final state of the client with that
 * of the relay's witness and of a later replay. Open sets the rules, builds the relay and logs in
 * the four humans; Enter starts the live session on one line; Play moves relay, commands,
 * deliveries and drawing forward together on _nowMs. ReplayFrameByFrame then feeds the relay's
 * stored sequences to a fresh session. One seeded Random makes the choices, so adding or removing
 * a draw changes the rest of that match.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>
/// Whole matches through the relay. A process runs one match at a time, so one client plays live and sends for all four humans;
/// the others compute the same match afterwards.
/// </summary>
public class RelayedMatchTests : HostTest
{
    /// <summary>
    /// Shorter than the 75 ms of a simulation frame, so some ticks bring no new frame.
    /// </summary>
    private const int TickMs = 50;
    private const int Humans = 4;

    private readonly DigestLedger _ledger = new();
    private BattleRelay _relay;
    private RelayLine[] _lines;
    private Random _random;
    private BattleSession _session;
    private CSRspPvpLogin _firstLogin;
    private long _nowMs;

    private BattleContext Context => _session.Context;

    private NetworkFrameSynchr Synchr => (NetworkFrameSynchr)Context.FrameSynchr;

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    public void AClientOnABadLineWhoLeavesAndReturnsSeesTheMatchOfOneWhoNeverLeft(int seed, bool teams)
    {
        Open(seed, teams);
        Play(seconds: 40);

        // While this line is down the other three still send. The client goes on drawing but gets
        // no sequences, so it falls behind without ending the match.
        _lines[0].Close();
        Play(seconds: 20);
        Assert.False(Context.Finished);
        _lines[0].Login();
        // Asks only from the first sequence this session lacks, since its context is still alive;
        // the later return through Enter has to start from 0.
        Synchr.RequestSeqs(Synchr.CompleteSeqCount);
        Play(seconds: 30);

        _lines[0].Close();
        // Now the context is lost as well. The relay runs on for 30 seconds, and the new session
        // must compute the match from its beginning.
        _session.Unload();
        Wait(seconds: 30);
        Enter(0);
        Play(seconds: 3);
        // Three seconds of play must be enough to catch up: the client no longer speeds up and is
        // at most 3000 ms behind the relay.
        Assert.False(IsSpeedingUp);
        Assert.InRange(Synchr.CurrentTimeMs, _nowMs - 3000, _nowMs);
        // 1200 seconds is only an upper limit, as Play returns once the session stops running.
        Play(seconds: 1200);
        Assert.True(Context.Finished);
        ulong end = StateDigest.OfMatch(Context);
        Assert.Equal(end, _relay.Witness.Digest);

        ReplayFrameByFrame();
        _ledger.AssertRunsAgree();
        Assert.Equal(end, StateDigest.OfMatch(Context));
        // Guards against an empty success: equal digests would prove little if no human had killed
        // anything in the whole match.
        Assert.Contains(Context.PlayerMgr.PlayerList.Take(Humans).SelectMany(player => player.Stat.RoundStats), round => round.KillNum > 0);
    }

    [Fact]
    public void EachClientIsToldWhatTheServerHasComputed()
    {
        Open(seed: 5, teams: false);
        Play(seconds: 1200);
        // Play stops with the session, so the last verdicts may still lie in the inbox. This
        // delivery is unshuffled and brings them in order.
        _lines[0].Deliver();

        // Earlier deliveries were shuffled, so the finished players are compared sorted. The last
        // verdict is the end of the match and is left out here.
        Assert.Equal(
            Context.FinishPlayerList.Select(player => player.ID).Order(),
            _lines[0].Verdicts.SkipLast(1).Select(verdict => verdict.PlayerFinish.PlayerFinish.PlayerIndex).Order());
        Assert.Equal(Context.PlayerMgr.RankedTeamList[0].CampId, BattleReports.ResultOf(_lines[0].Verdicts[^1].PvpEnd).WinCamp);
        Assert.DoesNotContain(Log.Entries, entry => entry.Text.Contains("out of step"));
    }

    [Fact]
    public void AMatchThatRunsOutOfTimeInAFightEndsAlikeForAll()
    {
        // The limit of 41 seconds falls within a fight, so the match must stop in the Battle
        // phase, and the relay's witness and the replay must stop in the same state.
        Open(seed: 6, teams: false, maxSeconds: 41);
        Play(seconds: 60);
        Assert.Equal((true, RoundPhase.Battle), (Context.Finished, Context.CurPhase));
        ulong end = StateDigest.OfMatch(Context);
        Assert.Equal(end, _relay.Witness.Digest);

        ReplayFrameByFrame();
        Assert.Equal(end, StateDigest.OfMatch(Context));
    }

    [Fact]
    public void GivingUpIsRefusedUntilTheGameOffersIt_AndThenTakenAtOnce()
    {
        Open(seed: 7, teams: false);
        List<CommandExecResult> results = [];
        // The loop has no step of its own: round follows the context, so one command goes out as
        // each round begins, in rounds 1, 2 and 3. Messages are delivered in order on each tick,
        // so that nothing gets lost.
        for (int round = 0; round < Context.ModeCfgBase.SurrenderRound;)
        {
            _relay.Update(_nowMs += TickMs);
            _lines[0].Deliver();
            Draw(_session, 1, TickMs / 1000f);
            if (Context.CurRound > round)
            {
                round = Context.CurRound;
                FrameCommandHelper.Send(FrameCommandHelper.CreatHostCommand<CommandGiveUp>(), (_, result) => results.Add(result));
            }
        }

        // The third command was sent in the last pass and still needs time to travel to the relay
        // and back.
        Play(seconds: 1);
        Assert.Equal([CommandExecResult.Refused, CommandExecResult.Refused, CommandExecResult.Success], results);
        Assert.True(Context.HostPlayer.IsFinish);
    }

    private void Open(int seed, bool teams, int maxSeconds = 7200)
    {
        _random = new Random(seed);
        TestMatch.UseRules(mode =>
        {
            RandomCommands.Rules(mode);
            mode.Modes = [PVPMODE.VEXMOOR];
            mode.InitLevel = 3;
            mode.SurrenderRound = 3;
            if (teams)
            {
                TestMatch.Teams(mode);
            }
        });
        // Users 0 to 3 are human, 4 and 5 are robots. With teams the camps run 1, 2, 3, 1, 2, 3;
        // without them each player has a camp of its own, 1 to 6.
        PvpPlayerData[] players = [.. Enumerable.Range(0, 6).Select(i =>
            new PvpPlayerData { Id = $"user{i}", Index = (uint)i + 1, Camp = (uint)(teams ? i % 3 : i) + 1, IsRobot = i >= Humans })];
        _relay = new BattleRelay(new RelayMatch((ulong)seed, PVPMODE.VEXMOOR, players) { MaxGameSecs = maxSeconds }, _nowMs);
        _lines = [.. players.Take(Humans).Select(player => new RelayLine(_relay, player.Id))];
        // Select is lazy, so ToArray is what logs in all three lines; indexing directly would log
        // in only the first. The answer kept is that of user1, whose view the replay takes.
        _firstLogin = _lines[1..].Select(line => line.Login()).ToArray()[0];
        Enter(0);
    }

    private void Enter(int human)
    {
        RelayLine line = _lines[human];
        // Set before the session starts, so that the session finds this line as its connection.
        BattleServices.Connection = line;
        var info = BattleCreateInfo.Create(line.Login(), $"user{human}");
        _session = Start(new BattleSession(info));
        _ledger.Watch(Context);
        Context.PlayerFinishCallback += player =>
            line.Request(new(CSMsgID.REQ_PLAYER_FINISH) { Req = { PlayerFinish = BattleReports.PlayerFinish(Context, player) } });
        Context.FinishCallback += () => line.Request(new(CSMsgID.REQ_PVP_END) { Req = { PvpEnd = BattleReports.End(Context) } });
        // A nonzero number means that the match is already under way, and the sequences sent
        // before this login have to be fetched.
        if (info.CurSeq != 0)
        {
            Synchr.RequestSeqs(0);
        }
    }

    private void Wait(int seconds)
    {
        for (long end = _nowMs + seconds * 1000; _nowMs < end;)
        {
            _relay.Update(_nowMs += TickMs);
        }
    }

    // Messages come in bursts, so fights run ahead by ever different numbers of frames.
    private void Play(int seconds)
    {
        // The order within a tick matters: the relay advances first, then a command may go out,
        // then the inbox may be delivered, and the frame is drawn last.
        var commands = new RandomCommands(_random);
        for (long end = _nowMs + seconds * 1000; _nowMs < end && _session.IsRunning;)
        {
            _relay.Update(_nowMs += TickMs);
            if (_random.Next(2) == 0)
            {
                Send(commands, _random.Next(Humans));
            }

            // One tick in six on average, so about 300 ms of messages arrive together, shuffled,
            // with some sequences doubled or missing.
            if (_random.Next(6) == 0)
            {
                _lines[0].Deliver(_random);
            }

            Draw(_session, 1, TickMs / 1000f);
        }
    }

    private void Send(RandomCommands commands, int human)
    {
        // The player is read from the only live context, but the command carries that player's ID
        // and leaves on that player's own line. It acts in the match only when the relay sends it
        // back.
        BattlePlayer player = Context.PlayerMgr.PlayerList[human];
        FrameCommand command = _random.Next(2) == 0 || player.ShopCards.Count == 0 ? commands.Next(player) : new CommandMoveChessman
        {
            MoveType = _random.Next(2) == 0 ? CommandMoveChessman.EMoveType.StoreToHand : CommandMoveChessman.EMoveType.StoreToBattle,
            SrcCardEntId = player.ShopCards[0].Res.EntityResId,
            CurX = player.ShopCards[0].PosX,
            TargetX = _random.Next(5),
        };
        command.PlayerControlID = player.ID;
        _lines[human].SendAction(new CSReqRepPvpAction { Data = FrameCommandHelper.ToSeqData(command) }, refused: null);
    }

    private void ReplayFrameByFrame()
    {
        // Without a connection the replay can neither ask nor send; its input is only what the
        // relay has stored.
        BattleServices.Connection = null;
        _session = Start(new BattleSession(BattleCreateInfo.Create(_firstLogin, "user1")));
        _ledger.Watch(Context);
        foreach ((int number, CSDTPvpSeq sequence) in _relay.Sequences.Index())
        {
            Synchr.AddSequence((uint)number, sequence);
            // Steps one frame at a time as far as the sequences so far allow, where live play may
            // run several frames at once. Equal digests therefore show that the pace does not
            // matter.
            while (Synchr.CanStep() && !Context.Finished)
            {
                Context.TryUpdateToFrame(Synchr.CurrentFrame + 1);
            }
        }
    }
}
