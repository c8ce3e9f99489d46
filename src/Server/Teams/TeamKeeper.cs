namespace Vexmoor.Server;

/// <summary>Keeps teams true through searches, matches and lost connections.</summary>
internal sealed class TeamKeeper(Calendar calendar, Teams teams, Matches matches)
{
    /// <summary>For how long a place is kept for a game that has lost its connection.</summary>
    private const int GraceMs = 60_000;

    [Hears]
    private void Gather(Player player, Party party)
    {
        if (teams.Of(player.Id) is not { } team)
        {
            teams.Leave(player.Id);
            return;
        }

        Refuse.Unless(team.Captain == player.Id);
        Refuse.Unless(team.Mode == party.Mode, RESULT.PVP_MODE_ILLEGAL);
        Refuse.If(team.People.Any(matches.IsPlaying), RESULT.TEAM_PVPING);
        Refuse.Unless(team.Members.Skip(1).All(member => member.IsBot || member.IsReady), RESULT.TEAM_NOT_READY);
        party.TeamId = team.Id;
        party.Members = [.. team.People.OrderBy(id => team.Find(id)!.Slot)];
        party.Bots = team.Members.Count - party.Members.Count;
    }

    // The games forget who was ready at the same moment.
    [Hears]
    private void Depart(Player player, MatchFound found)
    {
        if (teams.Of(player.Id) is { } team && team.Captain == player.Id)
        {
            teams.Save(team with { IsInMatch = true, Members = team.Members.ConvertAll(member => member with { SaidReady = false }) });
        }
    }

    [Hears]
    private void Return(Player player, MatchSettled result)
    {
        if (teams.Holding(player.Id) is not { IsInMatch: true } team)
        {
            return;
        }

        // The games count the captain as ready again at any word about them.
        teams.Tell(team, new CSNtfTeamReady { Id = team.Captain, IsReady = true });
        if (!team.People.Any(matches.IsPlaying))
        {
            teams.Save(team with { IsInMatch = false });
            teams.Tell(team, new CSNtfTeamPvpEnd());
        }
    }

    [Hears]
    private void Lose(Player player, WentOffline gone) => KeepPlace(player);

    // A game forgets its team at every login, and asks for it again when it is reconnecting or takes its seat in the team's match.
    // It leaves LoginType empty either way, but only a reconnecting one hands back the session id of its last login.
    [Hears]
    private void Arrive(Player player, LoggingIn login)
    {
        if (login.Request.SessionId != "" || matches.IsPlaying(player.Id))
        {
            KeepPlace(player);
        }
        else
        {
            teams.Leave(player.Id);
        }
    }

    [Hears]
    private void Expire(Tick tick)
    {
        // One a team and tick, as a change shows only after the commit.
        foreach (Team team in teams.All)
        {
            if (team.Members.Find(member => tick.NowMs - member.AwaySinceMs >= GraceMs && !matches.IsPlaying(member.Id)) is { } gone)
            {
                teams.Leave(gone.Id);
            }
        }
    }

    [Hears]
    private void Describe(Player player, DescribingStatus question)
    {
        if (player.IsOnline && teams.Of(player.Id) != null)
        {
            question.Status.PlayerStatus = PLAYERSTATUS.PLAYERSTATUS_TEAM;
        }
    }

    private void KeepPlace(Player player)
    {
        if (teams.Of(player.Id) is not { } team)
        {
            return;
        }

        teams.Save(team.With(team.Find(player.Id)! with { AwaySinceMs = calendar.UptimeMs }));
        teams.Tell(team, new CSNtfTeamReady { Id = player.Id });
    }
}
