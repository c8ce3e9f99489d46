using Vexmoor.Simulation;

namespace Vexmoor.Server;

/// <summary>
/// Computes a match from its stream, as the game of somebody who only watches does. It can be up to a second ahead of the players' games.
/// </summary>
public sealed class Witness
{
    private readonly List<Fall> _falls = [];

    // The latest that could be made, in case that those of the end cannot.
    private CSReqPvpEnd _standings;

    // None once the match is over.
    private BattleContext? _match;

    /// <exception cref="InvalidDataException">The battle records have no such mode.</exception>
    public Witness(CSRspPvpLogin description)
    {
        BattleCreateInfo info = BattleCreateInfo.Create(description, localUserId: "")
            ?? throw new InvalidDataException($"The battle records have no mode {description.Mode} with the rule {description.MeleeRule}.");

        // Each game names the bots of a room in its own language.
        info.PlayerList.ForEach(player => player.UserName = description.Players.Single(seat => seat.Index == player.ID).UsrName);
        BattleContext match = _match = BattleContext.Create(info.Mode, info.ModeConfig);
        match.Initialize(info);
        match.Start();
        _standings = BattleReports.End(match);
        match.PlayerFinishCallback += player => NoteFall(match, player);
    }

    /// <summary>The eliminations, the first one first.</summary>
    public IReadOnlyList<Fall> Falls => _falls;

    /// <summary>Null until the match is over.</summary>
    public CSReqPvpEnd? End { get; private set; }

    /// <summary>Of the finished match. A game with the same one has computed the same match.</summary>
    public ulong Digest { get; private set; }

    public uint Round { get; private set; }

    /// <summary>The match has come to the round from which on a game offers to give up. No game gets there sooner.</summary>
    public bool OffersSurrender => _match is { } match && match.CurRound >= match.ModeCfgBase.SurrenderRound;

    /// <summary>Goes on as far as the stream's next sequence allows.</summary>
    public void Follow(CSDTPvpSeq sequence) => Change(match =>
    {
        try
        {
            var clock = (NetworkFrameSynchr)match.FrameSynchr;
            clock.AddSequence(clock.CompleteSeqCount, sequence);
            match.TryUpdateToFrame(clock.DestFrame);
        }
        catch (Exception fault)
        {
            // The rules go on after a fault of their own. With any other the match cannot, and its players keep the places that they have.
            Log.Exception(fault);
            match.SendFinishSignal();
        }
    });

    /// <summary>
    /// Makes a change to the match, as its next steps are one, and notes the round and the end that it brings. A test can stage the match
    /// with one; a game that plays it needs the same.
    /// </summary>
    public void Change(Action<BattleContext> change)
    {
        if (_match is not { } match)
        {
            return;
        }

        change(match);
        Round = (uint)match.CurRound;

        // A match that is to finish does so in the same frame, unless that has a fault.
        if (match.Finished || match.WantFinish)
        {
            NoteEnd(match);
            Guarded.Call(TakeDown);
        }
    }

    private void TakeDown()
    {
        BattleContext? match = _match;
        _match = null;
        match?.Stop();
        match?.Uninitialize();
    }

    private void NoteFall(BattleContext match, BattlePlayer player)
    {
        CSDTPlayerFinish report = BattleReports.PlayerFinish(match, player).PlayerFinish;
        _standings = new CSReqPvpEnd { CampResult = report.CampResult, Stat = report.Stat };
        _falls.Add(new Fall(report, (uint)match.CurRound));
    }

    private void NoteEnd(BattleContext match)
    {
        try
        {
            _standings = BattleReports.End(match);
            Digest = StateDigest.OfMatch(match);
        }
        catch (Exception fault)
        {
            Log.Exception(fault);
        }

        End = _standings.Clone();
        foreach (CSDTPvpPlayerStat line in End.CampResult.Camp.SelectMany(camp => camp.PlayerStat))
        {
            // Nobody is still playing, so that every place is shown.
            line.IsDeath = true;
        }
    }

    /// <param name="Round">In which it happened.</param>
    public sealed record Fall(CSDTPlayerFinish Report, uint Round);
}
