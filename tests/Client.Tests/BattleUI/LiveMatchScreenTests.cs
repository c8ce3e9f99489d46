namespace Vexmoor.Client.Tests;

public sealed class LiveMatchScreenTests : LiveGameTest
{
    public LiveMatchScreenTests()
    {
        Game.LogIn();
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitFor("Button_Ready");
    }

    private static BattleContext Match => BattleStuff.BattleContext!;

    [Fact]
    public void ALostLineShowsItsCross()
    {
        Assert.False(Driver.IsShown("UIBattleInfoPanel/XIcon"));
        Server.Stop();
        Driver.WaitFor("UIBattleInfoPanel/XIcon");
    }

    [Fact]
    public void APlayerReadiesThroughTheRoundsAndGivesUp()
    {
        while (Match.CurRound < Match.ModeCfgBase.SurrenderRound)
        {
            int round = Match.CurRound;
            Driver.WaitFor("Button_Ready");
            Driver.Tap("Button_Ready");
            Driver.WaitUntil(() => Match.CurPhase == RoundPhase.BattleStart, seconds: 3);
            Driver.WaitUntil(() => Match.CurRound > round, seconds: 90);
            Assert.Equal($"{Match.HostPlayer.Gold}", Driver.Read("UIBattleInfoPanel/Text_Money"));
        }

        Driver.Tap("Button_Set");
        Driver.Tap("SurrenderGroup");
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Driver.WaitFor<UIBattlePlayerFinish>();
        Assert.Equal("Place 8", Driver.Read("Text_SelfFinishRank"));
        Driver.Tap("UIBattlePlayerFinish/Leave");
        Driver.WaitUntil(() => HallState.IsInstanceActive);
    }
}
