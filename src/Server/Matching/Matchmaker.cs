/*
 * Queues parties that want a match, and opens matches for them. Begin checks a party and adds its
 * search; each Tick groups the searches, gathers those that fit one table, and opens it once it is
 * full or has waited long enough. Cancelling, going offline and arriving again go through End,
 * which drops the search of the whole party. The list of searches is changed only in work handed
 * to world.AfterCommit, so handlers read it as it stood before their own changes.
 */
namespace Vexmoor.Server;

/// <summary>The queue. It waits a little for other people, and fills up with bots.</summary>
public sealed class Matchmaker(
    World world, Tables tables, Calendar calendar, Sessions sessions, GameContent content, Matches matches, Seating seating)
{
    private const int LoneWaitMs = 3000;
    private const int CompanyWaitMs = 15_000;

    private readonly List<Search> _searches = [];

    public bool IsSearching(string accountId) => SearchOf(accountId) != null;

    /// <summary>Ends the search of the player's party and tells its members who wanted that. False when there is none.</summary>
    public bool Cancel(Player player) => End(player, new CSNtfPvpMatchCancel { Id = player.Id });

    /// <summary>Ends every search, as there is a new version.</summary>
    internal void TakeBackAll()
    {
        // The notices go out while the list still holds the parties; clearing it is left for after
        // the commit.
        _searches.ForEach(search => Notify(search.Party, new CSNtfPvp { Result = RESULT.RESOURCEVERSION_NOT_MATCH }));
        world.AfterCommit(_searches.Clear);
    }

    [Handles(CSMsgID.REQ_PVP)]
    private void Begin(Player player, CSReqPvp request)
    {
        ModeData mode = Refuse.IfMissing(tables.ModeOf(request.Mode), RESULT.PVP_MODE_ILLEGAL);
        RequireOpen(mode.Mode);

        // The update is also the way back into a match that this game cannot play.
        RequireSameGame(player, player);
        RequireFree(player.Id);
        // The answer may hold more people than the captain, so the checks on members and seats
        // come after it.
        Party party = player.Ask(new Party(mode.Mode, player.Id));
        foreach (Player member in party.Members.Select(world.Open))
        {
            RequireFree(member.Id);
            Refuse.If(member.Account.Level < mode.Lvl, RESULT.PVP_MODE_LEVEL_LIMIT);
            // This must come before RequireSameGame, which reads the member's session without a
            // null check.
            Refuse.If(member.Session == null, RESULT.TEAM_NOT_READY);
            RequireSameGame(member, player);
        }

        // A mode whose team size is 0 still takes a player alone.
        Refuse.If(party.Members.Count > Math.Max(1, mode.TeamPlayerNum), RESULT.TEAM_PLAYERS_FULL);
        // A custom room needs from 2 up to PlayerNum places taken, bots included: one person with
        // one bot may play, one person alone may not. Other modes skip both checks, as Seating
        // fills their empty seats.
        Refuse.If(mode.Mode == PVPMODE.CUSTOM && party.Members.Count + party.Bots > mode.PlayerNum, RESULT.TEAM_PLAYERS_FULL);
        Refuse.If(mode.Mode == PVPMODE.CUSTOM && party.Members.Count + party.Bots < 2, RESULT.TEAM_NOT_READY);

        CSReqLogin game = player.Session!.Login;
        var search = new Search(party, $"{game.ApkVersion} {MatchBuild.MarkOf(game.ResourceVersion)}", calendar.UptimeMs);
        // Only an estimate, 0, 3 or 15 seconds. Match works the wait out again at each tick, so it
        // changes as others come and go.
        Notify(party, new CSNtfPvpMatch { Mode = mode.Mode, Captain = player.Id, ExceptSecs = (uint)WaitMsOf([search]) / 1000 });
        world.AfterCommit(() => _searches.Add(search));
    }

    [Handles(CSMsgID.REQ_PVP_MATCH_CANCEL)]
    private void Stop(Player player) => Refuse.Unless(Cancel(player));

    [Hears(Order = HearsAttribute.First)]
    private void Leave(Player player, WentOffline gone) => End(player, new CSNtfPvpMatchCancel());

    // A game forgets its search when it logs in.
    [Hears(Order = HearsAttribute.First)]
    private void Return(Player player, Arriving arriving) => End(player, new CSNtfPvpMatchCancel());

    [Hears]
    private void Match(Tick tick)
    {
        // Party has no equality of its own, so each custom room is a group by itself, while other
        // searches share one when mode and game text are equal. Groups keep the order of the list,
        // so the longest wait comes first.
        foreach (IGrouping<object, Search> queue in _searches.GroupBy(QueueOf))
        {
            uint seats = tables.ModeOf(queue.First().Party.Mode)!.PlayerNum;
            List<Search> table = [];
            // A party that does not fit is passed over, and smaller ones behind it may still get
            // in. With 8 seats and parties of 6, 3 and 2, the table takes 6 and 2, and the 3 stay
            // queued.
            foreach (Search search in queue)
            {
                if (PeopleIn(table) + search.Party.Members.Count <= seats)
                {
                    table.Add(search);
                }
            }

            // A full table opens at once. Otherwise the wait of its first search, the oldest,
            // decides.
            if (PeopleIn(table) == seats || tick.NowMs - table[0].SinceMs >= WaitMsOf(table))
            {
                // Each group has a list of its own, so every deferred call opens the table it was
                // made for.
                world.AfterCommit(() => Open(table));
            }
        }
    }

    // A room plays by itself, and games that differ would fall out of step.
    private static object QueueOf(Search search) => search.Party.Mode == PVPMODE.CUSTOM ? search.Party : (search.Party.Mode, search.Game);

    private static int PeopleIn(List<Search> table) => table.Sum(search => search.Party.Members.Count);

    // A transaction of its own, so that a match that cannot open ends its search and holds up no other.
    private void Open(List<Search> table)
    {
        // The searches go first, so the parties leave the queue whether or not the match opens.
        // Anything but null from Transact counts as a failure, and a second transaction then tells
        // them that the search is over.
        _searches.RemoveAll(table.Contains);
        Party[] parties = [.. table.Select(search => search.Party)];
        if (world.Transact(() => Open(parties)) != null)
        {
            world.Transact(() => Array.ForEach(parties, party => Notify(party, new CSNtfPvpMatchCancel())));
        }
    }

    private void Open(Party[] parties)
    {
        RelayMatch match = seating.Arrange(parties);
        matches.Open(match);
        foreach (Party party in parties)
        {
            foreach (Player member in party.Members.Select(world.Open))
            {
                member.Notify(new CSNtfPvp { PvpId = match.PvpId, PvpTCPSvrAddr = matches.AddressFor(member.Session!) });
                member.Raise(new MatchFound(match, party));
            }
        }
    }

    private int WaitMsOf(List<Search> table)
    {
        if (table[0].Party.Mode == PVPMODE.CUSTOM)
        {
            return 0;
        }

        // Company is anybody with a session who is neither playing nor at this table; they need
        // not be searching. With one other person idle the wait is 15 seconds. Once that person
        // starts playing it falls to 3, and a table that has waited 5 opens at the next tick.
        bool hasCompany = sessions.All.Any(other =>
            !matches.IsPlaying(other.AccountId) && !table.Exists(search => search.Party.Members.Contains(other.AccountId)));
        return hasCompany ? CompanyWaitMs : LoneWaitMs;
    }

    private void RequireOpen(PVPMODE mode)
    {
        Refuse.If(mode == PVPMODE.VEXMOOR_RANK && calendar.Season == 0, RESULT.OFF_SEASON);
        Refuse.If(mode == PVPMODE.MELEE && !calendar.IsWeeklyGameOpen, RESULT.PVP_MODE_ILLEGAL);
        Refuse.If(mode == PVPMODE.NEW_PLAYER && !world.Get<Settings>().NewPlayerMode, RESULT.PVP_MODE_ILLEGAL);
    }

    private void RequireFree(string accountId)
    {
        Refuse.If(IsSearching(accountId), RESULT.TEAM_MATCHING);
        Refuse.If(matches.IsPlaying(accountId), RESULT.TEAM_PVPING);
    }

    /// <summary>A refusal names the member who must update, unless it is the captain, who reads it.</summary>
    private void RequireSameGame(Player member, Player captain)
    {
        CSReqLogin game = member.Session!.Login;
        Settings settings = world.Get<Settings>();
        // For the captain the first comparison is with the same login and never differs, so only a
        // forced update or the content checks can refuse.
        bool isOtherVersion = game.ApkVersion != captain.Session!.Login.ApkVersion
            || (settings.ForceUpdate && settings.IsOutdated(game.ApkVersion));
        if (isOtherVersion || content.IsOld(game) || content.IsAnother(game))
        {
            throw new Refusal(isOtherVersion ? RESULT.APKVERSION_NOT_MATCH : RESULT.RESOURCEVERSION_NOT_MATCH)
            {
                Text = member.Id == captain.Id ? "" : member.Account.Name,
            };
        }
    }

    private bool End(Player player, CSNtfPvpMatchCancel notice)
    {
        if (SearchOf(player.Id) is not { } search)
        {
            return false;
        }

        Notify(search.Party, notice);
        world.AfterCommit(() => _searches.Remove(search));
        return true;
    }

    /// <summary>
    /// Looks through all members, so any of them can end the search, not just the captain.
    /// </summary>
    private Search? SearchOf(string accountId) => _searches.Find(search => search.Party.Members.Contains(accountId));

    private void Notify(Party party, Google.Protobuf.IMessage notice) => party.Members.ForEach(id => world.Open(id).Notify(notice));

    private sealed record Search(Party Party, string Game, long SinceMs);
}
