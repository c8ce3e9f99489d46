/*
 * Fills the cup part of a profile from the season's present and highest rating, both turned into
 * name, picture and points by CupStanding. The numbers of follows and fans come from live data for
 * the local player and from the profile record for others.
 */
namespace Vexmoor.Client;

/// <summary>A profile's present and best cup of the season, and its follows and fans.</summary>
public sealed class UIMainPlayerCupLevel : Component
{
    public Image picCupLeft = null!;
    public Text textCupLeftTitle = null!;
    public Text textCupLeftSm = null!;
    public Image CupFill = null!;
    public Image picCupRight = null!;
    public Text textCupRightTitle = null!;
    public Text textCupRightSm = null!;
    public Text textFollowCount = null!;
    public Text textFansCount = null!;

    public void InitUI(PlayerInfo playerInfo, bool isManPlayer)
    {
        // The local player always counts as current. Another player whose record is not of this
        // season is treated as having rating 0: the pictures are those for 0, the names say there
        // is no rank, and the points stay blank.
        bool isCurrent = isManPlayer || playerInfo.IsCurrSeason;
        var present = CupStanding.Of(isCurrent ? playerInfo.MMR : 0);
        var best = CupStanding.Of(isCurrent ? playerInfo.MaxMMR : 0);
        string noRank = Localization.GetTextSimple("SeasonPlay_36");
        picCupLeft.Sprite = present.Picture;
        textCupLeftTitle.Value = isCurrent ? present.Name : noRank;
        textCupLeftSm.Value = isCurrent ? present.ValueText : "";
        // The top cup has no next one to fill towards, so its bar is shown full.
        CupFill.FillAmount = present.IsTop ? 1 : present.Fill;
        picCupRight.Sprite = best.Picture;
        textCupRightTitle.Value = isCurrent ? best.Name : noRank;
        textCupRightSm.Value = isCurrent ? Localization.GetText("Profile_Points", best.Points) : "";
        textFollowCount.Value =
            NumberText.Of(isManPlayer ? FriendsDataMgr.Instance.GetFriendIdsByType(FRIENDTYPE.FOLLOW).Count : playerInfo.followCount);
        textFansCount.Value = NumberText.Of(
            isManPlayer ? SelfPlayerInfo.Instance.playerProperty.GetProperty(PropertyType.PROPERTY_FANSCOUNT) : playerInfo.fansCount);
    }

    public void ExplainCups() => UIHallCupInfo.OpneUI();
}
