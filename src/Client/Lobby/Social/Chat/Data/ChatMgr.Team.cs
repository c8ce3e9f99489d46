namespace Vexmoor.Client;

public enum ETeamTipsMsgType
{
    Join,
    Leave,
    Kick,
    Cancel,

    /// <summary>A search has ended because this member's connection broke.</summary>
    Lost,
}

// The lines of the player's team, and the notices between them.
public sealed partial class ChatMgr
{
    public event Action<ChatMsgData>? TeamChatMsgDlg;

    /// <summary>The line is listed when it comes back from the server.</summary>
    public void ReqSendTeamChat(SendChatData line) => HallRequest.Send(
        new(CSMsgID.REQ_TEAM_MSG) { Req = { TeamMsg = new() { Msg = line.Content, Emotion = line.ExpressionId } } },
        then: TellIfNotSent, options: HallRequestOptions.CanRepeat);

    /// <summary>Lists what a member has done, and says it in a toast, once their name is known. Computer players go without.</summary>
    public void AddTeamTipsMsgData(string playerId, ETeamTipsMsgType kind)
    {
        if (TeamInfoData.RecordOf(playerId) is { } member)
        {
            InTeam(member, name => Tell(member, name, kind));
        }
    }

    /// <summary>Forgets what was written to the team, also half a line, if the player is in no team.</summary>
    public void TeamStateChange()
    {
        if (TeamManager.Instance.IsInTeam())
        {
            return;
        }

        List<ChatMsgData> lines = _lines[(int)EChatType.TEAM_CHAT];
        int count = lines.Count;
        lines.Clear();
        HalfWritten.Remove((EChatType.TEAM_CHAT, ""));
        SetRedPointState(EChatType.TEAM_CHAT, false);
        RefreshAllPoint();
        Guarded.Call(ChatMsgDelDlg, EChatType.TEAM_CHAT, count);
    }

    /// <summary>Does it once the member's name is known, unless the player is in another team by then.</summary>
    private static void InTeam(PlayerInfo member, Action<string> then)
    {
        uint team = TeamManager.Instance.TeamInfo.LastTeamId;
        PlayerInfoManager.Instance.WithName(member, name =>
        {
            if (TeamManager.Instance.TeamInfo.LastTeamId == team)
            {
                then(name);
            }
        });
    }

    private void Tell(PlayerInfo member, string name, ETeamTipsMsgType kind)
    {
        string key = kind switch
        {
            ETeamTipsMsgType.Join => "Chat_JoinTeam",
            ETeamTipsMsgType.Leave => "Chat_LeaveTeam",
            ETeamTipsMsgType.Kick => member == Self.PlayerInfo ? "Chat_SelfKickTeam" : "Chat_KickTeam",
            ETeamTipsMsgType.Lost => "Chat_SearchLost",
            _ => "Chat_6",
        };
        string text = Localization.GetText(key, ChatText.Clean(name));
        UIPopupTips.Show(text, negativeFeedbackAudio: kind != ETeamTipsMsgType.Join);
        AddTeamLine(NewLine(text) with { Type = MsgType.TeamSystem });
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
            InTeam(sender, _ => AddTeamLine(NewLine(ChatText.Clean(news.Msg), news.Emotion).From(sender)));
        }
    }
}
