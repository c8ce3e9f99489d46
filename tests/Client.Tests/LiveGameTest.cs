namespace Vexmoor.Client.Tests;

/// <summary>A test of the whole game against a fresh real server. It begins with <c>Game.LogIn()</c> or <c>Game.Start()</c>.</summary>
public abstract class LiveGameTest : ClientTest
{
    protected LiveGameTest(TestServerOptions? options = null) => Game = new LiveGame(Driver, options);

    protected LiveGame Game { get; }

    protected TestServer Server => Game.Server;

    public override void Dispose()
    {
        GameServices.Stop();
        Game.Dispose();
        base.Dispose();
    }
}
