namespace Vexmoor.Client;

/// <summary>A page of the match: the one that all its players read, or the own camp's.</summary>
public sealed class BattleChatView : ChatView
{
    public bool IsCamp;

    public override EChatType Channel => IsCamp ? EChatType.CAMP_CHAT : EChatType.BATTLE_CHAT;

    protected override void OnEnter(object? arg)
    {
        if (IsCamp)
        {
            Chat.BattleCampChatMsgDlg += NewBattleChatMsg;
        }
        else
        {
            Chat.BattleChatMsgDlg += NewBattleChatMsg;
        }
    }

    protected override void OnLeave()
    {
        Chat.BattleCampChatMsgDlg -= NewBattleChatMsg;
        Chat.BattleChatMsgDlg -= NewBattleChatMsg;
    }

    protected override void Send(SendChatData line)
    {
        // A line that waited for the connection would come out of its time.
        if (BattleStuff.BattleContext is { IsNetworkMatch: true } && BattleConnector.Instance.State != ConnectionState.Online)
        {
            UIPopupTips.ShowLocalized("Chat_NotSent", negativeFeedbackAudio: true);
        }
        else if (IsCamp)
        {
            BattleState.Instance.ReqPvPCampChat(line.Content, line.ExpressionId);
        }
        else
        {
            BattleState.Instance.ReqPvpChat(line);
        }
    }

    private void NewBattleChatMsg(ChatMsgData line, uint senderId) => NewChatMsg(line);
}
