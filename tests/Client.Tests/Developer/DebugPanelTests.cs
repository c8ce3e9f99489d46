/*
 * Drives the developer's battle panel, which the constructor creates, by tapping rows that are
 * addressed by their label. A row either starts an offline match, which the cheat rows then
 * change, or is answered with a tip when its input is no number or no local match is running.
 */
namespace Vexmoor.Client.Tests;

public sealed class DebugPanelTests : ShownMatchTest
{
    public DebugPanelTests()
    {
        BattleDebugPanel.CreateDebugPanel();
        Frames();
    }

    [Theory]
    [InlineData("进入离线战斗", BattleMode.Vexmoor)]
    [InlineData("进入乱斗模式", BattleMode.Vexmoor)]
    [InlineData("2V2V2V2战斗", BattleMode.VexmoorTeam)]
    public void ARowStartsItsMatchAndTheOthersChangeIt(string row, BattleMode mode)
    {
        Press(row);
        FramesUntil(() => BattleRunState.IsInstanceActive);
        // These three rows act on a local match, so they must wait until the battle state is
        // active.
        Press("金币(离线)");
        Press("商店棋子(离线)");
        Press("创建装备(离线)");

        BattlePlayer player = Match.HostPlayer!;
        Assert.Equal((mode, 100, 4), (BattleStuff.BattleCreateInfo!.Mode, player.Gold, player.ShopCards.Count));
        Assert.NotEmpty(player.EquipmentList);
    }

    [Fact]
    public void WrongInputAndACheatWithoutALocalMatchAreAnswered()
    {
        Press("金币(离线)");
        Assert.Contains("local match", Driver.Read("UIPopupTips"));

        Driver.Type("进入离线战斗/m_Input", "many");
        Press("进入离线战斗");
        Assert.Contains("\"8\"", Driver.Read("UIPopupTips"));
    }

    private void Press(string row) => Driver.Tap($"{row}/m_Button");
}
