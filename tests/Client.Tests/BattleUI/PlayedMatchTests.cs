namespace Vexmoor.Client.Tests;

/// <summary>A whole local match, played through the input alone.</summary>
public sealed class PlayedMatchTests : BoardTest
{
    [Fact]
    public void APlayerComesFromTheFirstShopToTheFinishScreen()
    {
        Driver.SettleSeconds = 0.42;
        Sit(phase: RoundPhase.RoundStart, players: 3);
        while (Hands.WatchUntilNextPreparation())
        {
            Assert.True(Shop.IsOpen);
            AssertInStep();
            Hands.Prepare();
            AssertInStep();
            Hands.PressReady();
        }

        Driver.WaitFor<UIBattlePlayerFinish>();
        Assert.Empty(Enum.GetValues<HandMove>().Except(Hands.Done));
    }
}
