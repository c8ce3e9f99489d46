using System.Net;
using System.Net.Sockets;

namespace Vexmoor.Protocol;

/// <summary>The folder through which a server and the games on its machine find each other.</summary>
public sealed class ServerFolder(string path)
{
    /// <summary>In the first player's folder.</summary>
    public const string Name = "Server";

    /// <summary>The exit code of a server that could not start, and has said in one line what to do.</summary>
    public const int RefusedExitCode = 1;

    /// <summary>The same, because another one holds the folder.</summary>
    public const int LockedExitCode = 3;

    public string Path => path;

    public string LogFile => Inside("server.log");

    private string LockFile => Inside("server.lock");

    private string StateFile => Inside("running.txt");

    private string RetireFile => Inside("retire");

    private string ShareFile => Inside("share");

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
        return FileLock.Take(LockFile);
    }

    /// <summary>The server that listens now; null when there is none, or it is still starting.</summary>
    public RunningServer? ReadRunning() =>
        ReadAnnounced(isAlive: true) is { } server && Listens(server.Invitation.Address) ? server : null;

    /// <summary>The last server, if its process is gone though it has not withdrawn; else null.</summary>
    public RunningServer? ReadCrashed() => ReadAnnounced(isAlive: false);

    public void Announce(RunningServer server)
    {
        server.Invitation.WriteTo(path);

        // Games of earlier builds read three lines.
        string note = server.LeavesUpdatesOut ? " without updates" : "";
        SharedFile.Write(StateFile, $"{ProcessMark.Own}\n{server.Build}\n{server.SharedInvitation}{note}");
    }

    public void Withdraw()
    {
        SharedFile.Delete(StateFile);
        Invitation.RemoveFrom(path);
        SharedFile.Delete(RetireFile);
        SharedFile.Delete(ShareFile);
    }

    /// <summary>Keeps a server that games have started running for as long as this process lives.</summary>
    public void AddThisGame()
    {
        Create();
        File.WriteAllBytes(System.IO.Path.Combine(Directory.CreateDirectory(GamesFolder).FullName, ProcessMark.Own), []);
    }

    /// <summary>Also forgets the games that are gone.</summary>
    public bool HasGames()
    {
        ILookup<bool, FileInfo> games = Directory.CreateDirectory(GamesFolder).GetFiles().ToLookup(game => ProcessMark.IsAlive(game.Name));
        games[false].ToList().ForEach(game => SharedFile.Delete(game.FullName));
        return games.Contains(true);
    }

    /// <summary>Asks the server to end if nobody is connected and no match runs. It takes the request within a second.</summary>
    public void AskToRetire() => SharedFile.Write(RetireFile, "");

    public bool IsAskedToRetire => File.Exists(RetireFile);

    public void DeclineToRetire() => SharedFile.Delete(RetireFile);

    /// <summary>Asks a private server to let friends in. Within a second it announces an invitation for them, or says in its log why not.</summary>
    public void AskToShare() => SharedFile.Write(ShareFile, "");

    public bool IsAskedToShare => File.Exists(ShareFile);

    public void AnswerSharing() => SharedFile.Delete(ShareFile);

    /// <summary>After a power cut the announced process may be another one of the same name.</summary>
    private static bool Listens(IPEndPoint address)
    {
        try
        {
            using var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
            socket.Connect(address);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    private RunningServer? ReadAnnounced(bool isAlive)
    {
        try
        {
            return SharedFile.Read(StateFile).Split('\n') is [var process, var build, var sharing]
                && ProcessMark.IsAlive(process) == isAlive && Invitation.ReadFrom(path) is { } invitation
                && sharing.Split(' ') is [var shared, .. var note]
                ? new RunningServer(
                    invitation, build, Invitation.TryParse(shared, out Invitation? forOthers) ? forOthers : null, LeavesUpdatesOut: note is not [])
                : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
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
/// <param name="LeavesUpdatesOut">It began as a private one, and offers no published updates, not even to friends.</param>
public sealed record RunningServer(Invitation Invitation, string Build, Invitation? SharedInvitation, bool LeavesUpdatesOut = false);
