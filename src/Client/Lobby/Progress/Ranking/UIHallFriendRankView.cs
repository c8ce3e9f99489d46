/*
 * Builds its ranking on the client from followed players of the current season and the local
 * player. InitUI draws what is already held and hurries the profiles, and RankPage calls
 * UpdateContent again whenever player info changes.
 */
namespace Vexmoor.Client;

/// <summary>The local player among those whom they follow.</summary>
[ResourceConfig("UI/Prefabs/Hall/Ranking/UIHallFriendRankView", true)]
public sealed class UIHallFriendRankView : RankPage
{
    public override uint param => AttachTab.FriendRankView;

    public override void InitUI(object? arg)
    {
        UpdateContent();
        PlayerInfoManager.Instance.HurryProfiles();
    }

    protected override void UpdateContent()
    {
        List<PlayerInfo> players = [.. FriendsDataMgr.Instance.GetFriendIdsByType(FRIENDTYPE.FOLLOW)
            .Select(id => PlayerInfoManager.Instance.GetPlayerInfo(id)).OfType<PlayerInfo>().Where(friend => friend.IsCurrSeason)];
        // With no such friends and no own rating the list stays empty, which brings up the page's
        // nothing note.
        if (players.Count > 0 || Player.MMR != 0)
        {
            players.Add(Player);
        }

        // The sort is stable and the local player was added last, so on equal ratings friends
        // stand above them.
        RankLine[] lines =
            [.. players.OrderByDescending(player => player.MMR).Select((player, index) => RankLine.Of(player, index + 1, player.MMR))];
        Show(lines);
        // An absent own row gives -1 + 1 = 0, which means no place.
        UIRanking.Instance.UISelfRankItem.InitUI(Array.FindIndex(lines, line => line.IsOwn) + 1, int.MaxValue);
    }
}
