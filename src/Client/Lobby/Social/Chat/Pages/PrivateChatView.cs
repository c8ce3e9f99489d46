namespace Vexmoor.Client;

/// <summary>The page of one conversation. It is entered with the partner's id, or else takes the first of the list.</summary>
public sealed class PrivateChatView : ChatView
{
    private const float StatusSeconds = 5;

    private ChatState? _shown;

    public override EChatType Channel => EChatType.PERSONAL_CHAT;

    public override void OnShieldInput() => UIPopupTips.ShowLocalized("Chat_NotChatObjct");

    protected override void OnEnter(object? arg)
    {
        Chat.PrivateChatMsgDlg += NewChatMsg;
        Chat.ChatStateDlg += Refresh;
        FriendsDataMgr.Instance.OnFriendDataChange += Refresh;
        PlayerInfoManager.Instance.OnPlayerStatusChange += Refresh;
        PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg += Refresh;
        InvokeRepeating(Chat.RefreshPartnerStatuses, 0, StatusSeconds);

        // A red point leads to the line that it stands for.
        IReadOnlyList<ChatState> partners = Chat.GetPrivateTalkerList(sort: true);
        _shown = null;
        Chat.SetPrivateTo(arg as string ?? partners.OrderByDescending(static partner => partner.IsNew).FirstOrDefault()?.UserId ?? "");
    }

    protected override void OnLeave()
    {
        Chat.PrivateChatMsgDlg -= NewChatMsg;
        Chat.ChatStateDlg -= Refresh;
        FriendsDataMgr.Instance.OnFriendDataChange -= Refresh;
        PlayerInfoManager.Instance.OnPlayerStatusChange -= Refresh;
        PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg -= Refresh;
        CancelInvoke();
        Chat.SetPrivateTo("");
        Window.LeftBtnMenu.HideFriendPlayerList();
    }

    protected override void Send(SendChatData line)
    {
        if (_shown == null)
        {
            OnShieldInput();
        }
        else
        {
            Chat.ReqSendChat(line with { ReceiverId = _shown.UserId });
        }
    }

    // The list is filled anew only for another partner, so that older lines can be read in peace.
    private void Refresh()
    {
        ChatState? partner = Chat.GetPrivateCurrentTalker();
        if (partner != _shown)
        {
            _shown = partner;
            ShowLines(partner?.UserId ?? "");
        }

        List.RefreshSenders();
        Notice.Key = partner == null ? "Chat_NoPartner" : "Chat_Empty";
        Window.IsShowShieldObj(partner == null);
        Window.LeftBtnMenu.ShowFriendPlayerList(Chat.GetPrivateTalkerList(sort: false));
        if (PlayerInfoManager.Instance.GetPlayerInfo(partner?.UserId) is { UserName: not "" } player)
        {
            Window.Title.Value = ChatText.Clean(player.UserName);
        }
        else
        {
            Window.Title.Value = Localization.GetText("Chat_Channel_5");
        }
    }
}
