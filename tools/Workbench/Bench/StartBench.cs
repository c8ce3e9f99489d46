/*
 * Starts the real game as a separate process again and again and times it until it reports its
 * first picture. Run keeps one server alive for the joining games and alternates them with games
 * that start their own, so that both kinds meet similar conditions. FirstPictureMs starts, times
 * and kills one game, then waits until its folder is free, as the next round uses the same folder.
 * The medians of both kinds are printed with their ratio.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>
/// The time from a player's double click to the first picture. A game that starts a server must not need longer than one that joins
/// a running one, as only the login waits for the server.
/// </summary>
public sealed class StartBench : IBench
{
    private const int Rounds = 7;
    private static readonly string ProgramFile = typeof(Game.Program).Assembly.Location;

    public string Name => "start";

    public string Summary => "the first picture of the game, with and without a server that starts beside it";

    public void Run()
    {
        using var server = new ServerProgram(Path.Combine(Folders.Persistent, "Running"));
        string invitation = $"{server.WaitForInvitation()}";
        List<double> joining = [];
        List<double> starting = [];

        // The first round of each compiles what the later ones load.
        for (int round = 0; round <= Rounds; round++)
        {
            joining.Add(FirstPictureMs("Joining", "--join", invitation));
            starting.Add(FirstPictureMs("Starting", "--port", "0"));
        }

        double joined = MedianOf(joining);
        double started = MedianOf(starting);
        Table.Print(
        [
            ["first picture", "median ms", "ratio"],
            ["beside a running server", $"{joined:0}", ""],
            ["while its own server starts", $"{started:0}", $"{started / joined:0.00}"],
        ]);
    }

    /// <summary>
    /// Seven times remain after the skip; sorted, the one at index 3 has three on either side.
    /// </summary>
    private static double MedianOf(List<double> times) => times.Skip(1).Order().ElementAt(Rounds / 2);

    private static double FirstPictureMs(string name, params string[] options)
    {
        string home = Directory.CreateDirectory(Path.Combine(Folders.Persistent, name)).FullName;
        File.WriteAllText(Path.Combine(home, DebugLogger.MarkerFile), "Log everything.");
        var commandLine = new ProcessStartInfo("dotnet", [ProgramFile, .. options])
        {
            RedirectStandardError = true,
            Environment = { [Folders.HomeVariable] = home, ["SDL_VIDEO_DRIVER"] = "offscreen", ["SDL_AUDIO_DRIVER"] = "dummy" },
        };
        // The child would inherit these from this process, so they are taken out to keep it off a
        // real display.
        commandLine.Environment.Remove("DISPLAY");
        commandLine.Environment.Remove("WAYLAND_DISPLAY");

        // Started before the process, so that loading the runtime counts as well.
        var time = Stopwatch.StartNew();
        using Process game = Process.Start(commandLine)!;
        // ReadLine gives null once the game has closed its output. Null also passes this
        // condition, so the loop is entered and throws instead of waiting for a line that can't
        // come.
        while (game.StandardError.ReadLine() is var line && line?.Contains(InitState.FirstPicture) != true)
        {
            if (line == null)
            {
                throw new IOException("The game has ended before its first picture.");
            }
        }

        // Read before the kill, so that ending the game isn't counted.
        double milliseconds = time.Elapsed.TotalMilliseconds;
        game.Kill();
        game.WaitForExit();
        WaitForServerToEnd(new ServerFolder(Path.Combine(home, ServerFolder.Name)));
        return milliseconds;
    }

    /// <summary>
    /// The lock can be taken only when no server holds the folder. Each attempt gives it back at
    /// once, and there is no time limit.
    /// </summary>
    private static void WaitForServerToEnd(ServerFolder folder) => SpinWait.SpinUntil(() =>
    {
        using FileStream? free = folder.TryLock();
        return free != null;
    });
}
