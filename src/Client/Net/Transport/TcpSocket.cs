using System.Net;
using System.Net.Sockets;

namespace Vexmoor.Client;

public enum SocketState
{
    Invalid,
    Connecting,
    Connected,
}

/// <summary>How far the bytes of a connection have got.</summary>
/// <param name="Unread">Arrived, and waiting in the system's buffer.</param>
/// <param name="IsReadable">Bytes or the connection's end have arrived.</param>
public readonly record struct SocketTraffic(int LocalPort, int RemotePort, long Written, long Read, int Unread, bool IsReadable);

/// <summary>
/// A TCP socket for the main thread: connecting and reading never wait, and every error becomes a close with its number.
/// The outcome of a connect is polled in <see cref="Update"/>, so no other thread touches the state.
/// </summary>
public sealed class TcpSocket
{
    private const int SendBufferSize = 1 << 20;
    private const int RecvBufferSize = 2 << 20;
    private const int TimeOutMs = 8000;

    private Socket? _socket;
    private Task? _connecting;
    private int _errorCode;
    private int _remotePort;
    private long _written;
    private long _read;

    public SocketState State { get; private set; }

    /// <summary>Null unless it is connected.</summary>
    public SocketTraffic? Traffic => State == SocketState.Connected && _socket is { Connected: true } socket
        ? new SocketTraffic(((IPEndPoint)socket.LocalEndPoint!).Port, _remotePort, _written, _read, socket.Available,
            socket.Poll(0, SelectMode.SelectRead))
        : null;

    /// <summary>The code of the last change of state.</summary>
    public int GetErrorCode() => _errorCode;

    /// <summary>Replaces the current connection. An invalid address does nothing.</summary>
    public void Connect(UrlPort address)
    {
        if (!address.IsValid)
        {
            return;
        }

        Close(0);
        ChangeState(SocketState.Connecting, 0);
        _remotePort = address.Port;
        _written = _read = 0;
        try
        {
            AddressFamily family = address.Url.Contains(':') ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
            _socket = new Socket(family, SocketType.Stream, ProtocolType.Tcp)
            {
                SendBufferSize = SendBufferSize,
                ReceiveBufferSize = RecvBufferSize,
                SendTimeout = TimeOutMs,
                ReceiveTimeout = TimeOutMs,
                NoDelay = true,
            };
            _connecting = _socket.ConnectAsync(address.Url, address.Port);
        }
        catch (Exception error) when (error is SocketException or ArgumentException or NotSupportedException)
        {
            Fail(error);
        }
    }

    public void Close(int errorCode)
    {
        _connecting?.ContinueWith(abandoned => abandoned.Exception, TaskContinuationOptions.OnlyOnFaulted);
        _connecting = null;
        _socket?.Dispose();
        _socket = null;
        ChangeState(SocketState.Invalid, errorCode);
    }

    /// <summary>Waits until the system has taken the bytes, at most 8 seconds.</summary>
    public bool Write(ReadOnlySpan<byte> bytes)
    {
        try
        {
            while (State == SocketState.Connected && !bytes.IsEmpty)
            {
                int count = _socket!.Send(bytes);
                _written += count;
                bytes = bytes[count..];
            }
        }
        catch (SocketException error)
        {
            Fail(error);
        }

        return State == SocketState.Connected;
    }

    /// <summary>Copies what has arrived and returns how many bytes that was.</summary>
    public int TryRead(Span<byte> buffer)
    {
        try
        {
            int count = State == SocketState.Connected && !buffer.IsEmpty && _socket!.Available > 0 ? _socket.Receive(buffer) : 0;
            _read += count;
            return count;
        }
        catch (SocketException error)
        {
            Fail(error);
            return 0;
        }
    }

    /// <summary>Notices the end of a connect, and a connection that is lost.</summary>
    public void Update()
    {
        if (_connecting is { IsCompleted: true } attempt)
        {
            _connecting = null;
            if (attempt.IsCompletedSuccessfully)
            {
                ChangeState(SocketState.Connected, 0);
            }
            else
            {
                Fail(attempt.Exception?.InnerException);
            }
        }
        else if (State == SocketState.Connected && FindLoss(_socket!) is not 0 and int code)
        {
            Close(code);
        }
    }

    private static int FindLoss(Socket socket)
    {
        try
        {
            if (!socket.Connected)
            {
                return SocketErrorEx.ConnectionLost;
            }

            bool hasEnded = socket.Poll(0, SelectMode.SelectRead) && socket.Receive(stackalloc byte[1], SocketFlags.Peek) == 0;
            return hasEnded ? SocketErrorEx.ReadStreamFail1 : 0;
        }
        catch (SocketException)
        {
            return SocketErrorEx.ReadStreamFail2;
        }
    }

    private void Fail(Exception? error)
    {
        Log.Info($"Socket error: {error?.Message}");
        Close((int?)(error as SocketException ?? error?.InnerException as SocketException)?.SocketErrorCode ?? 0);
    }

    private void ChangeState(SocketState state, int errorCode)
    {
        if (State != state)
        {
            State = state;
            _errorCode = errorCode;
        }
    }
}
