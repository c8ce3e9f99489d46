/*
 * Each test makes the two matches differ, by a fall or an end that exists on one side alone, and
 * waits for the player to be brought back or told. Where the game is at fault, the old context is
 * kept in a local, because a different BattleContext is the sign that the match was rebuilt.
 * AssertIsInStep then closes the test.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A real game computes another match than the server, which only a fault of the game can bring about.</summary>
public sealed class LiveOutOfStepTests : HallTest
{
    public LiveOutOfStepTests()
    {
        Game.LogIn(level: 4);
        Choose(PVPMODE.VEXMOOR);
        Play();
        WaitForTheMatchToRun();
    }

    private static BattleContext Match => BattleStuff.BattleContext!;

    private static BattlePlayer Self => Match.HostPlayer!;

    public override void Dispose()
    {
        // The mismatch is reported as an error and is wanted here, so it is accepted before the
        // base class winds up.
        AcceptErrors("out of step");
        base.Dispose();
    }

    [Fact]
    public void WhoIsOutInTheirOwnGameAloneFindsBackIntoTheMatch()
    {
        BattleContext apart = Match;
        apart.ProcessDecPlayerHp(Self, Self.Hp);
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && Match is { } match && match != apart, seconds: 60);
        AssertIsInStep();
    }

    [Fact]
    public void AnEndThatOnlyThisGameKnowsIsRefused_AndTheNextLoginFindsTheMatch()
    {
        BattleContext apart = Match;
        apart.SendFinishSignal();
        Driver.WaitFor("@Battle_Error_Sync");
        Driver.Tap("UIPopupDialog/@Common_Ok");
        Game.Restart();
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && Match is { } match && match != apart, seconds: 60);
        AssertIsInStep();
    }

    [Fact]
    public void WhoHasMissedTheirOwnFallIsToldAfterTheRound()
    {
        uint self = Self.ID;
        // No player has more health than this, so the fall is certain, and it happens in the
        // server's match alone.
        Server.ChangeMatch(Match.BattleId, match => match.ProcessDecPlayerHp(match.PlayerMgr.GetPlayer(self)!, int.MaxValue));
        Driver.WaitUntil(() => HallState.IsInstanceActive, seconds: 200);
        Driver.WaitFor<UIHallLevelUp>();
    }

    private void AssertIsInStep()
    {
        Driver.Pass(5);
        Assert.False(Self.IsFinish);
        AllowGivingUp();
        // Being alive could be true of the local match only. The finish page shows that a command
        // still takes effect.
        FrameCommandHelper.Send(FrameCommandHelper.CreatHostCommand<CommandGiveUp>());
        Driver.WaitFor<UIBattlePlayerFinish>(seconds: 20);
    }
}
