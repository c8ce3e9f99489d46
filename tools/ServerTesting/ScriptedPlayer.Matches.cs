namespace Vexmoor.ServerTesting;

// A scripted player simulates nothing: it makes its reports up.
public sealed partial class ScriptedPlayer
{
    private const int LongestSearchSeconds = 20;

    /// <summary>Null until <see cref="EnterMatch"/>.</summary>
    public DirectLine? Battle { get; private set; }

    /// <summary>The answer to the last login to a match.</summary>
    public CSRspPvpLogin Match { get; private set; } = new();

    /// <summary>
    /// A whole match among bots, from the search to the settlement. The server's time passes as in a quick match.
    /// </summary>
    /// <param name="round">Repeated for each round: what the player won, bought and merged.</param>
    public ulong PlayMatch(uint place, PVPMODE mode = PVPMODE.VEXMOOR, int rounds = 20, CSDTRoundItem? round = null)
    {
        Do(new CSReqPvp { Mode = mode });
        EnterMatch();
        Require(Battle!.Request(EndReport(place, rounds, round)), CSMsgID.REQ_PVP_END);
        Battle.HangUp();
        return Match.PvpId;
    }

    /// <summary>Lets the server's time pass until a match is found, takes the seat and reports that all is loaded.</summary>
    /// <param name="pvpId">Of a match to come back to.</param>
    public CSRspPvpLogin EnterMatch(ulong? pvpId = null)
    {
        for (int i = 0; pvpId == null && i < 10 * LongestSearchSeconds && !NoticeIds.Contains(CSMsgID.NTF_PVP); i++)
        {
            server.Pass(0.1);
        }

        pvpId ??= Take<CSNtfPvp>().LastOrDefault()?.PvpId ?? throw new ScriptException($"{Id} has found no match.");
        Battle = server.Connect(LineKind.Battle);
        var login = new CSReqPvpLogin { PvpId = pvpId.Value, Id = Id, DeviceId = LoginRequest.DeviceId };
        Match = Require(Battle.Request(login), CSMsgID.REQ_PVP_LOGIN).PvpLogin;
        Battle.Request(CSMsgID.REQ_PVP_PLAYER_READY);
        server.Pass(0.1);
        return Match;
    }

    /// <summary>
    /// An end in which this player's camp has that place, and the others keep the order of their seats. Several may send it.
    /// The server's time passes until the match can have had so many rounds; it would refuse an earlier end.
    /// </summary>
    public CSReqPvpEnd EndReport(uint place, int rounds = 20, CSDTRoundItem? round = null)
    {
        server.PlayOn(Match.PvpId, rounds);
        round ??= new CSDTRoundItem { WinType = WINTYPE.WINTYPE_WIN };
        uint won = round.WinType == WINTYPE.WINTYPE_WIN ? (uint)rounds : 0;
        List<IGrouping<uint, PvpPlayerData>> camps = [.. Match.Players.GroupBy(seat => seat.Camp)];
        IGrouping<uint, PvpPlayerData> own = camps.Single(camp => camp.Any(seat => seat.Id == Id));
        camps.Remove(own);
        camps.Insert((int)place - 1, own);

        var report = new CSReqPvpEnd { PvpId = Match.PvpId, Mode = Match.Mode, CampResult = new(), Stat = new() };
        foreach ((int rank, IGrouping<uint, PvpPlayerData> camp) in camps.Index())
        {
            IEnumerable<CSDTPvpPlayerStat> lines = camp.Select(seat => new CSDTPvpPlayerStat
            {
                Id = seat.Id,
                Round = (uint)rounds,
                WinRound = won,
                FailRound = (uint)rounds - won,
                ChessPlayerLvl = 8,
                IsDeath = rank > 0,
            });
            report.CampResult.Camp.Add(new CSDTCampData { Camp = camp.Key, Rank = (uint)rank, PlayerStat = { lines } });
        }

        foreach (PvpPlayerData seat in Match.Players.Where(seat => !seat.IsRobot))
        {
            report.Stat.PlayerRound[seat.Id] = new CSDTRound { List = { Enumerable.Repeat(round, rounds) } };
        }

        return report;
    }
}
