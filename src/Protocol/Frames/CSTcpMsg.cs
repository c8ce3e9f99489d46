using System.Buffers;
using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Protocol;

public enum CSTcpMsgType
{
    Invalid,
    Request,
    Response,
    Notify,
}

/// <summary>One message on a connection. Its frame is the head's length in one byte, the head, and the encrypted body.</summary>
public sealed class CSTcpMsg
{
    public const int BodyCompressThreshSize = 100;
    public const int PackBufferLength = 1 << 20;
    public const int SendBufferSize = 1 << 20;
    public const int UnpackBufferLength = 2 << 20;

    // It can hold a hundred thousand records. Only one at a time is decoded, and small ones never wait for it.
    private const int LargeBodyLength = 32 << 10;
    private static readonly Lock LargeBodies = new();

    /// <summary>Takes a message, or null when the request failed.</summary>
    public delegate void Callback(CSTcpMsg? message);

    public CSTcpMsg()
    {
    }

    public CSTcpMsg(CSMsgID id) => Head.MsgId = id;

    public CSHead Head { get; private set; } = new();

    // A message uses one of the three containers, and each has room for up to a hundred fields.
    public CSReqBody Req => field ??= new CSReqBody();

    public CSRspBody Rsp => field ??= new CSRspBody();

    public CSNtfBody Ntf => field ??= new CSNtfBody();

    public CSTcpMsgType MessageType => MessageRegistry.TypeOf(Head.MsgId);

    public IMessage? MessageBody => MessageType switch
    {
        CSTcpMsgType.Request => Req,
        CSTcpMsgType.Response => Rsp,
        CSTcpMsgType.Notify => Ntf,
        _ => null,
    };

    /// <summary>Writes the whole frame and returns its length, which is 0 for an id without a container.</summary>
    /// <exception cref="InvalidDataException">The body is over 1 MiB, or the frame does not fit <paramref name="bytes"/>.</exception>
    public int Pack(Span<byte> bytes, CsMsgCryptor cryptor)
    {
        if (MessageBody is not { } body)
        {
            return 0;
        }

        int length = body.CalculateSize();
        if (length > PackBufferLength)
        {
            throw new InvalidDataException($"The body of {Head.MsgId} has {length} bytes; at most {PackBufferLength} can be sent.");
        }

        byte[] buffer = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            body.WriteTo(buffer.AsSpan(0, length));
            return WriteFrame(CompressIfShorter(buffer.AsSpan(0, length)), bytes, cryptor);
        }
        finally
        {
            WipeAndReturn(buffer, length);
        }
    }

    /// <summary>Decodes the frame with which the bytes begin. False when it is cut short or its body is damaged.</summary>
    /// <inheritdoc cref="UnpackHead" path="/exception"/>
    public bool Unpack(ReadOnlySpan<byte> bytes, CsMsgCryptor cryptor)
    {
        if (bytes is not [var headLength, .. var rest] || rest.Length < headLength)
        {
            return false;
        }

        UnpackHead(rest[..headLength]);
        ReadOnlySpan<byte> body = rest[headLength..];
        return body.Length >= Head.BodyLen && UnpackBody(body[..(int)Head.BodyLen], cryptor);
    }

    /// <exception cref="InvalidDataException">The head is damaged or announces a body too large to read.</exception>
    public void UnpackHead(ReadOnlySpan<byte> bytes)
    {
        try
        {
            Head = CSHead.Parser.ParseFrom(bytes);
        }
        catch (InvalidProtocolBufferException error)
        {
            throw new InvalidDataException($"The head of a frame is damaged: {error.Message}", error);
        }

        if (Head.BodyLen > UnpackBufferLength)
        {
            throw new InvalidDataException($"A frame announces {Head.BodyLen} bytes; at most {UnpackBufferLength} can be read.");
        }
    }

    /// <summary>False when the body is damaged. Such a message must be dropped: its result code would read as a success.</summary>
    /// <param name="maxLength">A body that inflates to more counts as damaged.</param>
    public bool UnpackBody(ReadOnlySpan<byte> bytes, CsMsgCryptor cryptor, int maxLength = UnpackBufferLength)
    {
        if (bytes.IsEmpty)
        {
            return true;
        }

        byte[] plain = ArrayPool<byte>.Shared.Rent(bytes.Length);
        byte[]? inflated = Head.Compress ? ArrayPool<byte>.Shared.Rent(maxLength) : null;
        int inflatedLength = maxLength;
        try
        {
            int length = cryptor.Decrypt(bytes, plain);
            if (inflated != null)
            {
                length = inflatedLength = Zlib.Decompress(new ArraySegment<byte>(plain, 0, length), inflated.AsSpan(0, maxLength));
            }

            DecodeBody(new ReadOnlySpan<byte>(inflated ?? plain, 0, length));
            return true;
        }
        catch (Exception error) when (error is CryptographicException or InvalidDataException or IOException)
        {
            return false;
        }
        finally
        {
            WipeAndReturn(plain, bytes.Length);
            if (inflated != null)
            {
                WipeAndReturn(inflated, inflatedLength);
            }
        }
    }

    private void DecodeBody(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length <= LargeBodyLength)
        {
            MessageBody?.MergeFrom(bytes);
            return;
        }

        lock (LargeBodies)
        {
            MessageBody?.MergeFrom(bytes);
        }
    }

    // Plain bodies hold login data and keys, and the whole process shares the pool.
    private static void WipeAndReturn(byte[] buffer, int usedLength)
    {
        CryptographicOperations.ZeroMemory(buffer.AsSpan(0, usedLength));
        ArrayPool<byte>.Shared.Return(buffer);
    }

    private ReadOnlySpan<byte> CompressIfShorter(ReadOnlySpan<byte> body)
    {
        Head.Compress = false;
        if (body.Length < BodyCompressThreshSize)
        {
            return body;
        }

        ArraySegment<byte> compressed = Zlib.Compress(body);
        Head.Compress = compressed.Count + 1 < body.Length;
        return Head.Compress ? compressed : body;
    }

    private int WriteFrame(ReadOnlySpan<byte> body, Span<byte> frame, CsMsgCryptor cryptor)
    {
        Head.BodyLen = (uint)CsMsgCryptor.EncryptedLength(body.Length);
        int headLength = Head.CalculateSize();
        int frameLength = 1 + headLength + (int)Head.BodyLen;
        if (frameLength > frame.Length)
        {
            throw new InvalidDataException($"The frame of {Head.MsgId} has {frameLength} bytes; there is room for {frame.Length}.");
        }

        frame[0] = (byte)headLength;
        Head.WriteTo(frame.Slice(1, headLength));
        cryptor.Encrypt(body, frame[(1 + headLength)..]);
        return frameLength;
    }
}
