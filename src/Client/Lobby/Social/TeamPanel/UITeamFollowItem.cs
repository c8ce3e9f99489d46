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

    protected override void ShowButtons(PlayerInfo player)
    {
        bool canInvite = Teams.CanInvite(player);
        float wait = Teams.GetRemainInviteTime(player.UserId);
        BtnInvite.SetActive(canInvite && wait == 0);
        BtnCD.SetActive(canInvite && wait > 0);
        if (BtnCD.ActiveSelf)
        {
            TxtCD.SetKey("Common_EXSecond", (int)wait);
        }
    }
}
