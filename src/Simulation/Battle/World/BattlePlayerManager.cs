namespace Vexmoor.Simulation;

/// <summary>The players and teams of a match, and the teams' ranking.</summary>
public sealed class BattlePlayerManager
{
    public Callbacks<Action> RankListChangeCallback;

    public readonly List<BattlePlayer> PlayerList = [];
    public readonly List<BattleTeam> TeamList = [];

    /// <summary>First place first.</summary>
    public readonly List<BattleTeam> RankedTeamList = [];

    private readonly Dictionary<uint, BattlePlayer> _byId = [];

    public BattleContext Context { get; private set; }

    /// <summary>A new list of the teams that are still in.</summary>
    public List<BattleTeam> ActiveTeams => TeamList.FindAll(static team => !team.IsFinish);

    public void Initialize(BattleContext context)
    {
        Context = context;
        PlayerList.Clear();
        TeamList.Clear();
        RankedTeamList.Clear();
        _byId.Clear();
        foreach (BattlePlayerData data in context.CreateInfo.PlayerList)
        {
            CreatePlayer(data);
        }

        PlayerList.ForEach(player => player.ApplyConfig());
        RandomizeRanklist();
    }

    /// <summary>Null without data or when the id is taken.</summary>
    public BattlePlayer? CreatePlayer(BattlePlayerData data)
    {
        if (data == null || _byId.ContainsKey(data.ID))
        {
            return null;
        }

        if (GetTeam(data.CampId) is not { } team)
        {
            team = new BattleTeam(data.CampId);
            TeamList.Add(team);
            RankedTeamList.Add(team);
        }

        var player = new BattlePlayer();
        PlayerList.Add(player);
        team.PlayerList.Add(player);
        _byId[data.ID] = player;
        player.Initialize(Context, team, data);
        return player;
    }

    public void DestroyPlayer(uint id)
    {
        if (!_byId.Remove(id, out BattlePlayer player))
        {
            return;
        }

        PlayerList.Remove(player);
        player.Uninitialize();
    }

    public BattlePlayer? GetPlayer(uint id) => _byId.GetValueOrDefault(id);

    public BattlePlayer? GetPlayerByUserId(string userId) => PlayerList.Find(player => player.UserId == userId);

    public BattleTeam? GetTeam(uint campId)
    {
        foreach (BattleTeam team in TeamList)
        {
            if (team.CampId == campId)
            {
                return team;
            }
        }

        return null;
    }

    /// <summary>0 for the first place; the number of teams for a team that is not ranked.</summary>
    public uint GetTeamRank(BattleTeam team) => (uint)(RankedTeamList.IndexOf(team) is >= 0 and var rank ? rank : RankedTeamList.Count);

    /// <summary>Swaps each place with any place, one draw a team. A fairer shuffle would deal other matches.</summary>
    public void RandomizeRanklist()
    {
        for (int i = 0; i < RankedTeamList.Count; i++)
        {
            int other = Context.Random.NextInt(RankedTeamList.Count);
            (RankedTeamList[i], RankedTeamList[other]) = (RankedTeamList[other], RankedTeamList[i]);
        }
    }

    /// <summary>Moves the team past those that it strictly beats or loses to; equals keep their order.</summary>
    public void UpdateRankByAttr(BattleTeam team, BattlePlayerAttrType attrType, bool asc)
    {
        int old = RankedTeamList.IndexOf(team);
        if (old < 0)
        {
            return;
        }

        RankedTeamList.RemoveAt(old);
        int sign = asc ? 1 : -1;
        int badness = sign * team.GetSumAttr(attrType);
        int place = old;
        while (place < RankedTeamList.Count && badness > sign * RankedTeamList[place].GetSumAttr(attrType))
        {
            place++;
        }

        while (place > 0 && badness < sign * RankedTeamList[place - 1].GetSumAttr(attrType))
        {
            place--;
        }

        RankedTeamList.Insert(place, team);
        if (place != old)
        {
            RankListChangeCallback.Invoke();
        }
    }
}
