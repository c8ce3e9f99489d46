namespace Vexmoor.Client;

// The lines of a match, for all its players or for the own camp. They travel over the battle line.
public sealed partial class ChatMgr
{
    /// <summary>With the sender's number in the match.</summary>
    public event Action<ChatMsgData, uint>? BattleChatMsgDlg;

    /// <inheritdoc cref="BattleChatMsgDlg"/>
    public event Action<ChatMsgData, uint>? BattleCampChatMsgDlg;

    /// <summary>0 outside a match.</summary>
    public static uint SelfCampId => GetSelfPlayerData()?.CampId ?? 0;

    public static bool CompareSameCamp(uint? campId) => campId == SelfCampId;

    public static BattlePlayerData? GetSelfPlayerData() => BattleStuff.HostPlayer?.Data;

    /// <summary>None while the match is loading.</summary>
    public static BattlePlayerData? GetBattlePlayerDataByIndex(uint index) =>
        BattleLoadingState.IsInstanceActive ? null : BattleStuff.BattleContext?.PlayerMgr.GetPlayer(index)?.Data;

    public void ReqPvpChat(SendChatData line)
    {
        SetInterval(EChatType.BATTLE_CHAT, Config.BarrageInterval);
        SendToMatch(CHATTYPE.CHATTYPE_BATTLE, line.Content, line.ExpressionId);
    }

    public void ReqPvPCampChat(string text, uint emotion)
    {
        SetInterval(EChatType.CAMP_CHAT, Config.BarrageInterval);
        SendToMatch(CHATTYPE.CHATTYPE_CAMP, text, emotion);
    }

    /// <summary>A notice about a player of the own camp.</summary>
    /// <param name="isInitiativeRequest">Sends it to the camp. Otherwise only this game shows it, as that player's line.</param>
    public void ReqPvPCampChat(uint index, IEnumerable<BattleChatCampInfo> parts, bool isInitiativeRequest)
    {
        if (!CompareSameCamp(GetBattlePlayerDataByIndex(index)?.CampId))
        {
            return;
        }

        if (isInitiativeRequest)
        {
            SendToMatch(CHATTYPE.CHATTYPE_CAMP, CampText.Build(parts), emotion: 0);
        }
        else
        {
            AddBattleMsgData(new CSNtfPvpChat { Index = index, ChatType = CHATTYPE.CHATTYPE_CAMP, Content = CampText.Build(parts) });
        }
    }

    /// <summary>Lists a line of the match, and lets it fly over the board unless it is a notice.</summary>
    public void AddBattleMsgData(CSNtfPvpChat news)
    {
        bool isForCamp = news.ChatType == CHATTYPE.CHATTYPE_CAMP;
        if (GetBattlePlayerDataByIndex(news.Index) is not { } sender || (isForCamp && !CompareSameCamp(sender.CampId)))
        {
            return;
        }

        List<BattleChatCampInfo>? parts = CampText.Parse(news.Content);
        ChatMsgData line = NewLine(parts == null ? ChatText.Clean(news.Content) : CampText.Build(parts), news.Emotion) with
        {
            UserId = sender.UserId,
            UserName = ChatText.Clean(DollNames.Shown(sender.UserName)),
            Level = sender.Level,
            Cup = sender.Cup,
            HeadIconId = sender.HeadIconId,
            HeadPicFrame = sender.GetShowItem(ITEMTYPE.HEAD_PIC_FRAME),
            BubbleId = sender.GetShowItem(ITEMTYPE.CHAT_BUBBLE),
            IsSelf = sender == GetSelfPlayerData(),
        };
        Store(isForCamp ? EChatType.CAMP_CHAT : EChatType.BATTLE_CHAT, line);
        Guarded.Call(isForCamp ? BattleCampChatMsgDlg : BattleChatMsgDlg, line, sender.ID);
        if (isForCamp)
        {
            RaiseRedPoint(EChatType.CAMP_CHAT, line);
        }

        if (!CampText.IsCampInfo(news.Content))
        {
            ShowBattleDanmaku(sender, line);
        }
    }

    private static void ShowBattleDanmaku(BattlePlayerData sender, in ChatMsgData line)
    {
        if (!UIBarragePanel.HasInstance || !UIBarragePanel.Instance.IsOpenBarrage)
        {
            return;
        }

        string name = ChatText.Sender(CompareSameCamp(sender.CampId)
            ? $"<color=#{Utility.ToUint24(Config.CampColor):X6}>{line.UserName}</color>"
            : line.UserName);
        SceneObject? banner = line.IsExpression
            ? GetExpressionObj(GoodsData.GetGoodsData((uint)line.ExpressionId, ITEMTYPE.EMOTION)?.ModelRes, name)
            : GetDanmaku(GoodsData.GetGoodsData(sender.GetShowItem(ITEMTYPE.CHAT_DANMAKU), ITEMTYPE.CHAT_DANMAKU)?.ModelRes, name,
                ChatText.Typed(line.Msg), parent: null);
        if (banner != null)
        {
            UIBarragePanel.Instance.SendText(banner);
        }
    }

    private void SendToMatch(CHATTYPE channel, string content, uint emotion)
    {
        if (BattleStuff.BattleContext is { IsNetworkMatch: true })
        {
            var request = new CSReqPvpChat { ChatType = channel, Content = content, Emotion = emotion };
            BattleConnector.SendMsg(new(CSMsgID.REQ_PVP_CHAT) { Req = { PvpChat = request } }, OnAnswer, canRepeat: true, late: OnAnswer);
        }
        else if (GetSelfPlayerData() is { } self)
        {
            // No server gives the line back in a local match.
            AddBattleMsgData(new CSNtfPvpChat { Index = self.ID, ChatType = channel, Content = content, Emotion = emotion });
        }
    }

    // Who leaves the match ends its requests too.
    private static void OnAnswer(CSTcpMsg? answer)
    {
        if (BattleConnector.Instance.LoginParam != null)
        {
            TellIfNotSent(answer);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PVP_CHAT)]
    private void OnNtfPvpChat(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpChat is { } news && !IsBlocked(news.Id))
        {
            AddBattleMsgData(news);
        }
    }
}
