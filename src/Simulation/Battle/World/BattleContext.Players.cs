/*
 * Applies damage to players, puts them out of the match, lays dropped equipment on the boards and
 * builds the result. ProcessDecPlayerHp leads to SetPlayerFinish when health reaches 0, which
 * lists the player, marks them and then tells the mode and the listeners. CollectResultData only
 * reads: it takes the standings from the ranked teams and the details from each player's
 * attributes and statistics, so it can also be called during the match.
 */
namespace Vexmoor.Simulation;

// What the rules and the boards do to players, and the result of the match.
public abstract partial class BattleContext : IBattleAreaEventHandler<BattleAreaDropEquipmentEvent>
{
    public Callbacks<Action<BattlePlayer>> PlayerFinishCallback;

    /// <summary>The players who are out, the first one first.</summary>
    public readonly List<BattlePlayer> FinishPlayerList = [];

    public virtual void HandleBattleAreaEvent(BattleAreaDropEquipmentEvent evt)
    {
        // The values are copied because Dispatch recycles the event once it has been handled.
        var item = new BattleAreaEquipmentItem
        {
            DropId = NextFreeId(),
            DropTimeMs = FrameSynchr.CurrentTimeMs,
            SrcPos = evt.SrcPos,
            Pos = evt.Pos,
            EquipmentId = evt.EquipmentId,
            SrcType = evt.SrcType,
        };
        evt.Area.GroundEquipments.Add(item);
        // The board's id serves as the player's id. Where no such player or round record exists,
        // the drop goes unrecorded but still lies on the board.
        PlayerMgr.GetPlayer(evt.Area.Id)?.CurRoundStat?.DropEquip.Add(item.EquipmentId);
        evt.Area.DropEquipmentCallback.Invoke(item);
    }

    /// <summary>
    /// Takes health and re-ranks. A player who goes out once the opponents are placed keeps the board until the round ends.
    /// </summary>
    public virtual void ProcessDecPlayerHp(BattlePlayer player, int decHp)
    {
        BattlePlayerAttr hp = player[BattlePlayerAttrType.Hp];
        // Takes no more than is left: 8 damage on 5 health takes 5 and leaves 0.
        hp.Value -= Math.Min(decHp, hp.Value);
        // Ranks before the player is put out, so the finish handlers meet the updated standings.
        PlayerMgr.UpdateRankByAttr(player.Team, BattlePlayerAttrType.Hp, false);
        if (player.IsFinish || hp.Value > 0)
        {
            return;
        }

        SetPlayerFinish(player);
        // Covers Invalid, RoundStart and Prepare by enum order; from BattleStart on, the items are
        // left alone here.
        if (CurPhase <= RoundPhase.Prepare)
        {
            player.RecycleAllItems();
        }
    }

    public void SetPlayerFinish(BattlePlayer player)
    {
        if (player.IsFinish)
        {
            return;
        }

        // Listed before the handlers run, so GetPlayerFinishIndex already gives them the place: 0
        // for the first player out. The check above keeps a player from being listed twice.
        FinishPlayerList.Add(player);
        player.SetFinish();
        ProcessPlayerFinish(player);
        PlayerFinishCallback.Invoke(player);
    }

    /// <summary>-1 for a player who is still in.</summary>
    public int GetPlayerFinishIndex(BattlePlayer player) => FinishPlayerList.IndexOf(player);

    /// <summary>The standings and statistics as they are now, built anew.</summary>
    public virtual BattleResultData CollectResultData()
    {
        var result = new BattleResultData();
        FillResultBaseData(result);
        FillResultStat(result.Stat);
        return result;
    }

    protected virtual void ProcessPlayerFinish(BattlePlayer player) { }

    protected virtual void FillResultBaseData(BattleResultData result)
    {
        // Camp 0 stands for no winner when no team is ranked.
        result.WinCamp = PlayerMgr.RankedTeamList.FirstOrDefault()?.CampId ?? 0;
        foreach ((int rank, BattleTeam team) in PlayerMgr.RankedTeamList.Index())
        {
            // Ranks count from 0 and only the top team wins; the others get a fail, even the
            // second.
            WINTYPE outcome = rank == 0 ? WINTYPE.WINTYPE_WIN : WINTYPE.WINTYPE_FAIL;
            var camp = new CSDTCampData { Camp = team.CampId, Rank = (uint)rank, WinType = outcome };
            foreach (BattlePlayer player in team.PlayerList)
            {
                var line = new CSDTPvpPlayerStat();
                FillResultPlayerData(player, line);
                camp.PlayerStat.Add(line);
            }

            result.TeamResult.Add(camp);
        }
    }

    protected virtual void FillResultStat(CSDTPvpStat stat)
    {
        stat.PlayerRound.Clear();
        // Bots get no round statistics, though they do have a line in the team results.
        foreach (BattlePlayer player in PlayerMgr.PlayerList.Where(player => !player.IsComputer))
        {
            stat.PlayerRound[player.UserId] = player.Stat.ToCsRoundStat();
        }
    }

    protected virtual void FillResultPlayerData(BattlePlayer player, CSDTPvpPlayerStat line)
    {
        int level = player[BattlePlayerAttrType.Level].Value;
        line.Id = player.UserId;
        line.IsRobot = player.IsComputer;
        line.UsrName = player.UserName;
        line.HeadPic = player.HeadIconId;
        line.ChessPlayer = player.ChessPlayerSkinId;
        line.ChessPlayerLvl = (uint)level;
        line.CurShowItems[(uint)ITEMTYPE.HEAD_PIC_FRAME] = player.Data.GetShowItem(ITEMTYPE.HEAD_PIC_FRAME);
        line.Money = (uint)player.Stat.SumGainMoney;
        // Lists at most as many pieces as the player's level: at level 6, the first 6 of 8.
        line.ChessList.AddRange(LineUpOf(player).Take(level));
        line.WinRound = (uint)player.Stat.WindRound;
        line.Round = (uint)player.Stat.RoundStats.Count;
        line.FailRound = (uint)player.Stat.FailRoundCount;
        // Rounds up to whole seconds: 61000 ms gives 61 and 61001 ms gives 62. For a player still
        // in, the time runs to now.
        line.SurviveTime = ((uint)(player.IsFinish ? player.FinishTimeMs : FrameSynchr.CurrentTimeMs) + 999) / 1000;
        line.KillNum = (uint)player.Stat.SumKillNum;
        line.DeathNum = (uint)player.Stat.SumBeAttackNum;
        line.Hp = (uint)player[BattlePlayerAttrType.Hp].Value;
        line.IsDeath = player.IsFinish;
        line.MMR = player.Mmr;
    }

    /// <summary>
    /// A finished player's pieces may have been recycled, so the line-up comes from the last
    /// recorded round; a player still in shows the current pieces. With neither a round nor card
    /// data the result is empty, not null.
    /// </summary>
    private static IEnumerable<uint> LineUpOf(BattlePlayer player) => (player.IsFinish
        ? player.Stat.RoundStats.LastOrDefault()?.SelfContest.Select(piece => piece.ChessId)
        : player.BattleCardsData?.GetBattleChessmans().Select(piece => piece.Data.Res.EntityResId)) ?? [];
}
