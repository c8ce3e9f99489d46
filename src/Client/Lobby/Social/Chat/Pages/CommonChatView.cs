namespace Vexmoor.Client;

/// <summary>The page of the world channel.</summary>
public sealed class CommonChatView : ChatView
{
    public override EChatType Channel => EChatType.WORLD_CHAT;

    protected override void OnEnter(object? arg)
    {
        Chat.WorldChatMsgDlg += NewChatMsg;
        ChatConnector.Instance.Login();
    }

    protected override void OnLeave() => Chat.WorldChatMsgDlg -= NewChatMsg;

    protected override void Send(SendChatData line)
    {
        // The window holds back only texts, but the server's pause is for emotes too.
        if (Chat.GetChatRefreshTime(Channel) != 0)
        {
            UIPopupTips.ShowLocalized("Chat_CD");
        }
        else
        {
            Chat.ReqSendWorldChat(line);
        }
    }
}
