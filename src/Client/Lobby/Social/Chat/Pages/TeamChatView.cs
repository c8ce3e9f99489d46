/*
 * Shows the team's lines while the page is open, and sends or shields the input according to
 * whether the player is in a team.
 */
namespace Vexmoor.Client;

/// <summary>The page of the player's team.</summary>
public sealed class TeamChatView : ChatView
{
    public override EChatType Channel => EChatType.TEAM_CHAT;

    public override void OnShieldInput() => UIPopupTips.ShowLocalized("Chat_NotTeam");

    protected override void OnEnter(object? arg)
    {
        Chat.TeamChatMsgDlg += NewChatMsg;
        TeamManager.Instance.RefreshTeamStatus += ChangeTeamState;
        PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg += List.RefreshSenders;
        // Catches up with sender records that changed while the page was not listening.
        List.RefreshSenders();
        // The event tells only of later changes, so the present state is applied by hand.
        ChangeTeamState();
    }

    protected override void OnLeave()
    {
        Chat.TeamChatMsgDlg -= NewChatMsg;
        TeamManager.Instance.RefreshTeamStatus -= ChangeTeamState;
        PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg -= List.RefreshSenders;
    }

    protected override void Send(SendChatData line)
    {
        // Asked anew at each sending, so it does not depend on the last RefreshTeamStatus.
        if (TeamManager.Instance.IsInTeam())
        {
            Chat.ReqSendTeamChat(line);
        }
        else
        {
            OnShieldInput();
        }
    }

    private void ChangeTeamState()
    {
        bool isInTeam = TeamManager.Instance.IsInTeam();
        Notice.Key = isInTeam ? "Chat_Empty" : "Chat_NotTeam";
        Window.IsShowShieldObj(!isInTeam);
    }
}
