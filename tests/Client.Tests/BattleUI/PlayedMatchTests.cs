/*
 * Each round goes from the shop through Hands.Prepare and Ready into the fight, until there is no
 * further preparation. Between the steps the test checks that the game is in step and free of
 * faults.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A whole local match in each mode, played through the input alone.</summary>
public sealed class PlayedMatchTests : BoardTest
{
    private const int TutorialMode = 1;

    public static TheoryData<int> Modes => [.. Enumerable.Range(0, 9).Except([TutorialMode])];

    [Theory]
    [MemberData(nameof(Modes))]
    public void APlayerComesFromTheFirstShopToTheFinishScreen(int mode)
    {
        VexmoorModeCfg[] modes = BattleConfig.Instance.VexmoorModeCustom;
        // Eight modes are played and the tutorial makes nine. A mode added to the configuration
        // fails here until the range includes it.
        Assert.Equal(Modes.Count + 1, modes.Length);
        Driver.SettleSeconds = 0.42;
        // Team mode gets four seats, enough for two pairs.
        Sit(phase: RoundPhase.RoundStart, players: modes[mode].BattleModelType == BattleMode.VexmoorTeam ? 4 : 3, mode: mode);
        while (Hands.WatchUntilNextPreparation())
        {
            Assert.True(Shop.IsOpen);
            AssertInStep();
            AssertNoFaults();
            Hands.Prepare();
            AssertInStep();
            AssertNoFaults();
            Hands.PressReady();
            PlayUntil(() => Match.CurPhase >= RoundPhase.Battle);
            AssertNoFaults();
        }

        Driver.WaitFor<UIBattlePlayerFinish>();
        // Every kind of move must have been made at least once, or the match proves less than it
        // seems to.
        Assert.Empty(Enum.GetValues<HandMove>().Except(Hands.Done));
    }
}
