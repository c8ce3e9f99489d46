/*
 * Answers requests for the profile and status of players. The profile requests ask a player to
 * describe itself, and Describe here hears that and fills in the account and the looks. Lists of
 * ids pass through Bounded before any lookup.
 */
namespace Vexmoor.Server;

internal sealed class Profiles(World world, Calendar calendar)
{
    // Clients ask for 20 at once. Everybody waits while a request is worked through.
    private const int MaxIds = 100;

    /// <summary>
    /// An id that is not found still gets an entry, with level 1, so the answer has one entry for
    /// each id asked, in the same order.
    /// </summary>
    [Handles(CSMsgID.REQ_PLAYERS_BASE_INFO)]
    private CSRspPlayersBaseInfo GetProfiles(Player viewer, CSReqPlayersBaseInfo request) => new()
    {
        Info =
            { Bounded(request.Ids).Select(id => world.Find(id)?.Describe(viewer).Base ?? new CSDTPlayerBaseInfo { Id = id, Level = 1 }) },
    };

    [Handles(CSMsgID.REQ_PLAYERS_STATUS_INFO)]
    private CSRspPlayersStatusInfo GetStatuses(CSReqPlayersStatusInfo request) => new()
    {
        Info = { Bounded(request.Ids).Select(id => world.Find(id)?.DescribeStatus() ?? new CSDTPlayerStatusInfo { Id = id }) },
    };

    /// <summary>
    /// Unlike the list requests, this one is refused when the search finds nobody.
    /// </summary>
    [Handles(CSMsgID.REQ_PLAYER_DETAIL_INFO)]
    private CSRspPlayerDetailInfo GetDetails(Player viewer, CSReqPlayerDetailInfo request)
    {
        Describing profile = Refuse.IfMissing(world.Search(request.IdUsrName.Trim())).Describe(viewer);
        return new() { Base = profile.Base, Stat = profile.Stat };
    }

    /// <summary>
    /// Comes first so that later listeners find the account's values already in place.
    /// </summary>
    [Hears(Order = HearsAttribute.First)]
    private void Describe(Player player, Describing profile)
    {
        Account account = player.Account;
        Looks looks = player.Looks;
        profile.Base.UsrName = account.Name;
        profile.Base.Level = account.Level;
        profile.Base.Exp = account.Experience;
        profile.Base.MMR = account.Rating;
        profile.Base.CurRankSeason = calendar.SeasonOf(player);
        profile.Base.HeadPic = looks.ShownOf(ITEMTYPE.HEAD_PIC);
        profile.Base.HeadPicFrame = looks.ShownOf(ITEMTYPE.HEAD_PIC_FRAME);
        profile.Base.HeadPicPendant = looks.ShownOf(ITEMTYPE.HEAD_PIC_PENDANT);
        profile.Base.ChatBubble = looks.ShownOf(ITEMTYPE.CHAT_BUBBLE);
        profile.Base.Scene = looks.ShownOf(ITEMTYPE.SCENE);
        profile.Stat.MMR = account.Rating;
        profile.Stat.RegisterTime = account.RegisterTime;
        profile.Stat.ChessPlayerSkin = looks.ShownOf(ITEMTYPE.CHESS_PLAYER_SKIN);
    }

    /// <summary>
    /// Not an iterator, so the check runs at once and refuses the whole request before a player is
    /// looked up. 100 ids of 64 characters pass; 101 ids, or one id of 65 characters, do not.
    /// </summary>
    private static IEnumerable<string> Bounded(IList<string> ids)
    {
        Refuse.If(ids.Count > MaxIds || ids.Any(id => id.Length > 64));
        return ids;
    }
}
