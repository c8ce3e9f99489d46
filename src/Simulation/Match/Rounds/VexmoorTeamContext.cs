namespace Vexmoor.Simulation;

/// <summary>The team mode: a team shares its health, is paired as a whole and falls together.</summary>
[BattleMode(BattleMode.VexmoorTeam)]
public class VexmoorTeamContext(BattleModeConfigBase cfg) : VexmoorContext(cfg)
{
    // With only two teams left, members change opponents by counting instead of by chance.
    private int _rotation;

    /// <summary>The eliminated teams, the first to fall first.</summary>
    public List<BattleTeam> FinishTeamList { get; } = [];

    public override bool IsDecided => Players.Count > 1 && FinishTeamList.Count + 1 >= PlayerMgr.TeamList.Count;

    /// <summary>-1 for a team still in the match.</summary>
    public int GetTeamFinishIndex(BattleTeam team) => FinishTeamList.IndexOf(team);

    public override void ProcessDecPlayerHp(BattlePlayer player, int decHp)
    {
        BattleTeam team = player.Team;
        int loss = Math.Min(decHp, player.Hp);
        foreach (BattlePlayer member in team.PlayerList)
        {
            member.Hp -= member.IsFinish ? 0 : loss;
        }

        PlayerMgr.UpdateRankByAttr(team, BattlePlayerAttrType.Hp, false);
        foreach (BattlePlayer member in team.PlayerList)
        {
            if (!member.IsFinish && member.Hp < 1)
            {
                Eliminate(member);
            }
        }
    }

    protected override void Tire(BattleTeam team)
    {
        if (team.IsFinish)
        {
            return;
        }

        int damage = TiredDamageOf(team.PlayerList[0]);
        team.PlayerList.ForEach(member => member.TiredHp = damage);
        ProcessDecPlayerHp(team.PlayerList[0], damage);
        team.PlayerList.ForEach(static member => member.IsTiredOut = member.IsFinish);
    }

    protected override void PairPlayers()
    {
        if (IsDecided)
        {
            // Not an error: tired damage or a vote can eliminate the second-last team during the preparation.
            Log.Warning("队伍数量不足");
            return;
        }

        SeatRemainingPlayers();
        List<BattleTeam> teams = PlayerMgr.TeamList.FindAll(team => !team.IsFinish);
        List<List<BattlePlayer>> rows = LineUp(teams);
        if (PlayerRoundEnemyInfoList.Count < 2)
        {
            return;
        }

        int offset = Offsets.Draw(Random, teams.Count);
        foreach (List<BattlePlayer> row in rows)
        {
            for (int i = 0; i < row.Count; i++)
            {
                // While a team falls member by member, the first has lost its seat and the team still counts.
                PlayerRoundEnemyInfoList.Find(seat => seat.Player == row[i])?.Enemy = row[(i + offset) % row.Count];
            }
        }
    }

    /// <summary>Row k holds the k-th member of every team, after each team has been rotated.</summary>
    private List<List<BattlePlayer>> LineUp(List<BattleTeam> teams)
    {
        List<List<BattlePlayer>> rows = [];
        foreach (BattleTeam team in teams)
        {
            List<BattlePlayer> members = team.PlayerList;
            int first = 0;
            if (teams.Count >= 3)
            {
                first = Random.NextInt(members.Count);
            }
            else if (team != teams[0])
            {
                first = ++_rotation;
            }

            for (int k = 0; k < members.Count; k++)
            {
                if (k == rows.Count)
                {
                    rows.Add([]);
                }

                rows[k].Add(members[(first + k) % members.Count]);
            }
        }

        return rows;
    }

    private void Eliminate(BattlePlayer member)
    {
        if (!FinishTeamList.Contains(member.Team))
        {
            FinishTeamList.Add(member.Team);
        }

        SetPlayerFinish(member);
        if (CurPhase <= RoundPhase.Prepare)
        {
            member.RecycleAllItems();
        }
    }
}
