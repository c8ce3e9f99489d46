namespace Vexmoor.Client;

// Conversations with one player, and the list of those players.
public sealed partial class ChatMgr
{
    private readonly Dictionary<string, List<ChatMsgData>> _conversations = [];
    private readonly List<ChatState> _partners = [];

    /// <summary>Only for the conversation on screen. A line that comes again replaces the first.</summary>
    public event Action<ChatMsgData>? PrivateChatMsgDlg;

    /// <summary>The partners have changed, or which of them is on screen.</summary>
    public event Action? ChatStateDlg;

    public int PrivateChatCnt => _partners.Count;

    private static IReadOnlyList<string> Follows => FriendsDataMgr.Instance.GetFriendIdsByType(FRIENDTYPE.FOLLOW);

    private IEnumerable<string> PartnerIds => _partners.Select(static partner => partner.UserId);

    /// <summary>The line is listed when the answer comes or is overdue, and marked unless the server has taken it.</summary>
    public void ReqSendChat(SendChatData line)
    {
        var request = new CSReqChat { ReceiverId = line.ReceiverId, Content = line.Content, EmotionId = line.ExpressionId };
        ChatMsgData? listed = null;
        HallRequest.Send(new(CSMsgID.REQ_CHAT) { Req = { Chat = request } }, then: OnAnswer, options: HallRequestOptions.CanRepeat);

        void OnAnswer(CSTcpMsg? answer)
        {
            // A logout ends the request too.
            if (Self.Offline)
            {
                return;
            }

            (string? mark, string tip) = answer?.Rsp.ErrCode switch
            {
                RESULT.SUCCESS => (null, ""),
                null => ("Chat_NoAnswer", "Late_Maybe"),
                RESULT.FAIL => ("Chat_Undelivered", "Chat_Refused"),
                _ => ("Chat_Undelivered", "Chat_NotSent"),
            };
            listed = (listed ?? NewLine(line.Content, line.ExpressionId).From(Self.PlayerInfo)) with { MarkKey = mark };
            AddPrivateLine(line.ReceiverId, listed.Value);
            if (mark != null && IsOnScreen(line.ReceiverId))
            {
                UIPopupTips.ShowLocalized(tip, negativeFeedbackAudio: true);
            }
        }
    }

    public void AddPrivateMsgData(CSNtfChat? news)
    {
        if (news == null || IsBlocked(news.SenderId) || FindSender(news.SenderId) is not { } sender)
        {
            return;
        }

        ChatMsgData line = NewLine(Readable(news.Content, news.NeedLocalize), news.EmotionId).From(sender);
        if (!line.IsSelf && PartnerOf(sender.UserId) is { IsTalking: false } partner)
        {
            partner.MsgCount++;
            partner.IsNew = true;
            partner.LastSendTime = line.Time;
        }

        AddPrivateLine(sender.UserId, line);
        RaiseRedPoint(EChatType.PERSONAL_CHAT, line);
        Guarded.Call(ChatStateDlg);
    }

    /// <summary>Sets whether others may write to the player. The setting goes back if the server does not take it.</summary>
    public void ReqIsShieldPrivate(bool isAllowed)
    {
        GameSettings.Instance.ShieldPrivate = isAllowed;
        HallRequest.Send(new(CSMsgID.REQ_SHIELD_CHAT) { Req = { ShieldChat = new() { Opening = isAllowed } } },
            then: answer => GameSettings.Instance.ShieldPrivate = answer?.Rsp.ErrCode == RESULT.SUCCESS ? isAllowed : !isAllowed,
            options: HallRequestOptions.CanRepeat | HallRequestOptions.TimeOutTip);
    }

    /// <summary>Puts the conversation with this player on screen; an empty id, none.</summary>
    public void SetPrivateTo(string partnerId)
    {
        GetPrivateCurrentTalker()?.IsTalking = false;
        if (partnerId != "")
        {
            ChatState partner = PartnerOf(partnerId);
            partner.IsTalking = true;
            partner.IsNew = false;
            partner.MsgCount = 0;
        }
        else
        {
            // Others may have written meanwhile.
            SetRedPointState(EChatType.PERSONAL_CHAT, _partners.Exists(static other => other.IsNew));
        }

        Guarded.Call(ChatStateDlg);
    }

    public ChatState? GetPrivateCurrentTalker() => _partners.Find(static partner => partner.IsTalking);

    /// <summary>The live list: whoever has written or was written to, and the followed players who were seen on line.</summary>
    public IReadOnlyList<ChatState> GetPrivateTalkerList(bool sort)
    {
        UpdateChatStateList();
        if (sort)
        {
            ChatState[] sorted = [.. _partners.OrderByDescending(static partner => partner.Sort)];
            _partners.Clear();
            _partners.AddRange(sorted);
        }

        return _partners;
    }

    /// <summary>Asks who of the partners and the followed players is on line, for those whose turn it is.</summary>
    public void RefreshPartnerStatuses()
    {
        foreach (string id in Follows.Union(PartnerIds))
        {
            PlayerInfoManager.Instance.GetPlayerInfo(id)?.CheckUpdateStatus(true);
        }
    }

    private static bool IsOnline(string id) =>
        PlayerInfoManager.Instance.GetPlayerInfo(id) is { Status: not PLAYERSTATUS.PLAYERSTATUS_OFFLINE };

    private void UpdateChatStateList()
    {
        string[] newcomers = [.. Follows.Except(PartnerIds)];
        _partners.AddRange(newcomers.Where(IsOnline).Select(static id => new ChatState(id)));
        _partners.ForEach(static partner => partner.IsOnline = IsOnline(partner.UserId));
    }

    private bool IsOnScreen(string partnerId) => GetPrivateCurrentTalker()?.UserId == partnerId;

    private ChatState PartnerOf(string id)
    {
        if (_partners.Find(known => known.UserId == id) is not { } partner)
        {
            partner = new ChatState(id);
            _partners.Insert(0, partner);
            FindSender(id);
        }

        return partner;
    }

    private void AddPrivateLine(string partnerId, ChatMsgData line)
    {
        List<ChatMsgData> conversation = _conversations.GetOrAdd(partnerId);
        int index = conversation.FindIndex(known => known.MsgId == line.MsgId);
        if (index < 0)
        {
            conversation.Add(line);
        }
        else
        {
            conversation[index] = line;
        }

        int excess = Math.Max(0, conversation.Count - MaxLines);
        conversation.RemoveRange(0, excess);
        if (!IsOnScreen(partnerId))
        {
            return;
        }

        if (excess > 0)
        {
            Guarded.Call(ChatMsgDelDlg, EChatType.PERSONAL_CHAT, excess);
        }

        Guarded.Call(PrivateChatMsgDlg, line);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_CHAT)]
    private void NtfPrivateChat(CSTcpMsg msg) => AddPrivateMsgData(msg.Ntf.Chat);
}
