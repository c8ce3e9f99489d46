namespace Vexmoor.Workbench.Tests;

public class WatchTests
{
    [Fact]
    public void LeavingAMatchAtAnyMomentLeavesNothingBehind() => Assert.Equal(0, Program.Main(["watch", "--headless", "--repeat", "8"]));
}
