using System.Buffers;
using System.IO.Pipelines;
using System.Net;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace Vexmoor.Server;

/// <summary>A line over TCP. The loop packs what goes out; reading, decoding and writing happen on the line's own tasks.</summary>
public sealed class SocketLine : Line, IDisposable
{
    private const int MaxBodyBeforeLogin = 16 << 10;

    // A list in a request of the hall is worked through at once, while everybody waits.
    private const int MaxHallBody = 32 << 10;

    // Only a match has large reports, which hold the rounds of each person. This is twice the longest one of eight people.
    private const int MaxBattleBody = 264 << 10;
    private const int MaxUnsentBytes = 8 << 20;
    private static readonly TimeSpan LastWriteLimit = TimeSpan.FromSeconds(2);

    // A small frame can inflate to a hundred thousand records, so only one line at a time makes a message of its bytes.
    private static readonly Lock Decoding = new();

    private readonly ConnectionContext _connection;
    private readonly byte[] _packBuffer;
    private readonly CsMsgCryptor _inCryptor = new();
    private readonly CsMsgCryptor _outCryptor = new();
    private readonly Channel<byte[]> _outbox = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private readonly FrameReader _reader;
    private ReadOnlySequence<byte> _arrived;
    private long _handledBytes;
    private long _sentBytes;
    private long _writtenBytes;

    /// <param name="packBuffer">Shared by all lines, as only the loop packs.</param>
    internal SocketLine(LineKind kind, ConnectionContext connection, byte[] firstKey, byte[] packBuffer)
        : base(kind, ((IPEndPoint)connection.LocalEndPoint!).Address)
    {
        _connection = connection;
        _packBuffer = packBuffer;
        RemotePort = ((IPEndPoint)connection.RemoteEndPoint!).Port;
        _reader = new FrameReader(TakeArrived, _inCryptor);
        _reader.FrameDropped += head => throw new InvalidDataException($"The body of {head.MsgId} is damaged.");
        UseKey(firstKey);
    }

    /// <summary>The client's own port.</summary>
    public int RemotePort { get; }

    /// <summary>The bytes that have arrived and been dealt with. Any thread may read it.</summary>
    public long BytesHandled => Interlocked.Read(ref _handledBytes);

    /// <summary>The bytes that were sent or wait to be. Any thread may read it.</summary>
    public long BytesSent => Interlocked.Read(ref _sentBytes);

    internal long LastHeardMs { get; set; }

    public override void Send(CSTcpMsg message)
    {
        if (IsClosed)
        {
            return;
        }

        byte[] frame = _packBuffer[..message.Pack(_packBuffer, _outCryptor)];
        _outbox.Writer.TryWrite(frame);
        if (Interlocked.Add(ref _sentBytes, frame.Length) - Interlocked.Read(ref _writtenBytes) > MaxUnsentBytes)
        {
            Close();
        }
    }

    // The reading task waits while the loop handles its frame, so it is not decoding now.
    public override void UseKey(byte[] key) => _inCryptor.CryptKey = _outCryptor.CryptKey = key;

    public override void Close()
    {
        if (!IsClosed)
        {
            IsClosed = true;
            _connection.Transport.Input.CancelPendingRead();
        }
    }

    /// <summary>
    /// Runs until either side ends the line. A frame is decoded only when the one before is handled: that may change the key.
    /// </summary>
    internal async Task Run(Func<CSTcpMsg, Task> handle, Func<Task> disconnected)
    {
        Task writing = Write();
        try
        {
            await Read(handle);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or OperationCanceledException)
        {
            // Damaged or cut traffic ends only this line.
        }
        finally
        {
            await disconnected();
            _outbox.Writer.Complete();
            if (await Task.WhenAny(writing, Task.Delay(LastWriteLimit)) != writing)
            {
                _connection.Abort();
                await writing;
            }
        }
    }

    public void Dispose()
    {
        _reader.Reset();
        _inCryptor.Dispose();
        _outCryptor.Dispose();
    }

    private async Task Read(Func<CSTcpMsg, Task> handle)
    {
        PipeReader input = _connection.Transport.Input;
        ReadResult result = default;
        while (!result.IsCompleted && !result.IsCanceled)
        {
            result = await input.ReadAsync();
            _arrived = result.Buffer;
            while (NextMessage() is { } message)
            {
                await handle(message);
            }

            Interlocked.Add(ref _handledBytes, result.Buffer.Length);
            input.AdvanceTo(result.Buffer.End);
        }
    }

    private CSTcpMsg? NextMessage()
    {
        _reader.MaxBodyLength = AccountId == null ? MaxBodyBeforeLogin : Kind == LineKind.Battle ? MaxBattleBody : MaxHallBody;
        CSTcpMsg? message;
        lock (Decoding)
        {
            message = _reader.Read();
        }

        // One time in a few hundred, what was encrypted with another key decrypts to something. It is never the handshake's own message.
        return message is { Head.MsgId: CSMsgID.REQ_APPLY_HALL_SERVER, Req.ApplyHallServer: null }
            ? throw new InvalidDataException("The handshake is damaged, or was encrypted with another key.")
            : message;
    }

    private int TakeArrived(Span<byte> buffer)
    {
        int count = (int)Math.Min(buffer.Length, _arrived.Length);
        _arrived.Slice(0, count).CopyTo(buffer);
        _arrived = _arrived.Slice(count);
        return count;
    }

    private async Task Write()
    {
        await foreach (byte[] frame in _outbox.Reader.ReadAllAsync())
        {
            if ((await _connection.Transport.Output.WriteAsync(frame)).IsCompleted)
            {
                return;
            }

            Interlocked.Add(ref _writtenBytes, frame.Length);
        }
    }
}
