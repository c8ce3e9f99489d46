using System.ComponentModel;
using System.Diagnostics;

namespace Vexmoor.Game;

/// <summary>
/// The server on this machine. It is a process of its own, so that a match outlives a game that crashes; it ends by itself.
/// </summary>
internal sealed class LocalServer(ServerFolder folder, GameOptions options)
{
    private const string ProgramName = "Vexmoor.Server";
    private const int LookMs = 15;

    private static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan LongestRetirement = TimeSpan.FromSeconds(5);

    private readonly string _contentFolder = Assets.ContentFolder;

    /// <exception cref="LaunchException">There is no server to be had.</exception>
    public Invitation FindOrStart()
    {
        try
        {
            RunningServer server = Find() ?? Start();
            if (options.Share)
            {
                Invitation shared = server.SharedInvitation ?? throw new LaunchException(
                    "A private server runs already. Close the games that use it, then start with --share again.");
                Console.WriteLine($"Friends on your network join with: ./play --join {shared}");
            }

            return server.Invitation;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception)
        {
            throw new LaunchException($"The server in {folder.Path} cannot be started: {error.Message}");
        }
    }

    /// <summary>An idle server of another build, or a private one where a shared one is wanted, makes way.</summary>
    private RunningServer? Find()
    {
        folder.AddThisGame();
        if (folder.ReadRunning() is not { } server)
        {
            return null;
        }

        if (server.Build != ServerFolder.BuildOf(AppContext.BaseDirectory, _contentFolder)
            || (options.Share && server.SharedInvitation == null))
        {
            folder.AskToRetire();
            for (var waited = Stopwatch.StartNew(); folder.IsAskedToRetire && waited.Elapsed < LongestRetirement;)
            {
                Thread.Sleep(LookMs);
            }
        }

        return folder.ReadRunning();
    }

    private RunningServer Start()
    {
        string fault = $"The server has not started within a minute. See {folder.LogFile}.";
        for (var waited = Stopwatch.StartNew(); waited.Elapsed < LongestStart;)
        {
            using Process process = Process.Start(CommandLine())!;
            do
            {
                if (folder.ReadRunning() is { } server)
                {
                    return server;
                }
            }
            while (!process.WaitForExit(LookMs) && waited.Elapsed < LongestStart);

            if (!process.HasExited)
            {
                process.Kill();
                break;
            }

            // The folder is held for a moment by a server that is ending, or that another game is starting.
            fault = process.StandardError.ReadLine() ?? $"The server ended at once. See {folder.LogFile}.";
            if (process.ExitCode != ServerFolder.LockedExitCode)
            {
                break;
            }
        }

        return folder.ReadRunning() ?? throw new LaunchException(fault);
    }

    private ProcessStartInfo CommandLine()
    {
        string program = Path.Combine(AppContext.BaseDirectory, ProgramName);
        string[] words =
        [
            "--for-games", "--folder", folder.Path, "--content", _contentFolder,
            .. options.Share ? ["--share"] : Array.Empty<string>(),
            .. options.Port is { } port ? ["--port", $"{port}"] : Array.Empty<string>(),
        ];
        ProcessStartInfo start = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
            ? new(Environment.ProcessPath!, [program + ".dll", .. words])
            : new(OperatingSystem.IsWindows() ? program + ".exe" : program, words);

        // It must not hold the terminal open when the game is gone.
        start.RedirectStandardInput = start.RedirectStandardOutput = start.RedirectStandardError = true;
        start.CreateNoWindow = true;
        return start;
    }
}
