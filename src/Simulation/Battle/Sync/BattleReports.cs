namespace Vexmoor.Simulation;

/// <summary>What a client of a network match tells the battle server, and how it reads the server's verdicts.</summary>
public static class BattleReports
{
    /// <summary>For the end of a round; null in a local match and for rounds after the one in which the own player went out.</summary>
    public static CSReqRoundReport? Round(BattleContext context)
    {
        if (!context.IsNetworkMatch || context.HostPlayer is not { } host
            || (host.IsFinish && host.Stat.RoundStats.Count < context.CurRound))
        {
            return null;
        }

        return new CSReqRoundReport { Round = (uint)context.CurRound };
    }

    /// <summary>For the moment at which any player goes out.</summary>
    public static CSReqPlayerFinish PlayerFinish(BattleContext context, BattlePlayer player)
    {
        BattleResultData result = context.CollectResultData();
        return new CSReqPlayerFinish
        {
            PvpId = context.BattleId,
            ReporterId = context.CreateInfo.HostPlayerId ?? "",
            PlayerFinish = new CSDTPlayerFinish
            {
                PlayerIndex = player.ID,
                DeathIndex = (uint)DeathIndexOf(context, player),
                FrameIndex = (uint)context.FrameSynchr.CurrentFrame,
                CampResult = new CSDTPvpCampResult { Camp = { result.TeamResult } },
                Stat = result.Stat,
            },
        };
    }

    public static CSReqPvpEnd End(BattleContext context)
    {
        BattleResultData result = context.CollectResultData();
        return new CSReqPvpEnd
        {
            PvpId = context.BattleId,
            Mode = context.CreateInfo.PvpMode,
            CampResult = new CSDTPvpCampResult { Camp = { result.TeamResult } },
            Stat = result.Stat,
        };
    }

    /// <summary>How many players, or in a team match teams, went out before this one; -1 for a player who is still in.</summary>
    public static int DeathIndexOf(BattleContext context, BattlePlayer player) => context is VexmoorTeamContext teams
        ? teams.GetTeamFinishIndex(player.Team)
        : context.GetPlayerFinishIndex(player);

    /// <summary>The place as screens show it: the first of eight to go out is eighth.</summary>
    public static int PlaceOf(BattleContext context, int deathIndex) =>
        (context.Mode == BattleMode.VexmoorTeam ? context.PlayerMgr.TeamList.Count : context.PlayerMgr.PlayerList.Count) - deathIndex;

    /// <summary>This client has passed the frame of the server's record without eliminating the player: it is out of step.</summary>
    public static bool Contradicts(BattleContext context, CSDTPlayerFinish record) =>
        record.FrameIndex < context.FrameSynchr.CurrentFrame && !context.FinishPlayerList.Exists(player => player.ID == record.PlayerIndex);

    /// <summary>The server's standings; null when the notification carries none.</summary>
    public static BattleResultData? ResultOf(CSNtfPvpEnd? end)
    {
        if (end?.CampResult == null)
        {
            return null;
        }

        var result = new BattleResultData { WinCamp = end.CampResult.Camp is [{ Rank: 0 } first, ..] ? first.Camp : 0 };
        result.TeamResult.AddRange(end.CampResult.Camp);
        return result;
    }
}
