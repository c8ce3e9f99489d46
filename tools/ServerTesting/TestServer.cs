using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using System.Security.Cryptography;
using System.Text;
using Vexmoor.Simulation;

namespace Vexmoor.ServerTesting;

public sealed record TestServerOptions
{
    /// <summary>Listens on free loopback ports, for a real game. Scripted players never need that.</summary>
    public bool HasSockets { get; init; }

    /// <summary>
    /// The server then does what is due only when its time passes, and beside a live game it answers only between two frames.
    /// </summary>
    public bool IsRepeatable { get; init; }

    /// <summary>By default a Wednesday noon in week 6 and season 1.</summary>
    public DateTimeOffset Start { get; init; } = new(2026, 2, 4, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Changes this server's own copy of the tables before it starts.</summary>
    public Action<Tables>? ChangeTables { get; init; }

    /// <summary>The players have the release that is kept beside this content. Null is the built content, without a release.</summary>
    public string? ReleasedContent { get; init; }
}

/// <summary>A fresh real server in a temporary folder. Its time stands still until it is told to pass, and its draws are seeded.</summary>
public sealed class TestServer : IDisposable
{
    private static readonly Lazy<Tables> BuiltTables = new(() => new Tables(ServerOptions.FindContentFolder()));
    private static readonly TimeSpan Step = TimeSpan.FromMilliseconds(100);
    private static readonly TimeSpan LongestLook = TimeSpan.FromSeconds(60);

    private readonly ManualTime _time;
    private readonly List<DirectLine> _lines = [];
    private readonly bool _hasSockets;
    private readonly ReservedPorts? _ports;
    private ServerOptions _options;
    private GameServer? _ownGame;
    private TaskCompletionSource? _stall;

    public TestServer(TestServerOptions? options = null)
    {
        options ??= new TestServerOptions();
        Tables = options.ChangeTables == null ? BuiltTables.Value : new Tables(ServerOptions.FindContentFolder());
        options.ChangeTables?.Invoke(Tables);
        _hasSockets = options.HasSockets;
        _ports = _hasSockets && OperatingSystem.IsLinux() ? new ReservedPorts(Enum.GetValues<LineKind>().Length) : null;
        _time = new ManualTime(options.Start);
        _options = new ServerOptions(
            Directory.CreateTempSubdirectory("vexmoor-server-").FullName, options.ReleasedContent ?? ServerOptions.FindContentFolder())
        {
            IsForRelease = options.ReleasedContent != null,
            FirstPort = 0,
            Ports = _ports?.Numbers,
            IsDurable = false,
            Time = _time,
            UpdatesItself = !options.IsRepeatable,
            Tables = Tables,
            Random = new Random(7),
            Say = Said.Enqueue,
        };
        Start();
    }

    public Tables Tables { get; }

    public string Folder => _options.Folder;

    /// <summary>Null without sockets, and while the server is stopped.</summary>
    public ServerHost? Host { get; private set; }

    public bool IsRunning => Game != null;

    public bool IsStalled => _stall != null;

    /// <summary>What the server has told its operator.</summary>
    public ConcurrentQueue<string> Said { get; } = [];

    private GameServer? Game => Host?.Game ?? _ownGame;

    public Calendar Calendar => Get<Calendar>();

    /// <summary>One of the server's features or services.</summary>
    public T Get<T>() where T : class => Call(game => game.Features.Get<T>());

    /// <summary>A new account, logged in.</summary>
    public ScriptedPlayer Join(string? name = null, uint level = 1)
    {
        var player = new ScriptedPlayer(this);
        player.LogIn();
        if (name != null || level != 1)
        {
            Change(player.Id, account =>
            {
                if (name != null && !account.TryRename(name))
                {
                    throw new ScriptException($"The name {name} is taken.");
                }

                account.SetLevel(level);
            });
            player.LogIn();
        }

        return player;
    }

    /// <summary>Runs the work as one transaction of the server. A refusal or any other exception comes through.</summary>
    public T Run<T>(Func<World, T> work) => Call(game =>
    {
        T result = default!;
        ExceptionDispatchInfo? failure = null;
        Refusal? refusal = game.World.Transact(() =>
        {
            try
            {
                result = work(game.World);
            }
            catch (Exception error)
            {
                failure = ExceptionDispatchInfo.Capture(error);
                throw new Refusal(RESULT.FAIL);
            }
        });
        failure?.Throw();
        return refusal == null ? result : throw refusal;
    });

    public T Read<T>(string accountId, Func<Player, T> read) =>
        Run(world => read(world.Find(accountId) ?? throw new ScriptException($"There is no account {accountId}.")));

    /// <summary>Changes an account behind its game's back: a real game shows new goods or a new level after its next login.</summary>
    public void Change(string accountId, Action<Player> change) => Read(accountId, player =>
    {
        change(player);
        return true;
    });

    /// <param name="item">As tables name it: "candy", "fox".</param>
    public List<Award> Give(string accountId, string item, uint count = 1) => Read(accountId, player => player.Grant(ItemId(item), count));

    public long CountOf(string accountId, string item) => Read(accountId, player => player.Inventory.CountOf(ItemId(item)));

    public uint ItemId(string item) => Tables.Item(item)?.Id ?? throw new ScriptException($"There is no item '{item}'.");

    /// <summary>Runs a line of the console and returns the reply. A command that fails throws.</summary>
    public string Command(string line)
    {
        ConsoleReply reply = Call(game => game.Execute(line));
        return reply.IsDone ? reply.Text : throw new ScriptException(reply.Text);
    }

    /// <summary>Lets time pass for queues, matches and time-outs. For days, use <see cref="MoveClock"/>.</summary>
    public void Pass(double seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        if (!IsRunning)
        {
            _time.Pass(left);
            return;
        }

        Call(game =>
        {
            for (; left > TimeSpan.Zero; left -= Step)
            {
                Advance(left < Step ? left : Step);
            }
        });
    }

    /// <summary>Moves the date while everybody stays logged in, so they get the notices of the new day, week and season.</summary>
    public void MoveClock(TimeSpan span) => Call(game =>
    {
        _time.Jump(span);
        game.Update();
    });

    /// <summary>Leaves what arrives over the sockets unread, until <see cref="Resume"/> or any other call that needs the server.</summary>
    public void Stall()
    {
        if (Host != null && _stall == null)
        {
            _stall = new TaskCompletionSource();
            Host.Loop.Post(_stall.Task.Wait);
        }
    }

    public void Resume()
    {
        _stall?.SetResult();
        _stall = null;
    }

    /// <summary>Cuts all lines without a word, as a crash would.</summary>
    public void Stop()
    {
        Resume();
        _lines.ForEach(line => line.Close());
        _lines.Clear();
        if (Host != null)
        {
            Host.Stop(tellPlayers: false);
        }
        else
        {
            _ownGame?.Dispose();
        }

        Host = null;
        _ownGame = null;
    }

    /// <summary>After a <see cref="Stop"/>: on the same file and the same ports.</summary>
    public void Start()
    {
        if (IsRunning)
        {
            throw new ScriptException("The server runs already.");
        }

        Host = _hasSockets ? new ServerHost(_options) : null;
        _ownGame = _hasSockets ? null : new GameServer(_options);
        _options = _options with { Ports = Host?.Ports };
    }

    public void Restart()
    {
        Stop();
        Start();
    }

    public void Dispose()
    {
        Stop();
        _ports?.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>
    /// Changes a match as the server computes it, which decides what becomes of its players. A real game that plays it needs the same
    /// change, or it falls out of step.
    /// </summary>
    public void ChangeMatch(ulong pvpId, Action<BattleContext> change) => Call(game =>
    {
        BattleRelay? match = game.Features.Get<Matches>().Find(pvpId);
        if (match is not { Result: null })
        {
            throw new ScriptException($"No match {pvpId} runs.");
        }

        match.Witness.Change(change);
    });

    /// <summary>Changes the rules of matches to come. A real game that plays them needs the same change.</summary>
    public void ChangeRules(Action<BattleConfig> change) => Call(game =>
    {
        game.Features.Get<BattleRecords>().Use();
        change(BattleConfig.Instance);
    });

    /// <summary>A line that has not logged in.</summary>
    public DirectLine Connect(LineKind kind) => Call(_ =>
    {
        _lines.Add(new DirectLine(this, kind));
        return _lines[^1];
    });

    internal void Call(Action<GameServer> work) => Call(game =>
    {
        work(game);
        return true;
    });

    internal T Call<T>(Func<GameServer, T> work)
    {
        _ = Game ?? throw new ScriptException("The server is stopped.");
        Resume();
        return Host == null ? Work() : Host.Loop.Post(Work).GetAwaiter().GetResult();

        T Work()
        {
            T result = work(Game);
            ReportClosedLines();
            return result;
        }
    }

    /// <summary>Publishes an update and waits until it is in use.</summary>
    public void Publish(string version, params (string Path, byte[] Bytes)[] files)
    {
        WriteUpdate(version, files);
        WaitForContent(version);
    }

    /// <summary>Publishes an update with these files, which replace packaged ones or add to them, and returns its folder.</summary>
    public string WriteUpdate(string version, params (string Path, byte[] Bytes)[] files)
    {
        string folder = Path.Combine(Folder, PublicFiles.FolderName, "VerRes", PublishedUpdates.GameVersion, "android", version);
        Dictionary<string, string> list = File.ReadAllLines(Path.Combine(_options.ContentFolder, "files.txt"))
            .ToDictionary(line => line.Split('|')[0]);
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }

        foreach ((string path, byte[] bytes) in files)
        {
            byte[] stored = path.StartsWith("Config/", StringComparison.Ordinal) ? Scramble.Running([.. bytes], step: 1) : bytes;
            list[path] = $"{path}|{Convert.ToHexStringLower(MD5.HashData(stored))}|{stored.Length}";
            SafeFile.Write(Path.Combine(folder, $"{path}.{version}"), stored);
        }

        SafeFile.Write(Path.Combine(folder, $"files.txt.{version}"), Encoding.UTF8.GetBytes(string.Join('\n', list.Values)));
        return folder;
    }

    /// <summary>Lets time pass until the server has started anew with that version.</summary>
    public void WaitForContent(string version)
    {
        GameContent before = Get<GameContent>();
        bool HasChanged()
        {
            Pass(1);
            return Get<GameContent>() is var now && now != before && now.Version == version;
        }

        if (!SpinWait.SpinUntil(HasChanged, LongestLook))
        {
            throw new ScriptException($"The server does not take version {version} up. It said: {string.Join(' ', Said)}");
        }
    }

    private void Advance(TimeSpan span)
    {
        _time.Pass(span);
        if (Host != null)
        {
            Host.Update();
        }
        else
        {
            _ownGame!.Update();
            StartAnewIfOutdated();
        }

        ReportClosedLines();
    }

    private void StartAnewIfOutdated()
    {
        if (_ownGame!.IsOutdated)
        {
            _ownGame = _ownGame.StartAnew();
            _lines.ForEach(line => line.Close());
            _lines.Clear();
        }
    }

    private void ReportClosedLines()
    {
        while (_lines.Find(line => line.IsClosed) is { } closed)
        {
            _lines.Remove(closed);
            Game!.Disconnected(closed);
        }
    }
}
