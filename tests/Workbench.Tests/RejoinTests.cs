/*
 * Runs the rejoin command in this process and expects exit code 0.
 */
namespace Vexmoor.Workbench.Tests;

[FailsOnLoggedErrors]
public class RejoinTests
{
    [Fact]
    public void AGameThatIsKilledAndStartedAgainEndsLikeTheOther() =>
        Assert.Equal(0, Program.Main(["rejoin", "--round", "2", "--health", "8"]));
}
