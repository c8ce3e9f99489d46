/*
 * Checks what players ask about teams, then changes the team and tells its people. A Team is never
 * altered: a handler builds a new one and hands it to Teams.Save, which puts it in place only
 * after the commit. Until then Teams.Find and Teams.Of still return the old team, so each handler
 * must go on with the record it built. LedBy keeps some requests to the captain, and RequireIdle
 * holds off changes during a search or a match.
 */
namespace Vexmoor.Server;

/// <summary>What players ask about teams and rooms.</summary>
internal sealed class TeamHandlers(World world, Tables tables, Teams teams, Matchmaker matchmaker, Matches matches)
{
    /// <summary>
    /// The joiner must be in the team passed in, so callers give the record they have just built.
    /// Bots appear only among the slots, not among the ids.
    /// </summary>
    private static CSRspJoinTeam Describe(Team team, string joiner) => new()
    {
        TeamId = team.Id,
        Mode = team.Mode,
        Captain = team.Captain,
        Ids = { team.People },
        ReadyIds = { team.Members.Where(member => member.IsReady).Select(member => member.Id) },
        SelfSlot = team.Find(joiner)!.Slot,
        SlotPlayers = { team.Slots },
    };

    [Handles(CSMsgID.REQ_TEAM_GAME)]
    private CSRspTeamGame Create(Player player, CSReqTeamGame request)
    {
        RequireIdle(player.Id);
        return new() { TeamId = teams.Found(player, request.Mode).Id };
    }

    [Handles(CSMsgID.REQ_INVITE_JOIN_TEAM)]
    private CSRspInviteJoinTeam Invite(Player player, CSReqInviteJoinTeam request)
    {
        RequireIdle(player.Id);
        Refuse.If(request.Ids.Count > tables.Common.FollowMaxNum);
        // A player without a team founds one by inviting. It is used from this variable, as Teams
        // cannot find it before the commit.
        Team team = teams.Of(player.Id) ?? teams.Found(player, request.Mode);
        Refuse.If(teams.IsFull(team), RESULT.TEAM_PLAYERS_FULL);
        // Ids that are unknown, repeated, offline, in a match or already in the team are dropped
        // without a word; only an empty remainder is refused.
        Player[] invited = [.. request.Ids.Distinct().Select(world.Find).OfType<Player>()
            .Where(other => other.IsOnline && !matches.IsPlaying(other.Id) && team.Find(other.Id) == null)];
        // Counted before blocks are looked at, so inviting only people who block the player is
        // answered like any other invitation.
        Refuse.If(invited.Length == 0);

        // Who is blocked is not told so.
        foreach (Player other in invited.Where(other => !other.Get<Relations>().Blocks(player.Id)))
        {
            other.Notify(new CSNtfInviteJoinTeam { Id = player.Id, TeamId = team.Id, Mode = team.Mode });
        }

        return new() { TeamId = team.Id, Mode = team.Mode };
    }

    /// <summary>
    /// The answer is the same whether or not the inviter is told, so the player does not learn of a
    /// block or of a team that has ended.
    /// </summary>
    [Handles(CSMsgID.REQ_REJECT_JOIN_TEAM)]
    private CSRspRejectJoinTeam Decline(Player player, CSReqRejectJoinTeam request)
    {
        Player inviter = Refuse.IfMissing(world.Find(request.Id));
        if (teams.Of(inviter.Id) != null && !inviter.Get<Relations>().Blocks(player.Id))
        {
            inviter.Notify(new CSNtfRejectJoinTeam { Id = player.Id });
        }

        return new() { Id = inviter.Id };
    }

    [Handles(CSMsgID.REQ_JOIN_TEAM)]
    private CSRspJoinTeam Join(Player player, CSReqJoinTeam request)
    {
        // A game that lost its connection before the answer to its last join still asks for the team before.
        Team? kept = teams.Of(player.Id) == null ? teams.Holding(player.Id) : null;
        // The team asked for comes first; the kept one counts only when that id no longer exists.
        Team team = Refuse.IfMissing(teams.Find(request.TeamId) ?? kept, RESULT.TEAM_DISMISSED);
        // Coming back to a kept place skips the checks below, so it works during a match and in a
        // full team. Clearing AwaySinceMs makes the member ready again if they had said so before.
        if (team.Find(player.Id) is { } member)
        {
            TeamMember back = member with { AwaySinceMs = null };
            team = team.With(back);
            teams.Save(team);
            teams.Tell(team, new CSNtfTeamReady { Id = back.Id, IsReady = back.IsReady });
            return Describe(team, player.Id);
        }

        RequireIdle([player.Id, .. team.People]);
        Refuse.If(teams.IsFull(team), RESULT.TEAM_PLAYERS_FULL);
        teams.RequireAccess(player, team.Mode);
        // Comes after all checks. The team left here is another one than the team joined, so the
        // two saves do not overwrite each other.
        teams.Leave(player.Id);
        return Describe(Add(team, new TeamMember(player.Id, team.FreeSlot)), player.Id);
    }

    [Handles(CSMsgID.REQ_LEAVE_TEAM)]
    private void Leave(Player player)
    {
        matchmaker.Cancel(player);
        teams.Leave(player.Id);
    }

    [Handles(CSMsgID.REQ_KICKOFF_TEAM_PLAYER)]
    private void Kick(Player player, CSReqKickOffTeamPlayer request)
    {
        Team team = LedBy(player);
        Refuse.If(request.Id == player.Id);
        TeamMember member = Refuse.IfMissing(team.Find(request.Id));
        matchmaker.Cancel(player);
        // Sent to the old team, so the one who is kicked hears it too.
        teams.Tell(team, new CSNtfKickOffTeamPlayer { TeamId = team.Id, KickId = member.Id, IsAI = member.IsBot, Slot = member.Slot });
        // Not null: the caller is the captain and cannot name themselves, so the captain always
        // remains.
        teams.Save(team.Without(member.Id)!);
    }

    [Handles(CSMsgID.REQ_TEAM_READY)]
    private void SetReady(Player player, CSReqTeamReady request)
    {
        Refuse.If(request.Id != player.Id);
        Team team = Refuse.IfMissing(teams.Of(player.Id), RESULT.TEAM_DISMISSED);
        // A member who takes back their word cancels the search. The captain's does not, as the
        // captain's readiness is not asked for when a party gathers.
        if (!request.IsReady && player.Id != team.Captain)
        {
            matchmaker.Cancel(player);
        }

        teams.Save(team.With(team.Find(player.Id)! with { SaidReady = request.IsReady }));
        teams.Tell(team, new CSNtfTeamReady { Id = player.Id, IsReady = request.IsReady });
    }

    // A team may become a room, which has space and no level limit for anybody. No other change is asked for.
    [Handles(CSMsgID.REQ_SET_TEAM_MODE)]
    private void MakeRoom(Player player, CSReqSetTeamMode request)
    {
        Team team = LedBy(player);
        RequireIdle([.. team.People]);
        Refuse.Unless(request.Mode == PVPMODE.CUSTOM, RESULT.PVP_MODE_ILLEGAL);
        teams.RequireAccess(player, request.Mode);
        // The room keeps the team's id and order, but slots are numbered anew without gaps: 1 and
        // 3 become 1 and 2, with the captain in 1.
        Team room = team with
        {
            Mode = request.Mode,
            Members = [.. team.Members.Select((member, index) => member with { Slot = (uint)index + 1 })],
        };
        teams.Save(room);
        teams.Tell(room, new CSNtfSetTeamMode { Mode = room.Mode, SlotPlayers = { room.Slots } });
    }

    [Handles(CSMsgID.REQ_ADD_AI_TO_TEAM)]
    private void AddBot(Player player)
    {
        Team team = LedBy(player);
        RequireIdle(player.Id);
        Refuse.Unless(team.Mode == PVPMODE.CUSTOM, RESULT.PVP_MODE_ILLEGAL);
        Refuse.If(teams.IsFull(team), RESULT.TEAM_PLAYERS_FULL);
        // A free number always exists in this range, since the captain is a person and bots are at
        // most one fewer than the members. With the captain, AI_1 and AI_3 the new bot is AI_2.
        int number = Enumerable.Range(1, team.Members.Count).First(number => team.Find($"AI_{number}") == null);
        Add(team, new TeamMember($"AI_{number}", team.FreeSlot, IsBot: true));
    }

    /// <summary>
    /// An unknown id and a team that is not a room both give an empty answer, not a refusal.
    /// </summary>
    [Handles(CSMsgID.REQ_SEARCH_TEAM)]
    private CSRspSearchTeam Search(CSReqSearchTeam request) =>
        teams.Find(request.TeamId) is { Mode: PVPMODE.CUSTOM } room
            ? new() { Captain = room.Captain, PlayerNum = (uint)room.Members.Count }
            : new();

    /// <summary>
    /// The notice goes to those who were there before; a player who joins learns the same from the
    /// answer. Returns the larger team because Teams does not show it yet.
    /// </summary>
    private Team Add(Team team, TeamMember member)
    {
        teams.Tell(team, new CSNtfPlayerJoinTeam { TeamId = team.Id, Id = member.Id, IsAI = member.IsBot, Slot = member.Slot });
        Team larger = team.With(member);
        teams.Save(larger);
        return larger;
    }

    /// <summary>
    /// A captain who is away counts as having no team here, as Teams.Of leaves them out.
    /// </summary>
    private Team LedBy(Player player)
    {
        Team team = Refuse.IfMissing(teams.Of(player.Id), RESULT.TEAM_DISMISSED);
        Refuse.Unless(team.Captain == player.Id);
        return team;
    }

    private void RequireIdle(params string[] ids)
    {
        Refuse.If(ids.Any(matchmaker.IsSearching), RESULT.TEAM_MATCHING);
        Refuse.If(ids.Any(matches.IsPlaying), RESULT.TEAM_PVPING);
    }
}
