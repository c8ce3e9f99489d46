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
    private const string HowToRestart =
        "It ends by itself when its games are closed, or five minutes after a match was left. Then start with --share again.";

    private const string HowToRestartInChinese = "关闭所有游戏后（若有未打完的对局，则在离开五分钟后），它会自动结束。届时请再用 --share 启动。";

    private static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan WatchInterval = TimeSpan.FromMilliseconds(500);
    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromSeconds(5);

    private readonly string _contentFolder = Assets.ContentFolder;
    private RunningServer? _crashed;

    private string PublishedUpdates => Path.Combine(folder.Path, "Public", ResUtility.CdnResDir, Application.Version, ResUtility.osStr);

    /// <summary>
    /// Whether the running server takes a game with the content in that folder, but none with what is built now, and cannot make way.
    /// The player may have left a match there.
    /// </summary>
    public static bool NeedsOldContent(ServerFolder folder, string contentFolder)
    {
        if (folder.ReadRunning() is not { } server || server.Build != BuildWith(contentFolder) || server.Build == BuildWith(Assets.ContentFolder))
        {
            return false;
        }

        AskToMakeWay(folder);
        if (folder.ReadRunning() == null)
        {
            return false;
        }

        Console.Error.WriteLine("The server on this machine is in use, so this game takes the content that it started with. "
            + "For what was built since, close all games, or stop ./dev server, and start again. "
            + "A match that was left is kept for five minutes.");
        return true;
    }

    /// <exception cref="LaunchException">There is no server to be had.</exception>
    public RunningServer FindOrStart()
    {
        try
        {
            RunningServer server = Find() ?? Start(options.Share, options.Port);
            return options.Share && server.SharedInvitation == null ? Share() : server;
        }
        catch (Exception error) when (IsSystemFailure(error))
        {
            throw new LaunchException($"The server in {folder.Path} cannot be started: {error.Message}\n无法启动该文件夹中的服务器。");
        }
    }

    /// <summary>What its host should know of a server that lets friends in; empty when all is well.</summary>
    public string WarningFor(RunningServer shared) =>
        !shared.LeavesUpdatesOut || !Directory.Exists(PublishedUpdates) || Directory.GetDirectories(PublishedUpdates) is [] ? ""
        : $"\nThis server leaves the published updates out, so friends who have a release may be refused.\n{HowToRestart}"
            + "\nWhat they need stands in src/Server/README.md."
            + $"\n此服务器不提供已发布的更新，使用正式版本的朋友可能无法加入。\n{HowToRestartInChinese}"
            + "\n他们需要怎样的服务器，请看 src/Server/README.md。";

    /// <summary>Calls <see cref="RestartIfCrashed"/> on a thread of its own, for as long as the game runs.</summary>
    public void Watch() => new Thread(WatchForCrashes) { IsBackground = true, Name = "Server watch" }.Start();

    /// <summary>Starts a crashed server on its old ports, where the games reconnect. One that was stopped stays stopped.</summary>
    public void RestartIfCrashed()
    {
        // A start that fails leaves no trace of the old server in the folder.
        _crashed = folder.ReadCrashed() ?? _crashed;
        if (_crashed != null)
        {
            Console.Error.WriteLine($"The server has crashed and is started again. See {folder.LogFile}.");
            Start(share: _crashed.SharedInvitation != null, _crashed.Invitation.Address.Port);
            _crashed = null;
        }
    }

    private static bool IsSystemFailure(Exception error) => error is IOException or UnauthorizedAccessException or Win32Exception;

    private static string BuildWith(string contentFolder) => ServerFolder.BuildOf(AppContext.BaseDirectory, contentFolder);

    /// <summary>A server that is idle ends.</summary>
    private static void AskToMakeWay(ServerFolder folder)
    {
        folder.AskToRetire();
        WaitWhile(() => folder.IsAskedToRetire);
    }

    private void WatchForCrashes()
    {
        while (true)
        {
            Thread.Sleep(WatchInterval);
            try
            {
                RestartIfCrashed();
            }
            catch (Exception error) when (error is LaunchException || IsSystemFailure(error))
            {
                // The game's own dialog tells the player that the server does not answer.
                Console.Error.WriteLine($"The server cannot be started again yet: {error.Message}");
                Thread.Sleep(PauseAfterFailure);
            }
        }
    }

    /// <summary>An idle server of another build makes way.</summary>
    private RunningServer? Find()
    {
        folder.AddThisGame();
        if (folder.ReadRunning() is { } server && server.Build != BuildWith(_contentFolder))
        {
            AskToMakeWay(folder);
        }

        return folder.ReadRunning();
    }

    /// <summary>Has the private server let friends in, with all who play on it or have left a match there.</summary>
    private RunningServer Share()
    {
        folder.AskToShare();
        WaitWhile(() => folder.IsAskedToShare);
        return folder.ReadRunning() is { SharedInvitation: not null } shared
            ? shared
            : throw new LaunchException(
                $"The server that runs already cannot let friends in. See {folder.LogFile}\n"
                + $"{HowToRestart}\n已在运行的服务器无法让朋友加入，原因见以上日志。\n{HowToRestartInChinese}");
    }

    private static void WaitWhile(Func<bool> isUnanswered)
    {
        for (var waited = Stopwatch.StartNew(); isUnanswered() && waited.Elapsed < LongestAnswer;)
        {
            Thread.Sleep(LookMs);
        }
    }

    private RunningServer Start(bool share, int? port)
    {
        string fault = $"The server has not started within a minute. See {folder.LogFile}\n服务器在一分钟内没有启动，详情见以上日志。";
        for (var waited = Stopwatch.StartNew(); waited.Elapsed < LongestStart;)
        {
            using Process process = Process.Start(CommandLine(share, port))!;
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
            string said = process.StandardError.ReadToEnd().Trim();
            if (process.ExitCode is not (ServerFolder.RefusedExitCode or ServerFolder.LockedExitCode))
            {
                File.AppendAllText(folder.LogFile, $"{DateTime.UtcNow:u} The server has crashed at its start. {said}\n");
                said = $"The server that the game starts on this machine has crashed. See {folder.LogFile}\n"
                    + "游戏在本机启动的服务器已崩溃，详情见以上日志。";
            }

            fault = said;
            if (process.ExitCode != ServerFolder.LockedExitCode)
            {
                break;
            }
        }

        return folder.ReadRunning() ?? throw new LaunchException(fault);
    }

    private ProcessStartInfo CommandLine(bool share, int? port)
    {
        string program = Path.Combine(AppContext.BaseDirectory, ProgramName);
        string[] words =
        [
            "--for-games", "--folder", folder.Path, "--content", _contentFolder,
            .. share ? ["--share"] : Array.Empty<string>(),
            .. port != null ? ["--port", $"{port}"] : Array.Empty<string>(),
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
