/*
 * Seats the player in a team match and lets both sides chat. Talk does the shared work: it sits
 * down at round 4, dresses one opponent's chat, and sends two battle lines, a camp line and a
 * request about a piece. Banners then only moves time on, while Camp opens the chat window first.
 */
namespace Vexmoor.Workbench;

/// <summary>Chat in a team match: bubbles and banners over the board, and the window.</summary>
public sealed class MatchChatScene : SeatedScene
{
    public void Banners()
    {
        Talk();
        Application.AdvanceUnseen(4);
    }

    public void Camp()
    {
        Talk();
        UIChat.OpenUI(null);
        Application.AdvanceUnseen(0.5);
    }

    private static void Say(BattlePlayer sender, CHATTYPE channel, string text, uint emotion = 0) =>
        ChatMgr.Instance.AddBattleMsgData(new CSNtfPvpChat { Index = sender.ID, ChatType = channel, Content = text, Emotion = emotion });

    private void Talk()
    {
        Sit(round: 4, mode: WatchedMatch.TeamMode);
        // Opponents are the players of another camp; indexes 0 and 2 are used below, so at least
        // three are needed.
        BattlePlayer[] others = [.. WatchedMatch.Context.PlayerMgr.PlayerList.Where(player => player.CampId != Host.CampId)];
        others[0].Data.SetShowItem(ITEMTYPE.CHAT_DANMAKU, 13002);
        others[0].Data.SetShowItem(ITEMTYPE.CHAT_BUBBLE, 12503);
        Say(others[0], CHATTYPE.CHATTYPE_BATTLE, "Who took all the Tides?");
        Say(others[2], CHATTYPE.CHATTYPE_BATTLE, "", emotion: 12003);
        Say(Host, CHATTYPE.CHATTYPE_CAMP, "Keep your gold");
        ChessmanCardRes card = UIBattleHelper.GetPlayerAllChessman(Host)[0].Res;
        BattleState.Instance.ReqPvPCampChat(
            Host.Teammate!.ID, CampText.AboutPiece(Localization.GetText("UIBattle_TeamPvp_04"), card), isInitiativeRequest: false);
    }
}
