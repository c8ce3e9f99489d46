/*
 * Checks what ServerFolder concludes from the marks that games and a server leave in a folder,
 * above all when their process is gone or its id belongs to another. xUnit creates the class anew
 * for each test, so a test has a temporary folder to itself until Dispose deletes it.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Vexmoor.Protocol.Tests;

public sealed class ServerFolderTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vexmoor-");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void AGameThatHasEndedIsGoneThoughItsParentNeverCollectsIt()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        // The shell starts the "game", and becomes a program that waits for no child.
        using Process parent = Process.Start(new ProcessStartInfo("sh", ["-c", "sleep 600 & echo $!; exec cat"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        int id = int.Parse(parent.StandardOutput.ReadLine()!);
        // Right after the fork both processes can still bear the shell's name. The mark names
        // "sleep", so it must not be judged before the programs have changed.
        WaitUntil(() => Process.GetProcessById(id).ProcessName == "sleep" && Process.GetProcessById(parent.Id).ProcessName == "cat");
        File.WriteAllText(Path.Combine(_folder.CreateSubdirectory("Games").FullName, $"{id}-sleep"), "");
        var folder = new ServerFolder(_folder.FullName);
        Assert.True(folder.HasGames());

        // As cat never waits for its child, the killed process stays in the process table as a
        // zombie. Finding its id is therefore no proof that the game still runs.
        Process.GetProcessById(id).Kill();

        WaitUntil(() => !folder.HasGames());
        parent.StandardInput.Close();
    }

    /// <summary>
    /// {0} becomes this process's id and {1} its name. The rows spoil one part at a time: no build,
    /// another name, another id, an id too large for an int; then come NUL characters and an empty
    /// mark.
    /// </summary>
    [Theory]
    [InlineData("{0}-{1}", "")]
    [InlineData("{0}-another", "build")]
    [InlineData("1-{1}", "build")]
    [InlineData("99999999999-{1}", "build")]
    [InlineData("\0\0\0\0", "\0\0\0\0")]
    [InlineData("", "")]
    public void AnOldMarkIsNoServerWhoeverHasItsProcessIdNow(string mark, string build)
    {
        using var own = Process.GetCurrentProcess();
        string process = string.Format(mark, own.Id, own.ProcessName);
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var invitation = new Invitation((IPEndPoint)listener.LocalEndpoint, "abcdefghijkmnpqr");
        var folder = new ServerFolder(_folder.FullName);
        folder.Announce(new RunningServer(invitation, "build", null));
        Assert.Equal(invitation, folder.ReadRunning()?.Invitation);

        listener.Stop();
        File.WriteAllText(Path.Combine(_folder.FullName, "running.txt"), $"{process}\n{build}\n");

        Assert.Null(folder.ReadRunning());
    }

    [Fact]
    public void SeveralGamesMayAskTheServerToMakeWayAtOnce()
    {
        var folder = new ServerFolder(_folder.FullName);
        // Parallel.For throws if a single call does, so colliding calls must succeed as well.
        Parallel.For(0, 200, _ => folder.AskToRetire());
        Assert.True(folder.IsAskedToRetire);
    }

    private static void WaitUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromMinutes(2)));
}
