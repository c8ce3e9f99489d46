using System.Diagnostics;

namespace Vexmoor.Protocol;

/// <summary>The folder through which a server and the games on its machine find each other.</summary>
public sealed class ServerFolder(string path)
{
    /// <summary>In the first player's folder.</summary>
    public const string Name = "Server";

    /// <summary>The exit code of a server that found another one holding the folder.</summary>
    public const int LockedExitCode = 3;

    public string Path => path;

    public string LogFile => Inside("server.log");

    private string LockFile => Inside("server.lock");

    private string StateFile => Inside("running.txt");

    private string RetireFile => Inside("retire");

    private string GamesFolder => Inside("Games");

    /// <summary>Differs whenever the server's program, one of the tables or what a match is computed with does.</summary>
    public static string BuildOf(string programFolder, string contentFolder)
    {
        (string Folder, string Pattern)[] places =
        [
            (programFolder, "Vexmoor.Server.dll"),
            (programFolder, "Vexmoor.Protocol.dll"),
            (programFolder, "Vexmoor.Core.dll"),
            (System.IO.Path.Combine(contentFolder, TableFile.Folder), "*.bin"),
            (System.IO.Path.Combine(contentFolder, TableFile.ServerFolder), "*.bin"),
            .. MatchBuild.Records.Select(record => (contentFolder, record)),
        ];
        return Fingerprint.Of(places.Where(place => Directory.Exists(place.Folder))
            .SelectMany(place => Directory.GetFiles(place.Folder, place.Pattern).Order(StringComparer.Ordinal))
            .Select(File.ReadAllBytes));
    }

    /// <summary>Held for as long as a server runs, and freed by the system when it is killed. Null when another server holds it.</summary>
    public FileStream? TryLock()
    {
        Create();
        try
        {
            return new FileStream(LockFile, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(LockFile))
        {
            return null;
        }
    }

    /// <summary>The server that listens now; null when there is none, or it is still starting.</summary>
    public RunningServer? ReadRunning() => ReadAnnounced(isAlive: true);

    /// <summary>The last server, if its process is gone though it has not withdrawn; else null.</summary>
    public RunningServer? ReadCrashed() => ReadAnnounced(isAlive: false);

    public void Announce(RunningServer server)
    {
        server.Invitation.WriteTo(path);
        File.WriteAllLines(StateFile + ".new", [MarkOf(Process.GetCurrentProcess()), server.Build, $"{server.SharedInvitation}"]);
        File.Move(StateFile + ".new", StateFile, overwrite: true);
    }

    public void Withdraw()
    {
        File.Delete(StateFile);
        File.Delete(Inside(Invitation.FileName));
        File.Delete(RetireFile);
    }

    /// <summary>Keeps a server that games have started running for as long as this process lives.</summary>
    public void AddThisGame()
    {
        Create();
        File.WriteAllBytes(
            System.IO.Path.Combine(Directory.CreateDirectory(GamesFolder).FullName, MarkOf(Process.GetCurrentProcess())), []);
    }

    /// <summary>Also forgets the games that are gone.</summary>
    public bool HasGames()
    {
        ILookup<bool, FileInfo> games = Directory.CreateDirectory(GamesFolder).GetFiles().ToLookup(game => IsAlive(game.Name));
        games[false].ToList().ForEach(game => game.Delete());
        return games.Contains(true);
    }

    /// <summary>Asks the server to end if nobody is connected and no match runs. It takes the request within a second.</summary>
    public void AskToRetire() => File.WriteAllBytes(RetireFile, []);

    public bool IsAskedToRetire => File.Exists(RetireFile);

    public void DeclineToRetire() => File.Delete(RetireFile);

    // Process ids are used again, so the name goes with the id.
    private static string MarkOf(Process process) => $"{process.Id}-{process.ProcessName}";

    private static bool IsAlive(string mark)
    {
        try
        {
            using Process process = Process.GetProcessById(int.Parse(mark.Split('-')[0]));
            return !process.HasExited && MarkOf(process) == mark && !IsZombie(process);
        }
        catch (Exception error) when (error is ArgumentException or FormatException or InvalidOperationException or IOException)
        {
            return false;
        }
    }

    /// <summary>It has ended, but its parent has not collected it. In a container without an init process that lasts for good.</summary>
    private static bool IsZombie(Process process) =>
        OperatingSystem.IsLinux() && File.ReadAllText($"/proc/{process.Id}/status").Contains("\nState:\tZ", StringComparison.Ordinal);

    private RunningServer? ReadAnnounced(bool isAlive)
    {
        try
        {
            return File.ReadAllLines(StateFile) is [var process, var build, var shared]
                && IsAlive(process) == isAlive && Invitation.ReadFrom(path) is { } invitation
                ? new RunningServer(invitation, build, Invitation.TryParse(shared, out Invitation? forOthers) ? forOthers : null)
                : null;
        }
        catch (IOException)
        {
            return null;
        }
    }

    // It holds the first key.
    private void Create() => _ = OperatingSystem.IsWindows()
        ? Directory.CreateDirectory(path)
        : Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);

    private string Inside(string name) => System.IO.Path.Combine(path, name);
}

/// <param name="Invitation">For games on this machine.</param>
/// <param name="SharedInvitation">For games on other machines; null when the server is private.</param>
public sealed record RunningServer(Invitation Invitation, string Build, Invitation? SharedInvitation);
