/*
 * Keeps both sides of a follow in step: the fan's Follows and the idol's Fans change together in
 * Link and Unlink, which Follow and Unfollow call after Other has resolved the id. A fan won while
 * the idol is offline also goes into NewFans. The login answer counts the fans without those;
 * TellLists then announces them one by one and empties the list. Residents return a follow, and
 * drop it when the player does.
 */
namespace Vexmoor.Server;

/// <summary>Following and blocking. Asking for what holds already succeeds and tells nobody.</summary>
internal sealed class FriendHandlers(World world, Tables tables)
{
    /// <summary>
    /// The check of the fan's list stands for both sides, so a repeated follow adds no second entry
    /// and sends no second notice.
    /// </summary>
    private static void Link(Player fan, Player idol)
    {
        if (!fan.Get<Relations>().Follows.Contains(idol.Id))
        {
            fan.Get<Relations>().Follows.Add(idol.Id);
            idol.Get<Relations>().Fans.Add(fan.Id);
            if (idol.IsOnline)
            {
                idol.Notify(new CSNtfNewFollower { Fans = fan.Id });
            }
            else
            {
                idol.Get<Relations>().NewFans.Add(fan.Id);
            }
        }
    }

    private static void Unlink(Player fan, Player idol)
    {
        if (fan.Get<Relations>().Follows.Remove(idol.Id))
        {
            idol.Get<Relations>().Fans.Remove(fan.Id);
            // Otherwise the next login would announce a follower who has already left.
            idol.Get<Relations>().NewFans.Remove(fan.Id);
            idol.Notify(new CSNtfLostFollower { Fans = fan.Id });
        }
    }

    // No numbers are known here, and none are kept.
    [Handles(CSMsgID.REQ_TEL_BOOK)]
    private static CSRspTelBook MatchContacts(CSReqTelBook request) => new();

    [Handles(CSMsgID.REQ_SEND_SMS)]
    private static void SendTextMessage(Player player) => throw new Refusal(RESULT.FAIL);

    [Handles(CSMsgID.REQ_REMOVE_BLACKLIST)]
    private static CSRspRemoveBlacklist Unblock(Player player, CSReqRemoveBlacklist request)
    {
        player.Get<Relations>().Blocked.Remove(request.Id);
        return new() { Id = request.Id };
    }

    [Hears]
    private static void Describe(Player player, Describing profile)
    {
        Relations relations = player.Get<Relations>();
        profile.Stat.FollowCount = (uint)relations.Follows.Count;
        profile.Stat.FansCount = (uint)relations.Fans.Count;
    }

    // The new ones come after the login, as if they had just followed, and the game adds them.
    private static IEnumerable<string> KnownFansOf(Player player) =>
        player.Get<Relations>().Fans.Except(player.Get<Relations>().NewFans);

    /// <summary>
    /// With five fans, two of them new, the answer says 3, and the two notices from TellLists make
    /// up the rest.
    /// </summary>
    [Hears]
    private static void Fill(Player player, LoggingIn login) => login.Answer.Extra.FansCount = (uint)KnownFansOf(player).Count();

    // First, so that the game knows whom to ignore before any waiting message arrives.
    [Hears(Order = HearsAttribute.First)]
    private static void TellLists(Player player, LoggedIn login)
    {
        Relations relations = player.Get<Relations>();
        if (relations.Blocked.Count > 0)
        {
            // Places count from 1 in the order of blocking, so the oldest entry gets 1.
            var places = relations.Blocked.Index().ToDictionary(entry => entry.Item, entry => (uint)entry.Index + 1);
            player.Notify(new CSNtfBlacklist { Blacklist = { places } });
        }

        if (relations.Follows.Count + relations.Fans.Count > 0)
        {
            // The flag tells whether the followed player is a known fan. This must come before
            // NewFans is cleared, or the new fans would count as known here and then be announced
            // again.
            player.Notify(new CSNtfFollowList { Follows = { relations.Follows.ToDictionary(id => id, KnownFansOf(player).Contains) } });
        }

        relations.NewFans.ForEach(id => player.Notify(new CSNtfNewFollower { Fans = id }));
        relations.NewFans.Clear();
    }

    /// <summary>
    /// BeginIndex counts pages, not fans: with pages of 50, index 1 gives the 51st to the 100th
    /// fan. Past the last page the list is empty.
    /// </summary>
    [Handles(CSMsgID.REQ_GET_FANS_LIST)]
    private CSRspGetFansList GetFans(Player player, CSReqGetFansList request) => new()
    {
        IdList =
            { player.Get<Relations>().Fans.Chunk((int)tables.Common.GetBatchFansCount).ElementAtOrDefault((int)request.BeginIndex) ?? [] },
    };

    [Handles(CSMsgID.REQ_FOLLOW_PLAYER)]
    private void Follow(Player player, CSReqFollowPlayer request)
    {
        Player other = Other(player, request.Id);
        Relations relations = player.Get<Relations>();
        // A full list refuses new names only; somebody already followed passes, and Link then
        // changes nothing.
        Refuse.If(relations.Follows.Count >= tables.Common.FollowMaxNum && !relations.Follows.Contains(other.Id));
        Link(player, other);
        if (other.IsResident)
        {
            // The resident's own number of follows is not limited here. This has to precede
            // IsMutual, which then finds the player's link in both lists.
            Link(other, player);
        }

        // The game may not hold the page of fans that would tell it.
        if (relations.IsMutual(other.Id))
        {
            player.Notify(new CSNtfFollowList { Follows = { [other.Id] = true } });
        }
    }

    [Handles(CSMsgID.REQ_UNFOLLOW_PLAYER)]
    private void Unfollow(Player player, CSReqUnfollowPlayer request)
    {
        Player other = Other(player, request.Id);
        Unlink(player, other);
        if (other.IsResident)
        {
            Unlink(other, player);
        }
    }

    [Handles(CSMsgID.REQ_ADD_BLACKLIST)]
    private CSRspAddBlacklist Block(Player player, CSReqAddBlacklist request)
    {
        string id = Other(player, request.Id).Id;
        List<string> blocked = player.Get<Relations>().Blocked;
        // Removing first frees the id's own place: blocking somebody again with a list exactly at
        // the limit passes, and moves them to the end as the newest.
        blocked.Remove(id);
        Refuse.If(blocked.Count >= tables.Common.BlacklistMaxNum);
        blocked.Add(id);
        return new() { Id = id };
    }

    private Player Other(Player player, string id)
    {
        Refuse.If(id == player.Id);
        return Refuse.IfMissing(world.Find(id));
    }
}
