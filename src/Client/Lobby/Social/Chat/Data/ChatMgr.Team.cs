namespace Vexmoor.Client;

public enum ETeamTipsMsgType
{
    Join,
    Leave,
    Kick,
    Cancel,
}

// The lines of the player's team, and the notices between them.
public sealed partial class ChatMgr
{
    public event Action<ChatMsgData>? TeamChatMsgDlg;

    /// <summary>The line is listed when it comes back from the server.</summary>
    public void ReqSendTeamChat(SendChatData line) => HallRequest.Send(
        new(CSMsgID.REQ_TEAM_MSG) { Req = { TeamMsg = new() { Msg = line.Content, Emotion = line.ExpressionId } } },
        then: TellIfNotSent, options: HallRequestOptions.CanRepeat);

    /// <summary>Lists what a member has done, and says it in a toast. Computer players go without.</summary>
    public void AddTeamTipsMsgData(string playerId, ETeamTipsMsgType kind)
    {
        if (TeamInfoData.RecordOf(playerId) is not { } member)
        {
            return;
        }

        string key = kind switch
        {
            ETeamTipsMsgType.Join => "Chat_JoinTeam",
            ETeamTipsMsgType.Leave => "Chat_LeaveTeam",
            ETeamTipsMsgType.Kick => playerId == Self.UserId ? "Chat_SelfKickTeam" : "Chat_KickTeam",
            _ => "Chat_6",
        };
        string text = Localization.GetText(key, ChatText.Clean(member.UserName is "" ? playerId : member.UserName));
        UIPopupTips.Show(text);
        AddTeamLine(NewLine(text) with { Type = MsgType.TeamSystem, SubjectId = playerId });
    }

    /// <summary>Forgets the team's lines if the player is in no team.</summary>
    public void TeamStateChange()
    {
        if (!TeamManager.Instance.IsInTeam())
        {
            _lines[(int)EChatType.TEAM_CHAT].Clear();
        }
    }

    private void AddTeamLine(ChatMsgData line)
    {
        Store(EChatType.TEAM_CHAT, line);
        Guarded.Call(TeamChatMsgDlg, line);
        RaiseRedPoint(EChatType.TEAM_CHAT, line);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_TEAM_MSG)]
    private void NtfTeamMsg(CSTcpMsg msg)
    {
        if (msg.Ntf.TeamMsg is { } news && !IsBlocked(news.Id) && FindSender(news.Id) is { } sender)
        {
            AddTeamLine(NewLine(ChatText.Clean(news.Msg), news.Emotion).From(sender));
        }
    }
}
