namespace Vexmoor.Client.Tests;

/// <summary>A test that plays the hall against a real server.</summary>
public abstract class HallTest(TestServerOptions? options = null) : LiveGameTest(options)
{
    protected static MatchingInfo Search => SelfPlayerInfo.Instance.MatchingInfo;

    protected string Tip => Driver.Read("UIPopupTips");

    protected void Choose(PVPMODE mode)
    {
        Driver.Tap("UIHallMain/ModeArrow");
        Driver.Tap($"UIHallMain/PnlModeList/{mode}");
    }

    /// <summary>From the press of Play to the loading screen.</summary>
    protected void Play()
    {
        Driver.Tap("UIHallMain/PlayButton");
        Driver.WaitUntil(() => BattleState.IsInstanceActive);
    }

    protected void WaitForTheMatchToRun() => Driver.WaitUntil(() => BattleRunState.IsInstanceActive, seconds: 120);

    /// <summary>The server then takes it in any round, not only from the one on in which the games offer it.</summary>
    protected void AllowGivingUp() =>
        Server.ChangeMatch(BattleStuff.BattleContext!.BattleId, match => match.ModeCfgBase.SurrenderRound = 1);

    /// <summary>The hall stands and can be used: nothing covers it, and no search runs.</summary>
    protected void AssertQuietHall()
    {
        Driver.WaitUntil(() => HallMainState.IsInstanceActive && HallRequest.IsOnline);
        Game.ClosePopups();
        Assert.False(Search.IsMatching || UIScreenLock.IsVisable || UIPopupManager.Instance.HasPopup);
        Driver.WaitFor("UIHallMain/PlayButton");
        Assert.True(CityMain.IsVisable && CityMain.BackModel!.IsShow());
    }
}
