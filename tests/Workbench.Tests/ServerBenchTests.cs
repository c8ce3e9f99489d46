namespace Vexmoor.Workbench.Tests;

public class ServerBenchTests
{
    // The bench throws when the server refuses one of its requests.
    [Fact]
    public void ItsPlayersGetThroughEveryPhase()
    {
        using var home = new ScratchHome();
        new ServerBench { Players = 8, Turns = 3, LoginTime = TimeSpan.Zero, FloodTime = TimeSpan.Zero, CalmTime = TimeSpan.Zero }.Run();
    }
}
