namespace Vexmoor.Client;

/// <summary>The page of the invitations. It has no input: they are written in a popup of the team's.</summary>
public sealed class InviteChatView : ChatView
{
    public override EChatType Channel => EChatType.INVITE_CHAT;

    protected override void OnEnter(object? arg) => Chat.InviteChatMsgDlg += NewChatMsg;

    protected override void OnLeave() => Chat.InviteChatMsgDlg -= NewChatMsg;

    protected override void Send(SendChatData line)
    {
    }
}
