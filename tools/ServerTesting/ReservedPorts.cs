using System.Net;
using System.Net.Sockets;

namespace Vexmoor.ServerTesting;

/// <summary>
/// Free loopback ports that the system gives to nobody else, also while their server is stopped. They are bound but don't listen:
/// a connection is refused, and Linux lets a server bind the same port and listen on it.
/// </summary>
internal sealed class ReservedPorts : IDisposable
{
    private readonly List<Socket> _sockets = [];

    public ReservedPorts(int count)
    {
        for (int i = 0; i < count; i++)
        {
            _sockets.Add(new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp));
            _sockets[i].Bind(new IPEndPoint(IPAddress.Loopback, 0));
        }
    }

    public IReadOnlyList<int> Numbers => [.. _sockets.Select(socket => ((IPEndPoint)socket.LocalEndPoint!).Port)];

    public void Dispose() => _sockets.ForEach(socket => socket.Dispose());
}
