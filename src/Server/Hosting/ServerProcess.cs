using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Vexmoor.Server;

/// <summary>A server with what belongs to its process: the folder's lock, the log, the console, and knowing when to end.</summary>
public sealed class ServerProcess : IDisposable
{
    private const long LongestLog = 4 << 20;
    private const int RepeatMs = 10_000;

    private static readonly TimeSpan LookInterval = TimeSpan.FromMilliseconds(250);

    private readonly ManualResetEventSlim _stop = new();
    private readonly ServerFolder _folder;
    private readonly FileStream _lock;
    private readonly FileStream _logFile;
    private readonly StreamWriter _log;
    private readonly ServerHost _host;
    private readonly bool _isForGames;
    private RunningServer _running;
    private long _repeatsUntilMs;

    /// <param name="isForGames">It ends with the games that use it, and has no console.</param>
    public ServerProcess(ServerOptions options, bool isForGames)
    {
        _isForGames = isForGames;
        _folder = new ServerFolder(options.Folder);
        try
        {
            _lock = _folder.TryLock() ?? throw new StartException(
                $"A server already runs on {options.Folder}. End it and the games that use it, or choose another --folder.")
            {
                ExitCode = ServerFolder.LockedExitCode,
            };
            _folder.Withdraw();
            _logFile = new FileStream(_folder.LogFile, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read, bufferSize: 0);
            _logFile.Seek(0, SeekOrigin.End);
            _log = new StreamWriter(_logFile) { AutoFlush = true };
        }
        catch (Exception error) when (IsRefusedWrite(error))
        {
            throw CannotWrite(error);
        }

        Log.Output = TextWriter.Null;
        Log.Written += entry => Say($"[{entry.Type}] {(entry.StackTrace == "" ? entry.Text : entry.StackTrace)}");
        Task<string> build = Task.Run(() => ServerFolder.BuildOf(AppContext.BaseDirectory, options.ContentFolder));
        try
        {
            _host = new ServerHost(options with { Say = Say, WarmsUp = true });
            _running = new RunningServer(_host.Invitation, build.Result, options.IsShared ? InvitationTo(OwnAddress()) : null,
                LeavesUpdatesOut: !options.HasUpdates);
            _folder.Announce(_running);
        }
        catch (Exception error) when (IsRefusedWrite(error))
        {
            _host?.Dispose();
            throw CannotWrite(error);
        }
    }

    public void Run()
    {
        // Ctrl+C in the terminal of the game that started this server is meant for that game alone.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => OnSignal(signal, stops: !_isForGames && IsMeant()));
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => OnSignal(signal, stops: !_isForGames));
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal => OnSignal(signal, stops: true));
        if (!_isForGames)
        {
            Console.WriteLine($"The server runs. The invitation is {_running.SharedInvitation ?? _running.Invitation}");
            Console.WriteLine("Type \"help\" for the commands, \"stop\" to end it.");
            new Thread(ReadConsole) { IsBackground = true }.Start();
        }

        while (!_stop.Wait(LookInterval))
        {
            if (_folder.IsAskedToShare)
            {
                Share();
            }

            bool isAsked = _folder.IsAskedToRetire;
            if (_isForGames && IsIdle() && (isAsked || HasLostItsGames()))
            {
                return;
            }

            if (isAsked)
            {
                _folder.DeclineToRetire();
            }
        }
    }

    public void Dispose()
    {
        _folder.Withdraw();
        _host.Dispose();
        Say("Stopped.");
        _log.Dispose();
        _lock.Dispose();
    }

    // An interface with a gateway leads to other machines; those of containers and virtual machines mostly have none.
    private static IPAddress OwnAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus != OperationalStatus.Down)
        .Select(network => network.GetIPProperties())
        .OrderByDescending(network => network.GatewayAddresses.Count > 0)
        .SelectMany(network => network.UnicastAddresses.Select(own => own.Address))
        .FirstOrDefault(
            address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address), IPAddress.Loopback);

    private static bool IsRefusedWrite(Exception error) => error is IOException or UnauthorizedAccessException;

    private StartException CannotWrite(Exception error) =>
        new($"The server cannot write to {_folder.Path}: {error.Message} Mend that, or choose another --folder.");

    private Invitation InvitationTo(IPAddress address) =>
        _host.Invitation with { Address = new IPEndPoint(address, _host.Invitation.Address.Port) };

    /// <summary>Lets friends in without a new start, which would lose the running matches.</summary>
    private void Share()
    {
        try
        {
            if (_running.SharedInvitation == null && OwnAddress() is var address)
            {
                if (!IPAddress.IsLoopback(address))
                {
                    _host.ListenOn(address);
                }

                _running = _running with { SharedInvitation = InvitationTo(address) };
                _folder.Announce(_running);
                Say($"Shared on {address}, port {_host.Invitation.Address.Port}.");
            }
        }
        catch (Exception error) when (error is StartException || IsRefusedWrite(error))
        {
            Say($"Friends cannot be let in. {error.Message}");
        }

        _folder.AnswerSharing();
    }

    private bool IsIdle() => _host.Lines.Count == 0 && !HasMatches();

    private bool HasLostItsGames()
    {
        if (_folder.HasGames())
        {
            return false;
        }

        // A game that has started this very moment may have read the invitation already.
        _folder.Withdraw();
        if (!_folder.HasGames())
        {
            return true;
        }

        _folder.Announce(_running);
        return false;
    }

    private bool HasMatches() => _host.Loop.Post(() => _host.Game.HasMatches).Result;

    /// <summary>Whoever wants to copy the invitation may press Ctrl+C too. Where that would end a match, it takes a second one.</summary>
    private bool IsMeant()
    {
        bool isRepeated = Environment.TickCount64 < _repeatsUntilMs;
        _repeatsUntilMs = Environment.TickCount64 + RepeatMs;
        if (isRepeated || !HasMatches())
        {
            return true;
        }

        Console.WriteLine("A match is running and would be lost. To end the server all the same, press Ctrl+C again or type \"stop\".");
        return false;
    }

    private void OnSignal(PosixSignalContext signal, bool stops)
    {
        signal.Cancel = true;
        if (stops)
        {
            _stop.Set();
        }
    }

    private void Say(string text)
    {
        try
        {
            lock (_log)
            {
                // A fault that comes back with every turn of the loop would fill the disk within days.
                if (_logFile.Length > LongestLog)
                {
                    _logFile.SetLength(0);
                }

                _log.WriteLine($"{DateTime.UtcNow:u} {text}");
            }
        }
        catch (IOException)
        {
            // On a full disk the server goes on without its log.
        }

        if (!_isForGames)
        {
            Console.WriteLine(text);
        }
    }

    // The end of the input is no reason to stop: the server may run in the background.
    private void ReadConsole()
    {
        while (Console.ReadLine() is { } line)
        {
            if (line.Trim() == "stop")
            {
                _stop.Set();
                return;
            }

            Console.WriteLine(_host.Loop.Post(() => _host.Game.Execute(line)).Result.Text);
        }
    }
}
