/*
 * Carries world lines and team invitations to and from the server, sends reports on players and
 * counts repeated texts. The answer to a request sets the channel's pause and tells the player how
 * it went; the line itself comes back as a notification, is dropped if its sender is blocked, and
 * otherwise is signed, stored and announced by an event. Texts refused for a bad word take another
 * way: Echo lists a line on this device alone. Lists, pauses and line ids are shared with the rest
 * of the class, whose Store also cuts old lines.
 */
namespace Vexmoor.Client;

// Lines and invitations for everybody, and reports.
public sealed partial class ChatMgr
{
    /// <summary>
    /// Follows a failed sending. It must stay below TooLongAPause, since SecondsUntil reads 60 or
    /// more as no pause.
    /// </summary>
    private const int FailurePauseSeconds = 10;

    /// <summary>
    /// Keyed by the line's MsgId. Store removes the entry when it cuts the line, so the two keep in
    /// step.
    /// </summary>
    private readonly Dictionary<int, InviteInfo> _invitations = [];
    /// <summary>
    /// Oldest sending first: a repeated text is taken out and added again at the end.
    /// </summary>
    private readonly List<(string Msg, double LastSendTime, int Count)> _recentTexts = [];

    public event Action<ChatMsgData>? WorldChatMsgDlg;

    public event Action<ChatMsgData>? InviteChatMsgDlg;

    /// <summary>The end of the last mute that the server has told of, in its time.</summary>
    public long SilenceTime { get; private set; }

    public int WorldChatCnt => GetChatCount(EChatType.WORLD_CHAT);

    /// <summary>Outside the list, a record with <see cref="ChatMsgData.NoId"/>.</summary>
    public ChatMsgData GetWorldChatByIdx(int index) =>
        index >= 0 && index < WorldChatCnt ? _lines[(int)EChatType.WORLD_CHAT][index] : new();

    /// <summary>
    /// A copy, oldest first, and shorter than asked if the list holds fewer lines.
    /// </summary>
    public List<ChatMsgData> GetLastWorldMsg(int count) => [.. _lines[(int)EChatType.WORLD_CHAT].TakeLast(count)];

    /// <summary>
    /// Null also for an invitation whose line has been cut.
    /// </summary>
    public InviteInfo? GetInviteInfoByMsgId(int msgId) => _invitations.GetValueOrDefault(msgId);

    /// <summary>Whether the player's level allows writing to everybody. If not, a dialog says so.</summary>
    public bool CheckWorldChatLevel()
    {
        if (Self.PlayerInfo.Level < WorldChatLimit)
        {
            TellLevelLimit();
        }

        return Self.PlayerInfo.Level >= WorldChatLimit;
    }

    /// <summary>The line is listed when it comes back from the server. One with a bad word stays here, masked.</summary>
    public void ReqSendWorldChat(SendChatData line)
    {
        if (!CheckWorldChatLevel())
        {
            return;
        }

        // The echo ends the call before any request, so no pause starts.
        if (Util.IsBadWord(line.Content))
        {
            Echo(Util.ReplaceBadWord(line.Content, '*'));
            return;
        }

        ChatConnector.Instance.Login();
        // Set before the sending, because the answer's handler replaces it. Until then
        // GetChatRefreshTime gives -1, and the world page refuses further lines.
        SetInterval(EChatType.WORLD_CHAT, Awaiting);
        HallRequest.Send(
            new(CSMsgID.REQ_WORLD_CHAT) { Req = { WorldChat = new() { Content = line.Content, Emotion = line.ExpressionId } } },
            then: answer => RspSendWorldChat(answer?.Rsp));
    }

    /// <summary>Invites everybody into the player's team.</summary>
    public void ReqSendInviteMsg(string description, uint teamId, PVPMODE mode)
    {
        if (description == "")
        {
            return;
        }

        // An unchanged default text travels as its key with an empty description, so it is not
        // bound to the sender's language.
        bool isDefault = description == Localization.GetText(InviteInfo.DefaultKey);
        var invitation = new InviteInfo
        {
            RoomId = (int)teamId,
            RoomType = (int)mode,
            MemberCount = TeamManager.Instance.TeamInfo.MemberIds.Count,
            InviteDes = isDefault ? "" : ChatText.Clean(Util.ReplaceBadWord(description, '*'), InviteInfo.MaxDescriptionLength),
            Key = isDefault ? InviteInfo.DefaultKey : "",
        };
        HallRequest.Send(new(CSMsgID.REQ_WORLD_INVITE) { Req = { WorldInvite = new() { Content = invitation.ToJson() } } },
            then: answer => RspSendInviteMsg(answer?.Rsp));
    }

    /// <summary>
    /// Own lines come this way too. Without news or a sender, nothing is listed.
    /// </summary>
    public void AddWorldMsgData(CSDTWorldChat? news)
    {
        if (news?.BaseInfo is { } sender && !IsBlocked(sender.Id))
        {
            AddWorldLine(SignedBy(sender, NewLine(Readable(news.Content, news.NeedLocalize), news.EmotionId)));
        }
    }

    /// <summary>A damaged invitation is dropped.</summary>
    public void AddInviteMsgData(CSDTWorldChat? news)
    {
        if (news?.BaseInfo is not { } sender || IsBlocked(sender.Id) || InviteInfo.Parse(news.Content) is not { } invitation)
        {
            return;
        }

        ChatMsgData line = SignedBy(sender, NewLine(news.Content) with { Type = MsgType.InviteItem });
        // Entered before Store, which removes the invitations of the lines it cuts, and before the
        // event, whose listeners can look it up by MsgId.
        _invitations[line.MsgId] = invitation with { InviteDes = ChatText.Clean(invitation.InviteDes, InviteInfo.MaxDescriptionLength) };
        Store(EChatType.INVITE_CHAT, line);
        Guarded.Call(InviteChatMsgDlg, line);
    }

    public void ReqInformPlayer(string? playerId, string text)
    {
        if (!string.IsNullOrEmpty(playerId))
        {
            HallRequest.Send(new(CSMsgID.REQ_EXPOSE) { Req = { Expose = new() { Id = playerId, Content = text } } },
                then: static answer =>
                {
                    if (answer?.Rsp.ErrCode == RESULT.SUCCESS)
                    {
                        UIPopupTips.ShowLocalized("Chat_ExposeSucsess");
                    }
                    else
                    {
                        TellFailure(answer?.Rsp, "Chat_ExposeFail");
                    }
                },
                options: HallRequestOptions.CanRepeat);
        }
    }

    /// <summary>Counts the text, and warns the player who has sent it too often of late. True when it has warned.</summary>
    public bool JudgeRepetitionMsg(SendChatData line)
    {
        int index = _recentTexts.FindIndex(recent => recent.Msg == line.Content);
        int count = 1;
        if (index >= 0)
        {
            // The time runs from the last sending, so each repeat extends it. If DuplicateCount
            // were 3, the third sending would get 1 + 2 = 3 and warn; after a longer silence the
            // count is 1 again.
            count += Time.Real - _recentTexts[index].LastSendTime > Config.OutOfDateTime ? 0 : _recentTexts[index].Count;
            _recentTexts.RemoveAt(index);
        }

        // Makes room before the adding. With a MaxRecordCnt of 5, the oldest of four goes and four
        // remain; with 2 or less, only the newest text is kept.
        if (_recentTexts.Count >= Math.Max(1, Config.MaxRecordCnt - 1))
        {
            _recentTexts.RemoveAt(0);
        }

        _recentTexts.Add((line.Content, Time.Real, count));
        // A first sending does not warn, even if DuplicateCount is 1 or 0.
        bool isRepeat = count > 1 && count >= Config.DuplicateCount;
        if (isRepeat)
        {
            UIPopupTips.ShowLocalized("Chat_5");
        }

        return isRepeat;
    }

    private static void TellIfNotSent(CSTcpMsg? answer)
    {
        // A missing answer counts as a failure too, since null differs from SUCCESS.
        if (answer?.Rsp.ErrCode != RESULT.SUCCESS)
        {
            TellFailure(answer?.Rsp, answer?.Rsp.ErrCode == RESULT.WORLD_CHAT_SILENCE ? "ErrorCode_19" : "Chat_NotSent");
        }
    }

    /// <summary>
    /// Without an answer the outcome is unknown, so the key is ignored.
    /// </summary>
    private static void TellFailure(CSRspBody? answer, string key) =>
        UIPopupTips.ShowLocalized(answer == null ? "Late_Maybe" : key, negativeFeedbackAudio: true);

    private void TellLevelLimit() => UIPopupDialog.Open1(
        Localization.GetText("Chat_ChatLimitTips"), Localization.GetText("Chat_ChatLimit", WorldChatLimit),
        Localization.GetText("Common_Ok"));

    private void TellMute(long end)
    {
        SilenceTime = end;
        UIPopupTimeDialog.Open(
            Localization.GetText("Chat_BanChatTips"), Localization.GetText("Chat_BanPrompt"), end, Localization.GetText("Common_Ok"));
    }

    private void RspSendWorldChat(CSRspBody? answer)
    {
        // Ends Awaiting first, so that the cases which set no pause of their own leave the channel
        // open.
        SetInterval(EChatType.WORLD_CHAT, 0);
        switch (answer)
        {
            case { ErrCode: RESULT.SUCCESS, WorldChat: { } sent }:
                // The server names a moment, SetInterval wants seconds: 45 seconds ahead gives 45,
                // a moment already past gives 0.
                SetInterval(EChatType.WORLD_CHAT, SecondsUntil(sent.NextSendTime));
                break;
            // The pattern needs the WorldChat part, which holds the mute's end. Without it the
            // answer falls to the default case.
            case { ErrCode: RESULT.WORLD_CHAT_SILENCE, WorldChat: { } mute }:
                TellMute(mute.SilenceTime);
                break;
            case { ErrCode: RESULT.WORLD_CHAT_LIMIT }:
                TellLevelLimit();
                break;
            case { ErrCode: RESULT.DIRTY_WORD }:
                Echo(Localization.GetText("Chat_Replace"));
                break;
            default:
                // A missing answer, or one without its WorldChat part, holds the channel for ten
                // seconds; otherwise the player may try again at once.
                SetInterval(EChatType.WORLD_CHAT, answer?.WorldChat == null ? FailurePauseSeconds : 0);
                TellFailure(answer, "Chat_NotSent");
                break;
        }
    }

    private void RspSendInviteMsg(CSRspBody? answer)
    {
        if (answer is { ErrCode: RESULT.SUCCESS, WorldInvite: { } sent })
        {
            UIPopupTips.ShowLocalized("Friend_SendSmsFriendSuccess");
            SetInterval(EChatType.INVITE_CHAT, SecondsUntil(sent.NextSendTime));
        }
        else if (answer?.ErrCode == RESULT.WORLD_CHAT_LIMIT)
        {
            TellLevelLimit();
            SetInterval(EChatType.INVITE_CHAT, 0);
        }
        else if (answer is { ErrCode: RESULT.WORLD_CHAT_SILENCE, WorldInvite: { } muted })
        {
            // For invitations the mute's end comes in NextSendTime. The channel's pause stays as
            // it was.
            TellMute(muted.NextSendTime);
        }
        else
        {
            TellFailure(answer, "Friend_SendSmsFriendFail");
            SetInterval(EChatType.INVITE_CHAT, FailurePauseSeconds);
        }
    }

    private void Echo(string text) => AddWorldLine(NewLine(text).From(Self.PlayerInfo));

    private void AddWorldLine(ChatMsgData line)
    {
        // Stored first, so that listeners find the line in the list. If Store cuts old lines,
        // ChatMsgDelDlg is raised before this event.
        Store(EChatType.WORLD_CHAT, line);
        Guarded.Call(WorldChatMsgDlg, line);
    }

    private static ChatMsgData SignedBy(CSDTPlayerBaseInfo sender, ChatMsgData line)
    {
        // The player's own record is used here, not the looks sent with the line.
        if (sender.Id == Self.UserId)
        {
            return line.From(Self.PlayerInfo);
        }

        var player = new PlayerInfo();
        player.FillBaseInfo(sender);
        line = line.From(player);
        // Comes after From, so that the cache gets the cleaned name.
        PlayerInfoManager.Instance.AddPlayerInfoCache(sender.Id, line.UserName);
        return line;
    }

    /// <summary>
    /// A missing part becomes null, which AddWorldMsgData drops.
    /// </summary>
    [CsTcpMsgCallback(CSMsgID.NTF_WORLD_CHAT)]
    private void NtfWorldChat(CSTcpMsg msg) => AddWorldMsgData(msg.Ntf.WorldChat?.WorldChat);

    [CsTcpMsgCallback(CSMsgID.NTF_WORLD_INVITE)]
    private void NtfInviteMsg(CSTcpMsg msg) => AddInviteMsgData(msg.Ntf.WorldInvite?.WorldInvite);
}
