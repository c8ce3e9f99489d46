/*
 * Shows the blocked players through RelationPage, but with the number blocked against the capacity
 * in place of the online count, and in an order of its own.
 */
namespace Vexmoor.Client;

/// <summary>The players whom the player has blocked, those who are here first.</summary>
[ResourceConfig("UI/Prefabs/Hall/Friends/UIHallBlackListFriend")]
public sealed class UIHallBlackListFriend() : RelationPage(FRIENDTYPE.BLACKLIST)
{
    public override uint param => AttachTab.BlackListFriend;

    public void OnClickBlacklistRulesBtn() => UIPopupRules.Show(Localization.GetText("Friend_BlacklistTipsTitle"),
        [Localization.GetText("Friend_BlacklistTips_1"), Localization.GetText("Friend_BlacklistTips_2")]);

    protected override void ShowCount() => TextValue.SetKey("Team_Fill", Friends.BlackListCount, Friends.BlacklistCapacity);

    /// <summary>
    /// False sorts before true, so players who are not offline lead. OrderBy is stable, which keeps
    /// the newest first within each group.
    /// </summary>
    protected override List<FriendPlayer> Rows() => [.. Listed.OrderBy(row => row.playerInfo.Status == PLAYERSTATUS.PLAYERSTATUS_OFFLINE)];
}
