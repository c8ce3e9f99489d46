using System.Net.Sockets;

namespace Vexmoor.Client;

public enum SocketState
{
    Invalid,
    Connecting,
    Connected,
}

/// <summary>
/// A socket for the main thread. Every error becomes a close with its number. What runs in the background is polled in
/// <see cref="Update"/>, so no other thread touches the state or runs a callback.
/// </summary>
public abstract class BaseSocket
{
    private readonly List<Operation> _operations = [];
    private int _errorCode;

    /// <summary>Takes the number of bytes, which is 0 after a failure.</summary>
    public delegate void OperationCallback(int count);

    /// <summary>Takes the datagram, or null after a failure.</summary>
    public delegate void ReadDgramCallback(byte[]? datagram);

    /// <summary>The old state, the new one and the error code.</summary>
    public event Action<SocketState, SocketState, int>? StateChangeCallback;

    public SocketState State { get; private set; }

    protected Socket? Socket { get; set; }

    /// <summary>The bytes that wait to be read.</summary>
    protected int Available => State == SocketState.Connected ? Socket!.Available : 0;

    /// <summary>The system's number of a socket error, also of a wrapped one; else 0.</summary>
    public static int GetExcptionCode(Exception? error) =>
        (error as SocketException ?? error?.InnerException as SocketException) is { } cause ? (int)cause.SocketErrorCode : 0;

    /// <summary>The code of the last change of state.</summary>
    public int GetErrorCode() => _errorCode;

    /// <summary>Replaces the current connection. An invalid address does nothing.</summary>
    public abstract void Connect(UrlPort address);

    public virtual void Close(int errorCode)
    {
        Socket?.Dispose();
        Socket = null;
        ChangeState(SocketState.Invalid, errorCode);
    }

    /// <summary>True when the system has taken all the bytes.</summary>
    public abstract bool Write(ReadOnlySpan<byte> bytes);

    /// <summary>True when the buffer holds what was asked for.</summary>
    public abstract bool Read(Span<byte> buffer);

    /// <summary>Copies what has arrived, without waiting, and returns how many bytes that was.</summary>
    public abstract int TryRead(Span<byte> buffer);

    /// <summary>Waits for a datagram and returns its length. A stream has none.</summary>
    public virtual int ReadDgram(Span<byte> buffer) => 0;

    public int TryReadDgram(Span<byte> buffer) => Available > 0 ? ReadDgram(buffer) : 0;

    public virtual void AsyncReadDgram(ReadDgramCallback callback) => callback(null);

    /// <summary>The bytes belong to the socket until the callback runs.</summary>
    public void AsyncWrite(ReadOnlyMemory<byte> bytes, OperationCallback callback) => Begin(socket => socket.SendAsync(bytes), callback);

    /// <summary>The buffer belongs to the socket until the callback runs.</summary>
    public virtual void AsyncRead(Memory<byte> buffer, OperationCallback callback) =>
        Begin(socket => socket.ReceiveAsync(buffer), callback);

    /// <summary>Call it every frame. Runs the callbacks of the reads and writes that have ended.</summary>
    public virtual void Update()
    {
        while (_operations.Find(operation => operation.Count.IsCompleted) is { } ended)
        {
            _operations.Remove(ended);
            if (ended.Count.Exception is { } error && ended.Socket == Socket)
            {
                Fail(error.InnerException);
            }

            ended.Callback(ended.Count.IsCompletedSuccessfully ? ended.Count.Result : 0);
        }
    }

    protected void Begin(Func<Socket, ValueTask<int>> start, OperationCallback callback)
    {
        if (State == SocketState.Connected)
        {
            _operations.Add(new Operation(Socket!, start(Socket!).AsTask(), callback));
        }
        else
        {
            callback(0);
        }
    }

    protected void Fail(Exception? error)
    {
        Log.Info($"Socket error: {error?.Message}");
        Close(GetExcptionCode(error));
    }

    protected void ChangeState(SocketState state, int errorCode)
    {
        SocketState old = State;
        if (old != state)
        {
            State = state;
            _errorCode = errorCode;
            StateChangeCallback?.Invoke(old, state, errorCode);
        }
    }

    private sealed record Operation(Socket Socket, Task<int> Count, OperationCallback Callback);
}
