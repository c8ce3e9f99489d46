using System.Buffers;

namespace Vexmoor.Protocol;

/// <summary>Cuts a byte stream into messages. It never reads past a frame, so the key may change between two calls.</summary>
public sealed class FrameReader(FrameReader.Source source, CsMsgCryptor cryptor)
{
    private readonly byte[] _head = new byte[1 + byte.MaxValue];
    private int _headReceived;
    private CSTcpMsg? _message;
    private byte[]? _body;
    private int _bodyReceived;

    /// <summary>Copies what has arrived, at most the buffer's length, and returns how many bytes that was.</summary>
    public delegate int Source(Span<byte> buffer);

    /// <summary>A frame was skipped because its body could not be decrypted, inflated or decoded.</summary>
    public event Action<CSHead>? FrameDropped;

    /// <summary>Bounds a body both as it arrives and when it is inflated.</summary>
    public int MaxBodyLength { get; set; } = CSTcpMsg.UnpackBufferLength;

    /// <summary>The next complete message, or null while bytes are missing.</summary>
    /// <exception cref="InvalidDataException">The stream has lost its framing; the connection must be closed.</exception>
    public CSTcpMsg? Read()
    {
        while (ReadHead() is { } message)
        {
            int length = (int)message.Head.BodyLen;
            if (length > MaxBodyLength)
            {
                throw new InvalidDataException($"A frame announces {length} bytes; at most {MaxBodyLength} can be read.");
            }

            _body ??= ArrayPool<byte>.Shared.Rent(length);
            if (!Fill(_body, ref _bodyReceived, length))
            {
                return null;
            }

            bool intact = message.UnpackBody(_body.AsSpan(0, length), cryptor, MaxBodyLength);
            Reset();
            if (intact)
            {
                return message;
            }

            FrameDropped?.Invoke(message.Head);
        }

        return null;
    }

    /// <summary>Forgets a partly received frame.</summary>
    public void Reset()
    {
        if (_body != null)
        {
            ArrayPool<byte>.Shared.Return(_body);
        }

        _body = null;
        _message = null;
        _headReceived = 0;
        _bodyReceived = 0;
    }

    private CSTcpMsg? ReadHead()
    {
        if (_message == null && Fill(_head, ref _headReceived, 1) && Fill(_head, ref _headReceived, 1 + _head[0]))
        {
            var message = new CSTcpMsg();
            message.UnpackHead(_head.AsSpan(1, _head[0]));
            _message = message;
        }

        return _message;
    }

    private bool Fill(byte[] buffer, ref int received, int wanted)
    {
        while (received < wanted)
        {
            int count = source(buffer.AsSpan(received, wanted - received));
            if (count <= 0)
            {
                return false;
            }

            received += count;
        }

        return true;
    }
}
