/*
 * Starts real server processes in a temporary folder and checks how LocalServer finds, restarts,
 * shares and replaces them. The folder is the shared state: running.txt names the process by id
 * and name, and ServerProcess reads it to reach the server from outside. Dispose kills a server
 * that still runs before it deletes the folder, so a test may leave one behind.
 */
using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;

namespace Vexmoor.Game.Tests;

public sealed class LocalServerTests : IDisposable
{
    private readonly ServerFolder _folder = new(Directory.CreateTempSubdirectory("vexmoor-game-").FullName);

    public void Dispose()
    {
        if (_folder.ReadRunning() != null)
        {
            KillServer();
        }

        Directory.Delete(_folder.Path, recursive: true);
    }

    [Fact]
    public async Task ACrashedServerComesBackAtItsAddressButAStoppedOneDoesNot()
    {
        var server = new LocalServer(_folder, new GameOptions(Port: FreePorts()));
        RunningServer first = server.FindOrStart();
        // A second call finds the running server instead of starting another.
        Assert.Equal(first, server.FindOrStart());

        KillServer();
        Assert.Null(_folder.ReadRunning());
        server.RestartIfCrashed();
        // Equality covers the whole record, so players who hold the old invitation can come back
        // with it.
        Assert.Equal(first, _folder.ReadRunning());

        // The process must be looked up before it is asked to retire: afterwards its id may be
        // gone, and the lookup would throw.
        using (Process process = ServerProcess())
        {
            _folder.AskToRetire();
            await process.WaitForExitAsync();
        }

        server.RestartIfCrashed();
        Assert.Null(_folder.ReadRunning());
    }

    [Fact]
    public async Task OnlyAServerInUseHoldsAGameToTheContentThatItStartedWith()
    {
        string old = Assets.ContentFolder;
        try
        {
            RunningServer server = new LocalServer(_folder, new GameOptions(Port: FreePorts())).FindOrStart();
            // Nobody is connected yet, so the server holds no game to its content.
            Assert.False(LocalServer.NeedsOldContent(_folder, old));

            // From here on the game has another content folder than the one the server was started
            // with.
            Assets.ContentFolder = Directory.CreateDirectory(Path.Combine(_folder.Path, "built since")).FullName;
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(Assets.ContentFolder, MatchBuild.Records[0]))!);
            using Process process = ServerProcess();
            // The open line is what puts the server in use; the old content is needed only while
            // it lasts.
            using (SocketClient line = await SocketClient.ToHall(server.Invitation, new HttpClient()))
            {
                Assert.True(LocalServer.NeedsOldContent(_folder, old));
                Assert.False(LocalServer.NeedsOldContent(_folder, Assets.ContentFolder));
            }

            // The server does not notice the closed line at once, so the answer may take a while
            // to change.
            Assert.True(SpinWait.SpinUntil(() => !LocalServer.NeedsOldContent(_folder, old), TimeSpan.FromMinutes(1)));
            // Nothing here asks the server to retire; it ends by itself once it is unused.
            await process.WaitForExitAsync();
        }
        finally
        {
            // The content folder is static and would otherwise stay changed for later tests.
            Assets.ContentFolder = old;
        }
    }

    [Fact]
    public void WhoSharesAPrivateServerIsToldThatItLeavesOutWhatIsPublished()
    {
        new LocalServer(_folder, new GameOptions(Port: FreePorts())).FindOrStart();
        var game = new LocalServer(_folder, new GameOptions(Share: true));
        RunningServer shared = game.FindOrStart();
        Assert.Equal("", game.WarningFor(shared));

        // An empty version folder among the published resources is enough to bring the warning.
        Directory.CreateDirectory(
            Path.Combine(_folder.Path, "Public", ResUtility.CdnResDir, Application.Version, ResUtility.osStr, "2.0"));
        // The group with \n spans lines, while the last part demands Chinese and --share on one
        // line.
        Assert.Matches("--share again(.|\n)*[一-龥].*--share", game.WarningFor(shared));
    }

    [Fact]
    public void AGameStartsBesideTheMarksThatAPowerCutLeft()
    {
        using var own = Process.GetCurrentProcess();
        string games = Directory.CreateDirectory(Path.Combine(_folder.Path, "Games")).FullName;
        // In turn: an id that belongs to another program, a living id with the wrong name, an id
        // too large for an int, and a name without any id.
        foreach (string mark in new[] { "1-Vexmoor", $"{own.Id}-another", "99999999999-Vexmoor", "damaged" })
        {
            File.WriteAllText(Path.Combine(games, mark), "");
        }

        // The old server's id belongs to a program of the same name.
        new Invitation(new IPEndPoint(IPAddress.Loopback, FreePorts()), "abcdefghijkmnpqr").WriteTo(_folder.Path);
        // The first line is the mark of the process and the second its build, so a server of build
        // "old" seems to run.
        File.WriteAllText(Path.Combine(_folder.Path, "running.txt"), $"{own.Id}-{own.ProcessName}\nold\n");
        // A request to retire that was left behind must not end the new server.
        File.WriteAllText(Path.Combine(_folder.Path, "retire"), "");

        RunningServer server = new LocalServer(_folder, new GameOptions(Port: 0)).FindOrStart();

        Assert.NotEqual("old", server.Build);
        Assert.Equal(server, _folder.ReadRunning());
    }

    [Fact]
    public void AServerThatDiesInTheRuntimeIsNamedWithItsLog()
    {
        // Less memory than the runtime needs for itself.
        const string Limit = "DOTNET_GCHeapHardLimit";
        // The variable is read as hexadecimal, so this is 1 MiB. The server inherits it, while the
        // runtime of this process has long started and is not affected.
        Environment.SetEnvironmentVariable(Limit, "100000");
        try
        {
            var server = new LocalServer(_folder, new GameOptions(Port: 0));
            Assert.Contains(_folder.LogFile, Assert.Throws<LaunchException>(server.FindOrStart).Message);
            Assert.Contains("heap", File.ReadAllText(_folder.LogFile));
        }
        finally
        {
            // Null removes the variable, so servers started later get their normal memory.
            Environment.SetEnvironmentVariable(Limit, null);
        }
    }

    /// <summary>The first of four free ports in a row, below the range from which the system serves other tests.</summary>
    private static ushort FreePorts()
    {
        int[] taken = [.. IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(listener => listener.Port)];
        // Tries 10000 to 29999 in random order, which makes it unlikely that two tests pick the
        // same ports. If 10002 is taken, 10000 and 10001 are passed over as well, because their
        // rows of four would contain it.
        return (ushort)Enumerable.Range(10_000, 20_000).Shuffle().First(first => !taken.Intersect(Enumerable.Range(first, 4)).Any());
    }

    /// <summary>
    /// The file begins with a mark such as 1234-name, of which the part before the dash is the id.
    /// </summary>
    private Process ServerProcess() =>
        Process.GetProcessById(int.Parse(File.ReadAllText(Path.Combine(_folder.Path, "running.txt")).Split('-')[0]));

    private void KillServer()
    {
        using Process process = ServerProcess();
        process.Kill();
        // Kill only asks for the end; without the wait the server could still be found as running.
        process.WaitForExit();
    }
}
