using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>All teams and rooms. They live in memory, and a change shows once the transaction is saved.</summary>
public sealed class Teams(World world, Tables tables, Random random)
{
    private const int FirstId = 100_000;
    private const int IdLimit = 1_000_000;

    private readonly Dictionary<uint, Team> _teams = [];

    public IEnumerable<Team> All => _teams.Values;

    public Team? Find(uint id) => _teams.GetValueOrDefault(id);

    /// <summary>None also for a member who is away: their game knows of no team.</summary>
    public Team? Of(string accountId) => Holding(accountId) is { } team && team.Find(accountId)!.AwaySinceMs == null ? team : null;

    /// <summary>The team that keeps a place for the player, who may be away.</summary>
    public Team? Holding(string accountId) => All.FirstOrDefault(team => team.Find(accountId) is { IsBot: false });

    public bool IsFull(Team team) => team.Members.Count >= tables.ModeOf(team.Mode)!.TeamPlayerNum;

    public void Save(Team team) => world.AfterCommit(() => _teams[team.Id] = team);

    public void Tell(Team team, IMessage notice)
    {
        foreach (string id in team.People)
        {
            world.Open(id).Notify(notice);
        }
    }

    /// <summary>Refuses unless the mode takes teams and the player's level allows it.</summary>
    public void RequireAccess(Player player, PVPMODE mode)
    {
        ModeData? row = tables.ModeOf(mode);
        Refuse.Unless(row is { TeamPlayerNum: > 0 }, RESULT.PVP_MODE_ILLEGAL);
        Refuse.If(player.Account.Level < row.Lvl, RESULT.PVP_MODE_LEVEL_LIMIT);
    }

    /// <summary>A new team of the player alone, who leaves any other.</summary>
    public Team Found(Player captain, PVPMODE mode)
    {
        RequireAccess(captain, mode);
        Leave(captain.Id);
        uint id;
        do
        {
            id = (uint)random.Next(FirstId, IdLimit);
        }
        while (_teams.ContainsKey(id));

        var team = new Team(id, mode, [new TeamMember(captain.Id, Slot: 1)]);
        Save(team);
        return team;
    }

    /// <summary>Tells those who stay. A team without people ends.</summary>
    public void Leave(string accountId)
    {
        if (Holding(accountId) is not { } team)
        {
            return;
        }

        if (team.Without(accountId) is { } rest)
        {
            Save(rest);
            Tell(rest, new CSNtfPlayerLeaveTeam { TeamId = team.Id, Id = accountId, Captain = rest.Captain });
        }
        else
        {
            world.AfterCommit(() => _teams.Remove(team.Id));
        }
    }
}
