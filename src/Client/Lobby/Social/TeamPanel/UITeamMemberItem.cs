namespace Vexmoor.Client;

/// <summary>A member of the team, with the marks of the captain and of those who are ready.</summary>
public sealed class UITeamMemberItem : TeamPanelRow
{
    public SceneObject ImgCaptain = null!;
    public SceneObject ImgReady = null!;
    public SceneObject BtnKickOff = null!;

    protected override bool OffersToFollow => true;

    public void OnClickKickOff() => Teams.AskToRemove(Player!);

    protected override void ShowButtons(PlayerInfo player)
    {
        TeamInfoData team = Teams.TeamInfo;
        ImgCaptain.SetActive(team.IsCaptain(player.UserId));
        ImgReady.SetActive(team.IsReady(player.UserId));
        BtnKickOff.SetActive(team.GetSelfIsCaptain() && !Teams.IsMatching() && !IsSelf);
    }
}
