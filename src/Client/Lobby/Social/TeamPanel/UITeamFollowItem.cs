namespace Vexmoor.Client;

/// <summary>A followed player, with a button that invites them and then counts down until it may again.</summary>
public sealed class UITeamFollowItem : TeamPanelRow
{
    public SceneObject BtnInvite = null!;
    public SceneObject BtnCD = null!;
    public Text TxtCD = null!;

    protected override bool OffersToFollow => false;

    public void OnClickInvite()
    {
        Teams.OnClickInvite(Player!.UserId);
        ShowButtons(Player);
    }

    public void OnClickInviteCD() => UIPopupTips.ShowLocalized("Team_21", negativeFeedbackAudio: true);

    protected override void ShowButtons(PlayerInfo player)
    {
        bool canInvite = player.CanInvite && !Teams.TeamInfo.IsInTeam(player.UserId) && !Teams.IsMatching();
        float wait = Teams.GetRemainInviteTime(player.UserId);
        BtnInvite.SetActive(canInvite && wait == 0);
        BtnCD.SetActive(canInvite && wait > 0);
        if (BtnCD.ActiveSelf)
        {
            TxtCD.SetKey("Common_EXSecond", (int)wait);
        }
    }
}
