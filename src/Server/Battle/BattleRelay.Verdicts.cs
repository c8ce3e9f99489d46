namespace Vexmoor.Server;

// Eliminations and the end, as most clients saw them.
public sealed partial class BattleRelay
{
    // The report that wins is repeated to everybody, and must still fit a message. An honest one is far smaller.
    private const int MaxReportBytes = CSTcpMsg.PackBufferLength / 2;

    private readonly OrderedDictionary<uint, Ballot<CSDTPlayerFinish>> _eliminations = [];
    private readonly Ballot<CSReqPvpEnd> _end = new($"Match {match.PvpId}, end", report => GistOf(report.CampResult));

    /// <summary>Raised once for each player who is out, robots too.</summary>
    public event Action<CSDTPlayerFinish>? PlayerFinished;

    /// <summary>Raised once, with the report that most clients agree on.</summary>
    public event Action<CSReqPvpEnd>? Ended;

    /// <summary>Null until the match has ended.</summary>
    public CSReqPvpEnd? Result => _end.Verdict;

    // Only order and health: counts such as kills come from boards that are differently far ahead on each client.
    private static string GistOf(CSDTPvpCampResult? standings) =>
        string.Join(", ", standings?.Camp.Select(camp => $"camp {camp.Camp} ({camp.PlayerStat.Sum(player => player.Hp)})") ?? []);

    private static CSTcpMsg NoticeOf(CSDTPlayerFinish verdict) =>
        new(CSMsgID.NTF_PLAYER_FINISH) { Ntf = { PlayerFinish = new CSNtfPlayerFinish { PlayerFinish = verdict } } };

    private CSTcpMsg NoticeOf(CSReqPvpEnd verdict) => new(CSMsgID.NTF_PVP_END)
    {
        Ntf = { PvpEnd = new CSNtfPvpEnd { PvpId = Match.PvpId, Mode = Match.Mode, CampResult = verdict.CampResult } },
    };

    private bool TakeElimination(Seat seat, CSReqPlayerFinish? request)
    {
        if (!HasBegun || request?.PvpId != Match.PvpId || request.PlayerFinish is not { } report
            || report.CalculateSize() > MaxReportBytes || Match.Players.All(player => player.Index != report.PlayerIndex))
        {
            return false;
        }

        if (!_eliminations.TryGetValue(report.PlayerIndex, out Ballot<CSDTPlayerFinish>? ballot))
        {
            _eliminations[report.PlayerIndex] = ballot = new(
                $"Match {Match.PvpId}, elimination of player {report.PlayerIndex}",
                cast => $"number {cast.DeathIndex} in frame {cast.FrameIndex} with {GistOf(cast.CampResult)}");
        }

        ballot.Cast(seat, report);

        // A player who was away when they went out hears it when their own client gets there.
        if (ballot.Verdict is { } verdict && report.PlayerIndex == seat.Player.Index && seat.MissedOwnFinish)
        {
            seat.MissedOwnFinish = false;
            seat.Link?.Send(NoticeOf(verdict));
        }

        return true;
    }

    private bool TakeEnd(Seat seat, CSReqPvpEnd? report)
    {
        if (!HasBegun || report?.PvpId != Match.PvpId || report.CampResult == null || report.CampResult.CalculateSize() > MaxReportBytes)
        {
            return false;
        }

        _end.Cast(seat, report);
        if (Result is { } verdict && seat.MissedEnd)
        {
            seat.MissedEnd = false;
            seat.Link?.Send(NoticeOf(verdict));
        }

        return true;
    }

    private void DecideBallots()
    {
        foreach (Ballot<CSDTPlayerFinish> ballot in _eliminations.Values)
        {
            if (!ballot.TryDecide(_seats, _nowMs))
            {
                continue;
            }

            Broadcast(NoticeOf(ballot.Verdict!));
            PlayerFinished?.Invoke(ballot.Verdict!);
        }

        if (!_end.TryDecide(_seats, _nowMs))
        {
            return;
        }

        Broadcast(NoticeOf(Result!));
        Ended?.Invoke(Result!);
    }

    /// <summary>A client that logs in after a verdict has not heard it, or has forgotten it.</summary>
    private void NoteMissedVerdicts(Seat seat)
    {
        seat.MissedOwnFinish = _eliminations.GetValueOrDefault(seat.Player.Index)?.Verdict != null;
        seat.MissedEnd = Result != null;
    }
}
