using System.Security.Cryptography;

namespace Vexmoor.Server;

/// <summary>The whole server without its sockets. It has no thread: its owner makes every call from the same one.</summary>
public sealed class GameServer : IDisposable
{
    private const int TickMs = 100;
    private const string KeyLetters = "abcdefghijkmnpqrstuvwxyz23456789";

    private readonly ServerOptions _options;
    private readonly Store _store;
    private readonly UpdateWatch _updates;
    private readonly Calendar _calendar;
    private readonly Sessions _sessions;
    private readonly Dispatcher _dispatcher;
    private readonly Matches _matches;
    private long _nextTickMs;
    private int _day;

    /// <exception cref="StartException">A table or the server's file cannot be used.</exception>
    public GameServer(ServerOptions options)
        : this(options, last: null)
    {
    }

    private GameServer(ServerOptions options, GameServer? last)
    {
        _options = options;
        Features.Add(options);
        Features.Add(options.Time);
        Features.Add(options.Random);
        Features.Add(last?.Features.Get<PublishedUpdates>() ?? new PublishedUpdates(options));
        Features.Add(Features.Get<GameContent>().Tables);
        Features.Add(_store = last?._store ?? new Store(Path.Combine(options.Folder, Store.FileName), options.IsDurable, options.Time));
        try
        {
            Features.CreateAll();
            World = Features.Get<World>();
            _calendar = Features.Get<Calendar>();
            _sessions = Features.Get<Sessions>();
            _dispatcher = Features.Get<Dispatcher>();
            _matches = Features.Get<Matches>();
            _updates = Features.Get<UpdateWatch>();
            if (World.Transact(Load) is { } refusal)
            {
                throw Store.Unusable(Path.Combine(options.Folder, Store.FileName), refusal.Cause ?? refusal);
            }

            TurnDay();
            Features.Get<PublishedUpdates>().UseNewest();
        }
        catch
        {
            if (last == null)
            {
                _store.Dispose();
            }

            throw;
        }
    }

    public Features Features { get; } = new();

    public World World { get; }

    /// <summary>The key that every line begins with. It is drawn at the first start.</summary>
    public string FirstKey { get; private set; } = "";

    public long UptimeMs => _calendar.UptimeMs;

    public bool HasMatches => _matches.Ids.Count > 0;

    /// <summary>There is another update than the one in use, and no match runs: its owner may call <see cref="StartAnew"/>.</summary>
    public bool IsOutdated => _updates.IsDue;

    public void Receive(Line line, CSTcpMsg request)
    {
        if (line.IsClosed || request.MessageType != CSTcpMsgType.Request)
        {
            return;
        }

        TurnDay();
        if (line.Kind == LineKind.Battle && request.Head.MsgId is not (CSMsgID.REQ_HEART or CSMsgID.REQ_PROBE_NET_DELAY))
        {
            _matches.Receive(line, request);
        }
        else
        {
            _dispatcher.Serve(line, request);
        }
    }

    /// <summary>The line is gone, whichever side ended it.</summary>
    public void Disconnected(Line line)
    {
        line.IsClosed = true;
        if (line.Kind == LineKind.Battle)
        {
            _matches.Disconnected(line);
        }
        else if (_sessions.Lose(line) is { } id)
        {
            World.Transact(() => World.Open(id).Raise(new WentOffline()));
        }
    }

    /// <summary>Call it at least ten times a second.</summary>
    public void Update()
    {
        long nowMs = UptimeMs;
        TurnDay();
        _matches.Update(nowMs);
        if (nowMs >= _nextTickMs)
        {
            _nextTickMs = nowMs + TickMs;
            World.Transact(() => World.Raise(new Tick(nowMs)));
            _store.MergeWhenCalm();
        }
    }

    /// <inheritdoc cref="Matches.Conclude"/>
    public void Conclude() => _matches.Conclude();

    /// <summary>Runs a line of the console.</summary>
    public ConsoleReply Execute(string command) => Features.Get<ServerConsole>().Execute(command);

    /// <summary>
    /// A server on the same file that uses the newest update, in place of this one. Every line must log in anew there, so its owner
    /// closes them all.
    /// </summary>
    public GameServer StartAnew()
    {
        _updates.Forget();
        var next = new GameServer(_options, this);
        World.Transact(Features.Get<Matchmaker>().TakeBackAll);
        return next;
    }

    public void Dispose()
    {
        _updates.Finish();
        _store.Dispose();
    }

    private void Load()
    {
        _calendar.Load();
        Identity identity = World.Get<Identity>();
        FirstKey = identity.FirstKey ??= RandomNumberGenerator.GetString(KeyLetters, CsMsgCryptor.KeyLength);
    }

    private void TurnDay()
    {
        if (_day == _calendar.Day)
        {
            return;
        }

        _day = _calendar.Day;
        World.Transact(() => World.Raise(new WorldDayBegan(_day)));

        // Somebody who is being thrown out would miss the notices; their next login catches up.
        foreach (Session session in _sessions.All.Where(session => !session.Hall.IsClosed))
        {
            World.Transact(() => _calendar.CatchUp(World.Open(session.AccountId)));
        }
    }

    [Stored("identity")]
    private sealed class Identity
    {
        public string? FirstKey { get; set; }
    }
}
