/*
 * Checks in a team match that camp chat drops lines from another camp, that a teammate going
 * offline raises a notice and the red point until the chat is opened, and that asking for a piece
 * names it in the player panel.
 */
namespace Vexmoor.Client.Tests;

public class CampChatTests : SeatedMatchTest
{
    [Fact]
    public void OnlyTheOwnCampIsHeardAndItsNoticesRaiseTheRedPoint()
    {
        Sit(round: 2, mode: TeamMode);
        BattlePlayer stranger = Match.PlayerMgr.PlayerList.First(player => player.CampId != Host.CampId);
        ChatMgr chat = ChatMgr.Instance;
        chat.CleraData();
        chat.AddBattleMsgData(new CSNtfPvpChat { Index = stranger.ID, ChatType = CHATTYPE.CHATTYPE_CAMP, Content = "Secret" });
        Assert.Equal(0, chat.GetChatCount(EChatType.CAMP_CHAT));

        // The name is set before the teammate goes offline, because that change triggers the
        // notice; the mark has to appear as "(doll)".
        Host.Teammate!.Data.UserName = "Pebble" + NameRules.BotMark;
        Host.Teammate.IsOnline = false;
        Driver.WaitFor("UIBattlePlayerPanel/@UIBattle_TeamPvp_01");
        Assert.True(Info.RedPoint.ActiveSelf);
        Driver.Tap("Button_Chat");
        Driver.WaitFor("UIChat/List/@UIBattle_TeamPvp_01");
        Assert.True(Driver.IsShown("UIChat/List/Pebble (doll)"));
        Assert.False(Info.RedPoint.ActiveSelf);

        Driver.Back();
        ChessmanCardData piece = UIBattleHelper.GetPlayerAllChessman(Host)[0];
        UISwitchViewControl.Instance.OpenView(BattleHeroTipElement.Instance.SceneObject, new CardShowView(piece));
        Driver.Tap("Button_AskFor");
        Driver.WaitFor($"UIBattlePlayerPanel/{piece.Res.Name}");
    }
}
