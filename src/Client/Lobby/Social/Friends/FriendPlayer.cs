namespace Vexmoor.Client;

/// <summary>A row of a list of players, with the values that it is sorted by.</summary>
/// <param name="isNewSort">0 for a player with a new mark, else 1.</param>
/// <param name="isStateSort">From 0 for a player in the hall to 4 for one who is away.</param>
/// <param name="tal">The phone number of a contact who does not play; empty for players.</param>
public sealed record FriendPlayer(int isNewSort, int isStateSort, string tal, PlayerInfo playerInfo)
{
    public static FriendPlayer Creat(PlayerInfo playerInfo, string tal = "")
    {
        FriendsDataMgr friends = FriendsDataMgr.Instance;
        bool isNew = friends.CheckNewIdByType(playerInfo.UserId, FRIENDTYPE.FANS)
            || friends.CheckNewIdByType(playerInfo.UserId, FRIENDTYPE.FOLLOW_EACH_OTHER);
        int state = playerInfo.Status switch
        {
            PLAYERSTATUS.PLAYERSTATUS_HALL => 0,
            PLAYERSTATUS.PLAYERSTATUS_PVP => 1,
            PLAYERSTATUS.PLAYERSTATUS_TEAM => 2,
            PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE => 3,
            _ => 4,
        };
        return new FriendPlayer(isNew ? 0 : 1, state, tal, playerInfo);
    }

    /// <summary>New players first, then by where they are, then by rank.</summary>
    public static int ItemIComparer(FriendPlayer a, FriendPlayer b)
    {
        int order = (a.isNewSort, a.isStateSort).CompareTo((b.isNewSort, b.isStateSort));
        return order != 0 ? order : ItemIComparerRank(a, b);
    }

    /// <summary>The best rank first.</summary>
    public static int ItemIComparerRank(FriendPlayer a, FriendPlayer b) =>
        (b.playerInfo.Cup, b.playerInfo.MMR).CompareTo((a.playerInfo.Cup, a.playerInfo.MMR));
}
