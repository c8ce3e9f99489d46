namespace Vexmoor.Server;

// Eliminations and the end of the match. The server's own computation decides them. The clients report the same events, and each is
// told of one when its own match has come that far: the end closes the match on the screen at once.
public sealed partial class BattleRelay
{
    private int _fallsRaised;

    /// <summary>Raised once for each player who goes out while somebody plays or watches, robots included.</summary>
    public event Action<CSDTPlayerFinish>? PlayerFinished;

    /// <summary>Raised once, when the match is over.</summary>
    public event Action<CSReqPvpEnd>? Ended;

    /// <summary>Raised when a game that was out of step has left the match. Its player is still in, and should be called back.</summary>
    public event Action<string>? SentOut;

    /// <summary>The end of the match; null while it runs.</summary>
    public CSReqPvpEnd? Result => Witness.End;

    /// <summary>What the clients of one match must agree on: fights run ahead of it by different amounts on each, so kills differ.</summary>
    private string GistOf(CSDTPvpCampResult? standings) => string.Join(
        ", ",
        standings?.Camp.Take(Match.Players.Count).Select(camp => $"camp {camp.Camp} ({camp.PlayerStat.Sum(player => player.Hp)})") ?? []);

    private string GistOf(CSDTPlayerFinish? fall) =>
        fall == null ? "that they are in" : $"number {fall.DeathIndex} in frame {fall.FrameIndex} with {GistOf(fall.CampResult)}";

    /// <summary>Tells the owner what the last step of the match has brought. It is no part of that step, for the owner books it.</summary>
    private void RaiseVerdicts()
    {
        // Of an abandoned match the end is near, and then everybody can have the whole of it.
        while (!_isAhead && _fallsRaised < Witness.Falls.Count)
        {
            // Counted outside the call, whose arguments nobody computes while nobody listens.
            CSDTPlayerFinish fall = Witness.Falls[_fallsRaised++].Report;
            PlayerFinished?.Invoke(fall);
        }

        if (Result is { } end && _endedMs == null)
        {
            _endedMs = _nowMs;
            Ended?.Invoke(end);
        }
    }

    // A client out of step can miss its own elimination, or the end. It is told when it has passed the round.
    private void TakeRound(Seat seat, uint round)
    {
        if (FallOf(seat.Player.Index) is { } fall && round > fall.Round)
        {
            Compare(seat, $"round {round}", "that they are in", GistOf(fall.Report));
            TellFall(seat, fall.Report);
        }

        if (Result is { } end && round > Witness.Round)
        {
            Compare(seat, $"round {round}", "that it goes on", GistOf(end.CampResult));
            TellEnd(seat, end);
        }
    }

    private bool TakeElimination(Seat seat, CSReqPlayerFinish? request)
    {
        if (request?.PvpId != Match.PvpId || request.PlayerFinish is not { } report)
        {
            return false;
        }

        CSDTPlayerFinish? fall = FallOf(report.PlayerIndex)?.Report;
        Compare(seat, $"the elimination of player {report.PlayerIndex}", GistOf(report), GistOf(fall));
        if (fall != null)
        {
            TellFall(seat, fall);
        }
        else if (report.PlayerIndex == seat.Player.Index)
        {
            // It would wait for the end with an empty board. Without a result, the notice just closes the match on the screen, and the player
            // comes back into it.
            seat.IsSentOut = Result == null;
            TellEnd(seat, Result ?? new CSReqPvpEnd());
        }

        return fall != null;
    }

    private bool TakeEnd(Seat seat, CSReqPvpEnd? report)
    {
        if (report?.PvpId != Match.PvpId)
        {
            return false;
        }

        Compare(seat, "the end", GistOf(report.CampResult), Result == null ? "that it goes on" : GistOf(Result.CampResult));
        if (Result is { } end)
        {
            TellEnd(seat, end);
        }

        return Result != null;
    }

    private Witness.Fall? FallOf(uint playerIndex) => Witness.Falls.FirstOrDefault(fall => fall.Report.PlayerIndex == playerIndex);

    private void Compare(Seat seat, string subject, string reported, string computed)
    {
        if (reported != computed && !seat.IsOutOfStep)
        {
            seat.IsOutOfStep = true;
            Log.Error($"Match {Match.PvpId}: the game of player {seat.Player.Index} is out of step from {subject} on. "
                + $"It reports {reported}; the server has {computed}.");
        }
    }

    // Before the answer to the report: once that is there, the client does not report again.
    private static void TellFall(Seat seat, CSDTPlayerFinish fall) =>
        seat.Link?.Send(new CSTcpMsg(CSMsgID.NTF_PLAYER_FINISH) { Ntf = { PlayerFinish = new CSNtfPlayerFinish { PlayerFinish = fall } } });

    private void TellEnd(Seat seat, CSReqPvpEnd end) => seat.Link?.Send(new CSTcpMsg(CSMsgID.NTF_PVP_END)
    {
        Ntf = { PvpEnd = new CSNtfPvpEnd { PvpId = Match.PvpId, Mode = Match.Mode, CampResult = end.CampResult } },
    });
}
