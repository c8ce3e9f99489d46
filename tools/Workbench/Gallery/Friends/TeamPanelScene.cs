/*
 * Shows the hall's side panel in its states, each built from simpler ones. A state first lets
 * `MadeUpFriends` tell the managers about people, teams or invitations, then switches the panel to
 * a tab, folded or not. Since the states call each other, a change to `Follows`, `Team` or
 * `Invitations` also shows in those that start from them.
 */
using static Vexmoor.Workbench.MadeUpFriends;

namespace Vexmoor.Workbench;

/// <summary>The hall's panel of follows and members, with its menus and invitations.</summary>
public sealed class TeamPanelScene : HallScene
{
    public void Follows()
    {
        Meet();
        TeamManager.Instance.NotifyTeamShowSwitch(eMainTeamShowType.Friends, bFold: false);
    }

    public void Folded()
    {
        Invitations();
        // Removes only the popup; the three invitations have been delivered and stay with the
        // managers while the panel is folded.
        UIPopupTeamInvites.DestroyInstance();
    }

    public void Team()
    {
        Meet();
        // The player is captain in slot 1, and `IdOf(0)`, as the first of the others, is the one
        // who is ready.
        Join(PVPMODE.VEXMOOR, MadeUpPlayer.Id, IdOf(0), IdOf(2));
        TeamManager.Instance.NotifyTeamShowSwitch(eMainTeamShowType.Team, bFold: false);
    }

    public void FoldedTeam()
    {
        Team();
        TeamManager.Instance.NotifyTeamShowSwitch(eMainTeamShowType.Team, bFold: true);
    }

    public void NoTeam()
    {
        Meet();
        TeamManager.Instance.NotifyTeamShowSwitch(eMainTeamShowType.Team, bFold: true);
    }

    public void PlayerMenu()
    {
        Follows();
        // Taps the first of the made-up people by name, so it relies on `Follows` having opened
        // the list and on that name staying in `People`.
        Driver.Tap("Hollis");
    }

    public void ButtonMenu()
    {
        var menu = UIPopupButtonMenu.Show(Vector3.Zero);
        menu.AddButton(Localization.GetText("Chat_LookInfo"), Assets.Load<Sprite>("icon/info"), null);
        menu.AddButton(Localization.GetText("Chat_Follow"), Assets.Load<Sprite>("icon/follow"), null);
        menu.AddButton(Localization.GetText("Chat_AddToBlacklist"), Assets.Load<Sprite>("icon/block"), null);
    }

    public void Invitation()
    {
        Meet();
        Hear(new CSNtfInviteJoinTeam { Id = IdOf(2), TeamId = 1, Mode = PVPMODE.VEXMOOR_RANK });
    }

    public void Invitations()
    {
        Invitation();
        Hear(new CSNtfInviteJoinTeam { Id = IdOf(4), TeamId = 2, Mode = PVPMODE.CUSTOM });
        Hear(new CSNtfInviteJoinTeam { Id = IdOf(0), TeamId = 3, Mode = PVPMODE.MELEE });
    }

    public void InviteEverybody()
    {
        Team();
        UIPopupWorldInvite.ShowPopup();
    }
}
