using System.Diagnostics;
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
        Assert.Equal(first, server.FindOrStart());

        KillServer();
        Assert.Null(_folder.ReadRunning());
        server.RestartIfCrashed();
        Assert.Equal(first, _folder.ReadRunning());

        using (Process process = ServerProcess())
        {
            _folder.AskToRetire();
            await process.WaitForExitAsync();
        }

        server.RestartIfCrashed();
        Assert.Null(_folder.ReadRunning());
    }

    /// <summary>The first of four free ports in a row, below the range from which the system serves other tests.</summary>
    private static ushort FreePorts()
    {
        int[] taken = [.. IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(listener => listener.Port)];
        return (ushort)Enumerable.Range(10_000, 20_000).Shuffle().First(first => !taken.Intersect(Enumerable.Range(first, 4)).Any());
    }

    private Process ServerProcess() =>
        Process.GetProcessById(int.Parse(File.ReadAllText(Path.Combine(_folder.Path, "running.txt")).Split('-')[0]));

    private void KillServer()
    {
        using Process process = ServerProcess();
        process.Kill();
        process.WaitForExit();
    }
}
