using System.Diagnostics;

namespace Vexmoor.Game.Tests;

/// <summary>The real <c>./play</c>, with a window on a virtual display and the server that it starts.</summary>
public sealed class PlayTests : IDisposable
{
    private const string LoginLine = "The login screen waits for the player.";

    // Only against a hang: a start takes seconds.
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(5);

    private readonly string _home = Directory.CreateTempSubdirectory("vexmoor-play-").FullName;
    private readonly List<string> _printed = [];
    private readonly TaskCompletionSource _hasReachedLogin = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly List<Process> _processes = [];

    private string ServerPath => Path.Combine(_home, ServerFolder.Name);

    public void Dispose()
    {
        foreach (Process process in _processes)
        {
            process.Kill(entireProcessTree: true);
            process.WaitForExit(TimeSpan.FromSeconds(5));
            process.Dispose();
        }

        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public async Task AFirstStartReachesTheLoginAndLeavesNothingRunning()
    {
        File.WriteAllText(Path.Combine(_home, "vexmoor_forcelog.txt"), "Log everything.");
        Process play = StartPlay("--port", "0");
        await Task.WhenAny(_hasReachedLogin.Task, play.WaitForExitAsync(), Task.Delay(LongestWait));
        Assert.True(_hasReachedLogin.Task.IsCompleted, $"The login was not reached:\n{Printed()}");

        // The server outlives the game for a moment, and must be known to be killed if it stays.
        FindProcess(File.ReadLines(Path.Combine(ServerPath, "running.txt")).First());
        Process game = FindProcess(Path.GetFileName(Directory.GetFiles(Path.Combine(ServerPath, "Games")).Single()));
        using var signal = Process.Start("bash", ["-c", $"kill -TERM {game.Id}"]);
        await play.WaitForExitAsync().WaitAsync(LongestWait);
        Assert.True(SpinWait.SpinUntil(HasServerEnded, LongestWait), "The server runs on without a game.");

        Assert.True(play.ExitCode == 0, $"./play ended with {play.ExitCode}:\n{Printed()}");
        Assert.DoesNotMatch(@"\[(Error|Exception|Assert)\]", Printed() + File.ReadAllText(new ServerFolder(ServerPath).LogFile));
    }

    private static string FindScript()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Vexmoor.slnx")))
        {
            folder = folder.Parent ?? throw new FileNotFoundException("The tests do not lie in a checkout.");
        }

        return Path.Combine(folder.FullName, "play");
    }

    // By its lock: in a container, an orphan that has ended may stay in the list of processes.
    private bool HasServerEnded()
    {
        using FileStream? held = new ServerFolder(ServerPath).TryLock();
        return held != null;
    }

    private Process StartPlay(params string[] arguments)
    {
        var start = new ProcessStartInfo("bash", [FindScript(), .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["VEXMOOR_HOME"] = _home;
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";

        // A build would replace files that other tests are using.
        start.Environment["VEXMOOR_NO_BUILD"] = "1";
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");

        Process play = Process.Start(start)!;
        _processes.Add(play);
        play.OutputDataReceived += Note;
        play.ErrorDataReceived += Note;
        play.BeginOutputReadLine();
        play.BeginErrorReadLine();
        return play;
    }

    /// <param name="mark">As the server's folder names a process: its id, a dash, its name.</param>
    private Process FindProcess(string mark)
    {
        _processes.Add(Process.GetProcessById(int.Parse(mark.Split('-')[0], provider: null)));
        return _processes[^1];
    }

    private void Note(object sender, DataReceivedEventArgs line)
    {
        lock (_printed)
        {
            _printed.Add(line.Data ?? "");
        }

        if (line.Data?.Contains(LoginLine) == true)
        {
            _hasReachedLogin.TrySetResult();
        }
    }

    private string Printed()
    {
        lock (_printed)
        {
            return string.Join('\n', _printed);
        }
    }
}
