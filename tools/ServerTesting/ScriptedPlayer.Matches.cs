using Vexmoor.Simulation;

namespace Vexmoor.ServerTesting;

// A scripted player does nothing in a match. The test changes the match that the server computes.
public sealed partial class ScriptedPlayer
{
    private const int LongestSearchSeconds = 20;
    private const int UsualRounds = 20;
    private const int UsualLevel = 8;
    private const double FramesOfAChange = 0.3;

    private static readonly CSDTRoundItem WonRound = new() { WinType = WINTYPE.WINTYPE_WIN };

    /// <summary>Null until <see cref="EnterMatch"/>.</summary>
    public DirectLine? Battle { get; private set; }

    /// <summary>The answer to the last login to a match.</summary>
    public CSRspPvpLogin Match { get; private set; } = new();

    /// <summary>A whole match among bots, from the search to the settlement.</summary>
    /// <param name="round">Repeated for each round: what the player won, bought and merged.</param>
    public ulong PlayMatch(uint place, PVPMODE mode = PVPMODE.VEXMOOR, int rounds = UsualRounds, CSDTRoundItem? round = null)
    {
        Do(new CSReqPvp { Mode = mode });
        EnterMatch();
        EndMatch(place, Enumerable.Repeat(round ?? WonRound, rounds));
        Battle!.HangUp();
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

    /// <summary>Ends the match, with this player's camp in that place and the others in the order of their seats.</summary>
    /// <param name="rounds">What happened to each player in each.</param>
    public void EndMatch(uint place, IEnumerable<CSDTRoundItem>? rounds = null, int level = UsualLevel)
    {
        CSDTRoundItem[] played = [.. rounds ?? Enumerable.Repeat(WonRound, UsualRounds)];

        // A preparation ends with the match. A fight would go on, and the start of a round write over what is given.
        bool isOver = false;
        while (!isOver)
        {
            ChangeMatch(match =>
            {
                isOver = match.CurPhase == RoundPhase.Prepare;
                if (isOver)
                {
                    match.PlayerMgr.PlayerList.ForEach(player => GiveRecord(player, played, level));
                    Decide(match, (int)place);
                }
            });
        }
    }

    /// <summary>Puts the player's camp out, and nobody else.</summary>
    public void Fall() => ChangeMatch(match => PutOut(match, match.PlayerMgr.GetPlayerByUserId(Id)!.Team));

    private void ChangeMatch(Action<BattleContext> change)
    {
        server.ChangeMatch(Match.PvpId, change);
        server.Pass(FramesOfAChange);
    }

    private void Decide(BattleContext match, int place)
    {
        BattleTeam own = match.PlayerMgr.GetPlayerByUserId(Id)!.Team;
        List<BattleTeam> places = [.. match.PlayerMgr.TeamList.Where(team => team != own && !team.IsFinish)];
        places.Insert(place - 1, own);
        for (int last = places.Count - 1; last > 0; last--)
        {
            PutOut(match, places[last]);
        }
    }

    private static void PutOut(BattleContext match, BattleTeam team) =>
        team.PlayerList.ForEach(player => match.ProcessDecPlayerHp(player, player.Hp));

    private static void GiveRecord(BattlePlayer player, CSDTRoundItem[] rounds, int level)
    {
        player[BattlePlayerAttrType.Level].Value = level;
        player.Stat.RoundStats.Clear();
        foreach (CSDTRoundItem round in rounds)
        {
            var record = new BattlePlayerRoundStat { Phase = PlayerRoundStatPhase.RoundEnd, RoundResult = round.WinType };
            record.BuyChessList.AddRange(IdsIn(round.BuyChessList));
            record.UpgradeChessList.AddRange(IdsIn(round.UpgradeStarChessList));
            record.EquipComposeList.AddRange(IdsIn(round.EquipComposeList));
            foreach ((uint source, uint gold) in round.MoneySourceList)
            {
                record.AddGainMoney((MONEYSOURCE)source, gold);
            }

            player.Stat.RoundStats.Add(record);
        }
    }

    private static IEnumerable<uint> IdsIn(IDictionary<uint, uint> counts) =>
        counts.SelectMany(entry => Enumerable.Repeat(entry.Key, (int)entry.Value));
}
