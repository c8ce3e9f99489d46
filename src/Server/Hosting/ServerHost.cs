using System.Net;
using System.Net.Sockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Vexmoor.Server;

/// <summary>A running server: its loop, and Kestrel on four ports of one address or more.</summary>
public sealed class ServerHost : IDisposable
{
    private const int LongestSilenceMs = 60_000;

    private readonly ServerOptions _options;
    private readonly List<ListenOptions> _listeners = [];
    private readonly byte[] _packBuffer = new byte[2 * CSTcpMsg.PackBufferLength];
    private readonly ContentSite _site;
    private readonly List<WebApplication> _webs = [];
    private volatile SocketLine[] _lines = [];
    private bool _isStopping;

    /// <exception cref="StartException">A port is in use, or a table or the server's file cannot be used.</exception>
    public ServerHost(ServerOptions options)
    {
        _options = options;
        Game = new GameServer(options);

        // Once the loop runs, the features are its alone.
        _site = Game.Features.Get<ContentSite>();
        Addresses addresses = Game.Features.Get<Addresses>();
        LoginHandlers logins = Game.Features.Get<LoginHandlers>();
        GameContent content = Game.Features.Get<GameContent>();
        Loop = new ServerLoop(options.UpdatesItself ? Update : () => { });
        if (options.WarmsUp)
        {
            Loop.Post(() => Guarded.Call(logins.WarmUp));
        }

        try
        {
            StartWeb();
        }
        catch
        {
            Loop.Dispose();
            Game.Dispose();
            throw;
        }

        addresses.Ports = Ports = [.. _listeners.Select(listener => listener.IPEndPoint!.Port)];
        Invitation = new Invitation(
            addresses.Of(LineKind.Content, options.IsShared ? IPAddress.Loopback : options.Address), Game.FirstKey);
        options.Say($"Started on {options.Address}, port {Ports[0]}{(content.HasUpdate ? $", with {content.Describe()}" : "")}.");
    }

    /// <summary>Only work on the <see cref="Loop"/> may touch it.</summary>
    public GameServer Game { get; private set; }

    public ServerLoop Loop { get; }

    /// <summary>For games on this machine.</summary>
    public Invitation Invitation { get; }

    /// <summary>One for each <see cref="LineKind"/>.</summary>
    public IReadOnlyList<int> Ports { get; }

    /// <summary>The open connections. Any thread may read the list.</summary>
    public IReadOnlyList<SocketLine> Lines => _lines;

    /// <summary>Also listens on another address of this machine, on the same ports.</summary>
    /// <exception cref="StartException">One of them is in use there.</exception>
    public void ListenOn(IPAddress address)
    {
        if (TryStartWeb(address, Ports) is { } failure)
        {
            throw new StartException($"The server needs the ports {Ports[0]} to {Ports[^1]} on {address}, and one is taken ({failure}).");
        }
    }

    /// <summary>Tells the players, and stops.</summary>
    public void Dispose() => Stop(tellPlayers: true);

    /// <param name="tellPlayers">False just cuts the lines, as a crash would: the games then try to log in again.</param>
    public void Stop(bool tellPlayers)
    {
        if (_isStopping)
        {
            return;
        }

        Loop.Post(() =>
        {
            _isStopping = true;
            foreach (SocketLine line in _lines)
            {
                if (tellPlayers)
                {
                    line.Kick(REASON.SERVER_STOPING);
                }

                line.Close();
            }

            if (tellPlayers)
            {
                Guarded.Call(Game.Conclude);
            }
        }).Wait();
        Task.Run(async () =>
        {
            foreach (WebApplication web in _webs)
            {
                await web.StopAsync();
                await web.DisposeAsync();
            }
        }).Wait();
        Loop.Dispose();
        Game.Dispose();
    }

    /// <summary>Does what has become due. Only on the <see cref="Loop"/>.</summary>
    public void Update()
    {
        Game.Update();
        if (Game.IsOutdated)
        {
            StartAnew();
        }

        long silentSinceMs = Game.UptimeMs - LongestSilenceMs;
        foreach (SocketLine line in _lines)
        {
            if (line.LastHeardMs < silentSinceMs)
            {
                line.Close();
            }
        }
    }

    /// <summary>Takes up another update. The games notice only that their lines drop, and log in again by themselves.</summary>
    private void StartAnew()
    {
        Game = Game.StartAnew();
        Game.Features.Get<Addresses>().Ports = Ports;
        foreach (SocketLine line in _lines)
        {
            // This server has never known its login.
            line.AccountId = null;
            line.Close();
        }

        _options.Say($"The server has started anew with {Game.Features.Get<GameContent>().Describe()}. Games load it when they next log in.");
    }

    private void StartWeb()
    {
        int[] firstPorts = [.. _options.FirstPorts];
        for (int i = 0; ; i++)
        {
            int first = firstPorts[i];
            int[] ports = [.. Enum.GetValues<LineKind>().Select(kind => first == 0 ? 0 : first + (int)kind)];
            if (TryStartWeb(_options.Address, _options.Ports ?? ports) is not { } failure)
            {
                return;
            }

            if (i == firstPorts.Length - 1)
            {
                throw new StartException(
                    $"The server needs the ports {first} to {first + (int)LineKind.Hall}, and one is "
                    + $"taken ({failure}). End the program that uses it, or choose others with --port.");
            }
        }
    }

    /// <summary>Answers why a port cannot be used.</summary>
    private string? TryStartWeb(IPAddress address, IReadOnlyList<int> ports)
    {
        WebApplication web = BuildWeb(address, ports);
        try
        {
            web.Start();
            _webs.Add(web);
            return null;
        }
        catch (Exception error) when (error is IOException or SocketException)
        {
            web.DisposeAsync().AsTask().Wait();
            return error.GetBaseException().Message;
        }
    }

    private WebApplication BuildWeb(IPAddress address, IReadOnlyList<int> ports)
    {
        _listeners.Clear();
        WebApplicationBuilder builder =
            WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(5));
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            foreach (LineKind kind in Enum.GetValues<LineKind>())
            {
                kestrel.Listen(address, ports[(int)kind], listener => Listen(kind, listener));
            }
        });
        WebApplication web = builder.Build();
        _site.AddTo(web);
        return web;
    }

    private void Listen(LineKind kind, ListenOptions listener)
    {
        _listeners.Add(listener);
        if (kind != LineKind.Content)
        {
            listener.Run(connection => Carry(kind, connection));
        }
    }

    private async Task Carry(LineKind kind, ConnectionContext connection)
    {
        using var line = new SocketLine(kind, connection, Encoding.ASCII.GetBytes(Game.FirstKey), _packBuffer);
        await Loop.Post(() => Connected(line));
        await line.Run(message => Loop.Post(() => Receive(line, message)), () => Loop.Post(() => Disconnected(line)));
    }

    private void Connected(SocketLine line)
    {
        line.LastHeardMs = Game.UptimeMs;
        _lines = [.. _lines, line];
        if (_isStopping)
        {
            line.Close();
        }
    }

    private void Receive(SocketLine line, CSTcpMsg message)
    {
        line.LastHeardMs = Game.UptimeMs;
        Guarded.Call(() => Game.Receive(line, message));
    }

    private void Disconnected(SocketLine line)
    {
        Guarded.Call(() => Game.Disconnected(line));
        _lines = Array.FindAll(_lines, other => other != line);
    }

    /// <summary>The usual lifetime would take Ctrl+C away from the program that owns the server.</summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
