/*
 * Implements the stream socket on top of BaseSocket. Connect starts a task and Update, called
 * every frame, turns its end into Connected or a close; once connected, Update looks for a lost
 * connection instead. Write blocks, while TryRead takes only what has arrived. Socket errors in
 * these calls end in Close with a code, which raises the state callback, and that callback may
 * connect again at once.
 */
using System.Net;
using System.Net.Sockets;

namespace Vexmoor.Client;

/// <summary>How far the bytes of a connection have got.</summary>
/// <param name="Unread">Arrived, and waiting in the system's buffer.</param>
/// <param name="IsReadable">Bytes or the connection's end have arrived.</param>
public readonly record struct SocketTraffic(int LocalPort, int RemotePort, long Written, long Read, int Unread, bool IsReadable);

/// <summary>A stream. Connecting and reading never wait; the outcome of a connect is polled in <see cref="Update"/>.</summary>
public sealed class TcpSocket : BaseSocket
{
    private const int SendBufferSize = 1 << 20;
    private const int RecvBufferSize = 2 << 20;
    /// <summary>
    /// Limits each blocking Send or Receive call; ConnectAsync ignores it.
    /// </summary>
    private const int TimeOutMs = 8000;

    private Task? _connecting;
    private int _remotePort;
    /// <summary>
    /// Counts only what Write sends; the inherited AsyncWrite bypasses it.
    /// </summary>
    private long _written;

    /// <summary>Since the last <see cref="Connect"/>.</summary>
    public long BytesRead { get; private set; }

    /// <summary>Null unless it is connected.</summary>
    public SocketTraffic? Traffic => State == SocketState.Connected && Socket is { Connected: true } socket
        ? new SocketTraffic(((IPEndPoint)socket.LocalEndPoint!).Port, _remotePort, _written, BytesRead, socket.Available,
            socket.Poll(0, SelectMode.SelectRead))
        : null;

    public override void Connect(UrlPort address)
    {
        if (!address.IsValid)
        {
            return;
        }

        Close(0);
        // Must precede the attempt: ChangeState ignores an unchanged state, so a failure while
        // still Invalid would report nothing.
        ChangeState(SocketState.Connecting, 0);
        _remotePort = address.Port;
        _written = BytesRead = 0;
        try
        {
            // A colon means an IPv6 address such as ::1; host names and dotted addresses use IPv4.
            AddressFamily family = address.Url.Contains(':') ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
            Socket = new Socket(family, SocketType.Stream, ProtocolType.Tcp)
            {
                SendBufferSize = SendBufferSize,
                ReceiveBufferSize = RecvBufferSize,
                SendTimeout = TimeOutMs,
                ReceiveTimeout = TimeOutMs,
                NoDelay = true,
            };
            _connecting = Socket.ConnectAsync(address.Url, address.Port);
        }
        catch (Exception error) when (error is SocketException or ArgumentException or NotSupportedException)
        {
            Fail(error);
        }
    }

    public override void Close(int errorCode)
    {
        // Reading the exception marks it as observed, since disposing the socket makes a pending
        // connect fail with nobody awaiting it.
        _connecting?.ContinueWith(abandoned => abandoned.Exception, TaskContinuationOptions.OnlyOnFaulted);
        // Cleared before the base call, whose state callback may start a new connect that must not
        // be wiped.
        _connecting = null;
        base.Close(errorCode);
    }

    /// <summary>Waits until the system has taken the bytes, at most 8 seconds.</summary>
    public override bool Write(ReadOnlySpan<byte> bytes)
    {
        try
        {
            while (State == SocketState.Connected && !bytes.IsEmpty)
            {
                // Send may take only a part: of 1000 bytes it takes 600, and the next round sends
                // the other 400.
                int count = Socket!.Send(bytes);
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

    public override int TryRead(Span<byte> buffer)
    {
        try
        {
            // Receive would block on an empty stream, hence the check. A result of 0 can mean no
            // data, an empty buffer or a failure.
            int count = !buffer.IsEmpty && Available > 0 ? Socket!.Receive(buffer) : 0;
            BytesRead += count;
            return count;
        }
        catch (SocketException error)
        {
            Fail(error);
            return 0;
        }
    }

    /// <summary>Reads nothing until the buffer can be filled.</summary>
    public override bool Read(Span<byte> buffer) => Available >= buffer.Length && TryRead(buffer) == buffer.Length;

    /// <summary>Notices the end of a connect, and a connection that is lost.</summary>
    public override void Update()
    {
        // Runs first because the callbacks of ended operations may close or reconnect, which
        // changes the fields read below.
        base.Update();
        if (_connecting is { IsCompleted: true } attempt)
        {
            _connecting = null;
            if (attempt.IsCompletedSuccessfully)
            {
                ChangeState(SocketState.Connected, 0);
            }
            else
            {
                // The task wraps its error in an AggregateException. A cancelled task has none, so
                // the close gets code 0.
                Fail(attempt.Exception?.InnerException);
            }
        }
        else if (State == SocketState.Connected && FindLoss(Socket!) is not 0 and int code)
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

            // Readable means data or the end of the stream. Peek leaves the byte in place: with 10
            // bytes unread it returns 1, so the end is reported only after they are read.
            bool hasEnded = socket.Poll(0, SelectMode.SelectRead) && socket.Receive(stackalloc byte[1], SocketFlags.Peek) == 0;
            return hasEnded ? SocketErrorEx.ReadStreamFail1 : 0;
        }
        catch (SocketException)
        {
            return SocketErrorEx.ReadStreamFail2;
        }
    }
}
