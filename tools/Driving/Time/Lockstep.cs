using System.Diagnostics;

namespace Vexmoor.Driving;

/// <summary>
/// Begins each frame by moving the server's time on and waiting for the bytes under way, so that no run depends on the machine's speed.
/// </summary>
internal sealed class Lockstep : IDisposable
{
    private const double StepSeconds = 0.1;
    private const int YieldsBeforeSleeping = 300;

    // With this much unread, the rest may have to wait for room in the system's buffer.
    private const int FullBuffer = 32 << 10;

    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(2);

    private readonly TestServer _server;
    private readonly bool _stallsInFrames;
    private readonly HashSet<PortPair> _gamePorts = [];
    private readonly List<SocketTraffic> _sockets = [];
    private double _owedSeconds;
    private double _delayEnd = double.NegativeInfinity;

    /// <param name="stallsInFrames">Keeps an answer from arriving in the frame of its request, which it otherwise may or may not.</param>
    public Lockstep(TestServer server, bool stallsInFrames)
    {
        _server = server;
        _stallsInFrames = stallsInFrames;
        FrameLoop.Add(FramePhase.Input, BeginFrame);
    }

    public bool IsDelayed => _server.IsStalled && Time.Unscaled < _delayEnd;

    public void Dispose()
    {
        FrameLoop.Remove(FramePhase.Input, BeginFrame);
        _server.Resume();
    }

    /// <summary>Stalls the server for that much of the game's time. It makes up for the time afterwards.</summary>
    public void Delay(double seconds)
    {
        CatchUp();
        _server.Stall();
        _delayEnd = Time.Unscaled + seconds;
    }

    /// <summary>Returns when all that either side has sent has arrived. In a delay it does nothing.</summary>
    public void CatchUp()
    {
        if (!IsDelayed)
        {
            _delayEnd = double.NegativeInfinity;
            WaitUntilQuiet();
        }
    }

    private static PortPair PortsOf(SocketTraffic socket) => new(socket.LocalPort, socket.RemotePort);

    private static SocketLine? LineOf(ServerHost host, PortPair ports)
    {
        foreach (SocketLine line in host.Lines)
        {
            if (line.RemotePort == ports.Game && host.Ports[(int)line.Kind] == ports.Server)
            {
                return line;
            }
        }

        return null;
    }

    private void BeginFrame()
    {
        _owedSeconds += Time.UnscaledDelta;
        if (IsDelayed)
        {
            return;
        }

        CatchUp();
        if (_owedSeconds >= StepSeconds)
        {
            double seconds = Math.Floor(_owedSeconds / StepSeconds) * StepSeconds;
            _owedSeconds -= seconds;
            _server.Pass(seconds);
            WaitUntilQuiet();
        }

        if (_stallsInFrames)
        {
            _server.Stall();
        }
    }

    private void WaitUntilQuiet()
    {
        long start = Stopwatch.GetTimestamp();
        for (int looks = 0; _server.Host is { } host && !IsQuiet(host); looks++)
        {
            if (Stopwatch.GetElapsedTime(start) > LongestWait)
            {
                Dispose();
                throw new DriverException(
                    $"The server and the game have not caught up with each other in {LongestWait.TotalMinutes} minutes.");
            }

            _server.Resume();
            Thread.Sleep(looks < YieldsBeforeSleeping ? 0 : 1);
        }
    }

    // First what the server has yet to deal with, as that may make it send more on any line.
    private bool IsQuiet(ServerHost host)
    {
        _sockets.Clear();
        Note<HallConnector>(host);
        Note<ChatConnector>(host);
        Note<BattleConnector>(host);
        _gamePorts.RemoveWhere(ports => !IsOpen(ports) && LineOf(host, ports) == null);
        return _gamePorts.All(IsOpen)
            && _sockets.TrueForAll(socket => LineOf(host, PortsOf(socket)) is { } line
                ? !line.IsClosed && line.BytesHandled >= socket.Written
                : socket.IsReadable)
            && _sockets.TrueForAll(socket =>
                socket.Unread >= FullBuffer || !(LineOf(host, PortsOf(socket))?.BytesSent > socket.Read + socket.Unread));
    }

    private bool IsOpen(PortPair ports) => _sockets.Exists(socket => PortsOf(socket) == ports);

    private void Note<T>(ServerHost host)
        where T : Connector<T>, new()
    {
        if (Connector<T>.HasInstance && Connector<T>.Instance.Network.Traffic is { } socket && host.Ports.Contains(socket.RemotePort))
        {
            _sockets.Add(socket);
            _gamePorts.Add(PortsOf(socket));
        }
    }

    /// <summary>Both ends of a connection. The system may give two of a game's connections the same port of its own.</summary>
    private readonly record struct PortPair(int Game, int Server);
}
