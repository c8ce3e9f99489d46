using Vexmoor.ServerTesting;

namespace Vexmoor.Client.Tests;

/// <summary>The game from its very start, invited by a real server.</summary>
public abstract class StartTest : ClientTest
{
    protected StartTest() => File.WriteAllText(Path.Combine(Home, Invitation.FileName), $"{Server.Host!.Invitation}");

    protected TestServer Server { get; } = new(new TestServerOptions { HasSockets = true });

    protected static string UserId => SelfPlayerInfo.Instance.UserId;

    public override void Dispose()
    {
        base.Dispose();
        Server.Dispose();
    }

    /// <summary>Starts the game anew, with nothing but the player's folder left of the last run.</summary>
    protected void StartGame()
    {
        GameServices.Stop();
        Preferences.Reload();
        AppUtil.Host = null;
        Boot.StartGame();
        Localization.Instance.SetLanguage(SystemLanguage.English);
    }

    protected void StartAndLogIn()
    {
        StartGame();
        Driver.WaitFor("UILogin/@Login_Start");
        Driver.Tap("UILogin/@Login_Start");
        Driver.Tap("UIPopupDialog/@Region_Enter");
        WaitUntilOnline();
    }

    protected void WaitUntilOnline() => Driver.WaitUntil(() => OnlineState.IsInstanceActive && HallRequest.IsOnline);
}
