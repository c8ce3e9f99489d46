/*
 * Tests the roam walk from both sides: a short one must find nothing, and one with a planted fault
 * must find it. The first runs as a separate process and is judged by its exit code and output.
 * The second walks in this process while Plant spoils the game at the end of each frame, then
 * replays the script of the failure with the drive command. Both write to a temporary folder that
 * lives as long as the test instance.
 */
using System.Diagnostics;
using Vexmoor.Driving;

namespace Vexmoor.Workbench.Tests;

public sealed class RoamTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    // In a process of its own, so that no other test's leftovers change the walk.
    [Fact]
    public void AShortWalkFindsNothing()
    {
        var start = new ProcessStartInfo("dotnet", [typeof(RoamCommand).Assembly.Location, "roam", "--steps", "240", "--out", _folder])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_TieredPGO"] = "0" },
        };
        using Process roam = Process.Start(start)!;
        // Read to the end before waiting: a child that fills the pipe would block, and WaitForExit
        // would never return.
        string printed = roam.StandardOutput.ReadToEnd();
        roam.WaitForExit();

        Assert.True(roam.ExitCode == 0, printed);
        Assert.Matches($@"Reached \(\d\d+\):.* {nameof(UIHallMain)} .*{nameof(UILogin)}", printed);
    }

    [Theory]
    [InlineData("An error was logged")]
    [InlineData("The screen has faults")]
    [InlineData("The screen is still locked")]
    [InlineData("No way leads back")]
    [InlineData("The bag differs")]
    public void APlantedFaultIsFoundAndItsScriptRepeatsIt(string finding)
    {
        string script = Path.Combine(_folder, "script.txt");
        using var complaints = new StringWriter();
        TextWriter console = Console.Error;
        // Kept in a variable so that Remove gets the same delegate as Add.
        Action plant = () => Plant(finding);
        FrameLoop.Add(FramePhase.EndOfFrame, plant);
        try
        {
            var walk = Walk.Take(seed: 1, stepsAsNew: 0, stepsAsRich: 15);
            File.WriteAllLines(script, walk.Failures.First(failure => failure.Text.StartsWith(finding, StringComparison.Ordinal)).Script);

            using var quiet = new LogCapture();
            Console.SetError(complaints);
            // The plant is still in the frame loop here, so the replayed script has to run into
            // the same fault and end with 1.
            Assert.Equal(1, Program.Main(["drive", script, "--no-graphics"]));
        }
        finally
        {
            Console.SetError(console);
            FrameLoop.Remove(FramePhase.EndOfFrame, plant);
        }

        Assert.Contains(finding, $"{complaints}");
    }

    private static void Plant(string finding)
    {
        // Runs at the end of each frame, so it has to wait until the game is online.
        if (!LiveGame.IsOnline)
        {
            return;
        }

        switch (finding)
        {
            case "An error was logged":
                Log.Error(finding);
                break;
            case "The screen is still locked":
                UIScreenLock.Add(finding);
                break;
            case "The bag differs":
                BagDataMgr.Instance.AddGoods(Server.Inventory.Candy, 0, 1);
                break;
            // Serves the two findings without a case of their own: "{0}" as the text makes a
            // screen with a fault, an empty text a popup that comes back whenever it is closed, so
            // that no way leads back. While it is visible, nothing more is opened.
            case var _ when !UIPopupDialog.IsVisable:
                UIPopupDialog.Open1("Back again", finding == "The screen has faults" ? "{0}" : "", "OK");
                break;
        }
    }
}
