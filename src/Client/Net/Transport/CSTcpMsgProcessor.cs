using System.Buffers;

namespace Vexmoor.Client;

/// <summary>Writes messages to a socket as frames, and reads them back without waiting.</summary>
public sealed class CSTcpMsgProcessor
{
    private readonly BaseSocket _socket;
    private readonly FrameReader _reader;

    public CSTcpMsgProcessor(BaseSocket socket)
    {
        _socket = socket;
        _reader = new FrameReader(socket.TryRead, Cryptor);
        _reader.FrameDropped += head => Log.Warning($"A damaged frame of {head.MsgId} was dropped.");
    }

    public CsMsgCryptor Cryptor { get; } = new();

    /// <summary>Forgets a partly received frame.</summary>
    public void Reset() => _reader.Reset();

    /// <summary>True when the socket took the frame.</summary>
    /// <exception cref="InvalidDataException">The message is too large for a frame.</exception>
    public bool Write(CSTcpMsg msg)
    {
        byte[] frame = ArrayPool<byte>.Shared.Rent(CSTcpMsg.SendBufferSize);
        try
        {
            return _socket.Write(frame.AsSpan(0, msg.Pack(frame.AsSpan(0, CSTcpMsg.SendBufferSize), Cryptor)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(frame);
        }
    }

    /// <summary>Writes without waiting. The callback is told whether the socket took the whole frame.</summary>
    /// <exception cref="InvalidDataException">The message is too large for a frame.</exception>
    public void Write(CSTcpMsg msg, Action<bool> callback)
    {
        byte[] frame = new byte[CSTcpMsg.SendBufferSize];
        int length = msg.Pack(frame, Cryptor);
        _socket.AsyncWrite(frame.AsMemory(0, length), count => callback(count == length));
    }

    /// <summary>Writes four bytes that are no frame, to see how a server copes.</summary>
    public void WriteErrorPkg() => _socket.Write([0, 1, 2, 3]);

    /// <summary>The next complete message, if any. A stream that has lost its framing closes the socket.</summary>
    public CSTcpMsg? Read()
    {
        try
        {
            return _reader.Read();
        }
        catch (InvalidDataException error)
        {
            Log.Warning(error.Message);
            _socket.Close(SocketErrorEx.UnpackMsgError);
            return null;
        }
    }
}
