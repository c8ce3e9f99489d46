namespace Vexmoor.Server;

// Eliminations and the end of the match, as the clients report them. A majority decides for everybody. A player who has reported their
// own end need not wait for clients that report nothing, and a single client's report never eliminates somebody who plays on.
public sealed partial class BattleRelay
{
    // The winning report is sent on to everybody inside a larger message. An honest one is far smaller than this.
    private const int MaxReportBytes = CSTcpMsg.PackBufferLength / 2;

    private readonly OrderedDictionary<uint, Ballot<CSDTPlayerFinish>> _eliminations = [];

    /// <summary>Raised once for each player, robots included, whose elimination is decided for everybody.</summary>
    public event Action<CSDTPlayerFinish>? PlayerFinished;

    /// <summary>Raised once, when the match is over for everybody.</summary>
    public event Action<CSReqPvpEnd>? Ended;

    /// <summary>Raised for a player whose elimination counts for them alone, because too few others have confirmed it.</summary>
    public event Action<PvpPlayerData, CSDTPlayerFinish>? PlayerFinishedAlone;

    /// <summary>Raised for a player whose match is over, while somebody plays on.</summary>
    public event Action<PvpPlayerData, CSReqPvpEnd>? EndedAlone;

    /// <summary>Null until the match is over for everybody.</summary>
    public CSReqPvpEnd? Result => EndBallot.Verdict;

    private Ballot<CSReqPvpEnd> EndBallot =>
        field ??= new($"Match {Match.PvpId}, end", report => GistOf(report.CampResult)) { TrustIn = TrustIn };

    private int CampsWithPeople => Match.Players.Where(player => !player.IsRobot).Select(player => player.Camp).Distinct().Count();

    /// <summary>Decides by the reports that there are, once nobody can come back.</summary>
    internal void Conclude()
    {
        foreach (Ballot<CSDTPlayerFinish> ballot in _eliminations.Values)
        {
            if (ballot is { Verdict: null, Leading: { } fall })
            {
                PlayerFinished?.Invoke(fall);
            }
        }

        if (EndBallot is { Verdict: null, Leading: { } end })
        {
            Ended?.Invoke(end);
        }
    }

    // Only order and health are compared: fights run ahead of the match by different amounts on each client, so kills differ.
    private static string GistOf(CSDTPvpCampResult? standings) =>
        string.Join(", ", standings?.Camp.Select(camp => $"camp {camp.Camp} ({camp.PlayerStat.Sum(player => player.Hp)})") ?? []);

    private static CSTcpMsg NoticeOf(CSDTPlayerFinish verdict) =>
        new(CSMsgID.NTF_PLAYER_FINISH) { Ntf = { PlayerFinish = new CSNtfPlayerFinish { PlayerFinish = verdict } } };

    /// <summary>From 0. A camp that the report leaves out comes last.</summary>
    private static int PlaceOf(uint camp, CSReqPvpEnd report) =>
        report.CampResult.Camp.TakeWhile(entry => entry.Camp != camp).Count();

    private CSTcpMsg NoticeOf(CSReqPvpEnd verdict) => new(CSMsgID.NTF_PVP_END)
    {
        Ntf = { PvpEnd = new CSNtfPvpEnd { PvpId = Match.PvpId, Mode = Match.Mode, CampResult = verdict.CampResult } },
    };

    private bool TakeElimination(Seat seat, CSReqPlayerFinish? request)
    {
        if (!HasBegun || request?.PvpId != Match.PvpId || request.PlayerFinish is not { } report
            || report.CalculateSize() > MaxReportBytes || Match.Players.All(player => player.Index != report.PlayerIndex)
            || !CanBeOut((int)report.DeathIndex + 1))
        {
            return false;
        }

        seat.NotePlay(_nowMs);
        BallotOn(report.PlayerIndex).Cast(seat, report, _nowMs);
        if (seat.Player.Index == report.PlayerIndex)
        {
            TellFall(seat);
        }

        return true;
    }

    private bool TakeEnd(Seat seat, CSReqPvpEnd? report)
    {
        if (!HasBegun || report?.PvpId != Match.PvpId || report.CampResult == null || report.CampResult.CalculateSize() > MaxReportBytes
            || !CanBeOut(Match.Players.DistinctBy(player => player.Camp).Count() - 1))
        {
            return false;
        }

        seat.NotePlay(_nowMs);
        EndBallot.Cast(seat, report, _nowMs);
        TellEnd(seat);
        return true;
    }

    private bool CanBeOut(int camps) => camps <= CampsWithPeople || _nowMs - _beginMs >= MatchPace.ShortestBotLifeMs;

    private Ballot<CSDTPlayerFinish> BallotOn(uint playerIndex)
    {
        if (!_eliminations.TryGetValue(playerIndex, out Ballot<CSDTPlayerFinish>? ballot))
        {
            uint camp = Match.Players.First(player => player.Index == playerIndex).Camp;
            _eliminations[playerIndex] = ballot = new(
                $"Match {Match.PvpId}, elimination of player {playerIndex}",
                report => $"number {report.DeathIndex} in frame {report.FrameIndex} with {GistOf(report.CampResult)}")
            {
                Fallen = Array.Find(_seats, seat => seat.Player.Index == playerIndex),
                TrustIn = (seat, _) => (seat.Player.Camp == camp ? 0 : 1, 0, 0),
            };
        }

        return ballot;
    }

    // In this order: who has reported more of the eliminations, whose own elimination was reported later by others, and whose report
    // claims less for its sender than the other reports do.
    private (int Told, long InUntilMs, int Modesty) TrustIn(Seat seat, CSReqPvpEnd report) => (
        _eliminations.Values.Count(ballot => ballot.IsBackedBy(seat)),
        _eliminations.GetValueOrDefault(seat.Player.Index)?.AccusedAtMs ?? long.MaxValue,
        PlaceOf(seat.Player.Camp, report) - EndBallot.Reports.Max(other => PlaceOf(seat.Player.Camp, other)));

    private void DecideBallots()
    {
        if (Result != null)
        {
            return;
        }

        foreach (Ballot<CSDTPlayerFinish> ballot in _eliminations.Values)
        {
            DecideElimination(ballot);
        }

        if (EndBallot.TryDecide(_seats, _nowMs))
        {
            Array.ForEach(_seats, seat => seat.End ??= Result);
            Array.ForEach(_seats, TellEnd);
            Ended?.Invoke(Result!);
            return;
        }

        foreach (Seat seat in _seats)
        {
            if (seat.End == null && EndBallot.IsOverdueFor(seat, _seats, _nowMs) && EndBallot.Leading is { } end)
            {
                seat.End = end;
                TellEnd(seat);
                EndedAlone?.Invoke(seat.Player, end);
            }
        }
    }

    private void DecideElimination(Ballot<CSDTPlayerFinish> ballot)
    {
        Seat? fallen = ballot.Fallen;
        if (ballot.TryDecide(_seats, _nowMs))
        {
            Broadcast(NoticeOf(ballot.Verdict!), other => other != fallen);
            fallen?.Fall ??= ballot.Verdict;
            TellFall(fallen);
            PlayerFinished?.Invoke(ballot.Verdict!);
        }
        else if (fallen is { Fall: null } && ballot.IsOverdueFor(fallen, _seats, _nowMs) && ballot.Leading is { } fall)
        {
            fallen.Fall = fall;
            TellFall(fallen);
            PlayerFinishedAlone?.Invoke(fallen.Player, fall);
        }
    }

    /// <summary>Sends the decisions that were made while this client was off line, if it has already reported them itself.</summary>
    private void TellMissedVerdicts(Seat seat)
    {
        if (_eliminations.GetValueOrDefault(seat.Player.Index)?.HasSpoken(seat) == true)
        {
            TellFall(seat);
        }

        if (EndBallot.HasSpoken(seat))
        {
            TellEnd(seat);
        }
    }

    // A client that has logged in since then plays the match again, and is told once it has reported the elimination.
    private void TellFall(Seat? seat)
    {
        if (seat is { Fall: { } fall, KnowsFall: false, Link: { } link })
        {
            seat.KnowsFall = true;
            link.Send(NoticeOf(fall));
        }
    }

    private void TellEnd(Seat seat)
    {
        if (seat is { End: { } end, KnowsEnd: false, Link: { } link })
        {
            seat.KnowsEnd = true;
            link.Send(NoticeOf(end));
        }
    }
}
