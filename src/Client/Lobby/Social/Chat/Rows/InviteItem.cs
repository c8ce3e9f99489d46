/*
 * Words an invitation as mode, description and members against places, and joins its team on a
 * click. Both Fill and the click handler read the details from the row's own data, so neither has
 * to look the invitation up again.
 */
namespace Vexmoor.Client;

/// <summary>An invitation into a team, with the button that joins it.</summary>
public sealed class InviteItem : PlayerChatItem
{
    public SceneObject JoinBtn = null!;

    private static TeamManager Teams => TeamManager.Instance;

    /// <summary>
    /// The cast needs an InviteShowData, which the list creates when the manager knows an
    /// invitation for the line's id.
    /// </summary>
    private InviteInfo Invitation => ((InviteShowData)ShowData!).Info;

    private bool IsOwnTeam => Teams.IsInTeam() && Teams.TeamInfo.TeamId == Invitation.RoomId;

    public void OnClickJoinTeam()
    {
        if (IsOwnTeam)
        {
            UIPopupTips.ShowLocalized("Team_36");
        }
        else
        {
            // Read before the chat window goes, because this row belongs to its list.
            uint teamId = (uint)Invitation.RoomId;
            UIChat.DestroyInstance();
            Teams.CommonJoinTeam(teamId);
        }
    }

    protected override void Fill(UIBubble bubble)
    {
        InviteInfo invitation = Invitation;
        var mode = (PVPMODE)invitation.RoomType;
        // A mode without configuration counts as 0 places, so three members would read "3/0".
        uint places = CfgDataMgr.Instance.GetModeDataCfgInfo(mode)?.TeamPlayerNum ?? 0;
        string? description = invitation.Key == ""
            ? invitation.InviteDes
            : Utility.GetShortString(Localization.GetText(invitation.Key), InviteInfo.MaxDescriptionLength);
        Say(bubble, Localization.GetText("Team_28", TeamManager.ModeName(mode), description, $"{invitation.MemberCount}/{places}"));
        JoinBtn.SetActive(!Line.IsSelf && !IsOwnTeam);
    }
}
