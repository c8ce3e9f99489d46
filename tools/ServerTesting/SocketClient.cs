using System.Buffers;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Channels;
using Google.Protobuf;

namespace Vexmoor.ServerTesting;

/// <summary>
/// One line over TCP, for what only real sockets can show. A request that the line's end cuts off throws an <see cref="IOException"/>.
/// </summary>
public sealed class SocketClient : IDisposable
{
    private readonly Socket _socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    private readonly CsMsgCryptor _inCryptor = new();
    private readonly CsMsgCryptor _outCryptor = new();
    private readonly ConcurrentDictionary<ulong, TaskCompletionSource<CSRspBody>> _awaited = [];
    private readonly Channel<CSTcpMsg> _notices = Channel.CreateUnbounded<CSTcpMsg>();
    private Memory<byte> _arrived;
    private ulong _lastSeq;

    public SocketClient(string address, string firstKey)
    {
        _inCryptor.CryptKey = _outCryptor.CryptKey = Encoding.ASCII.GetBytes(firstKey);
        _socket.Connect(IPEndPoint.Parse(address));
        Closed = Task.Run(Read);
    }

    /// <summary>Completes when the line has ended.</summary>
    public Task Closed { get; }

    /// <summary>Takes the stream of a match, on the line's own task. It is not kept among the notices.</summary>
    public Action<CSNtfPvpSeq>? SequenceArrived { get; set; }

    /// <summary>Finds the hall as a game does, and exchanges the key.</summary>
    public static async Task<SocketClient> ToHall(Invitation invitation, HttpClient http)
    {
        string regions = await http.GetStringAsync($"{invitation.ContentUrl}/gatesvr/regions.txt");
        var line = new SocketClient((string)System.Text.Json.Nodes.JsonNode.Parse(regions)![0]!["serverurl"]!, invitation.Key);
        await line.Request(new CSReqApplyHallServer());
        return line;
    }

    public Task<CSRspBody> Request(IMessage body) => Request(Requests.Of(body));

    public async Task<CSRspBody> Request(CSTcpMsg request)
    {
        var answer = new TaskCompletionSource<CSRspBody>(TaskCreationOptions.RunContinuationsAsynchronously);
        _awaited[request.Req.Seq = Interlocked.Increment(ref _lastSeq)] = answer;
        SendBytes(Pack(request));
        await Task.WhenAny(answer.Task, Closed);
        return answer.Task.IsCompleted
            ? await answer.Task
            : throw new IOException($"The line ended before {request.Head.MsgId} was answered.");
    }

    /// <summary>The next notice of this id; those before it are dropped.</summary>
    public async Task<CSNtfBody> Hear(CSMsgID id) =>
        (await _notices.Reader.ReadAllAsync().FirstAsync(notice => notice.Head.MsgId == id)).Ntf;

    public byte[] Pack(CSTcpMsg request)
    {
        byte[] buffer = ArrayPool<byte>.Shared.Rent(request.Req.CalculateSize() + 300);
        lock (_outCryptor)
        {
            byte[] frame = buffer[..request.Pack(buffer, _outCryptor)];
            ArrayPool<byte>.Shared.Return(buffer);
            return frame;
        }
    }

    /// <summary>Whatever they are. A line that has ended takes them silently.</summary>
    public void SendBytes(ReadOnlySpan<byte> bytes) => _socket.Send(bytes, SocketFlags.None, out _);

    public void Dispose() => _socket.Dispose();

    private async Task Read()
    {
        var reader = new FrameReader(TakeArrived, _inCryptor);
        byte[] buffer = new byte[16 << 10];
        try
        {
            while (await _socket.ReceiveAsync(buffer) is > 0 and int count)
            {
                _arrived = buffer.AsMemory(0, count);
                while (reader.Read() is { } message)
                {
                    Deliver(message);
                }
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // A cut line has ended like any other.
        }
        finally
        {
            _notices.Writer.Complete(new IOException("The line has ended."));
        }
    }

    private int TakeArrived(Span<byte> buffer)
    {
        int count = Math.Min(buffer.Length, _arrived.Length);
        _arrived.Span[..count].CopyTo(buffer);
        _arrived = _arrived[count..];
        return count;
    }

    private void Deliver(CSTcpMsg message)
    {
        if (message.Head.MsgId == CSMsgID.NTF_PVP_SEQ)
        {
            SequenceArrived?.Invoke(message.Ntf.PvpSeq);
        }
        else if (message.MessageType == CSTcpMsgType.Notify)
        {
            _notices.Writer.TryWrite(message);
        }
        else if (_awaited.TryRemove(message.Rsp.Seq, out TaskCompletionSource<CSRspBody>? answer))
        {
            if ((message.Rsp.ApplyHallServer?.Key ?? message.Rsp.PvpLogin?.TcpKey) is { } key)
            {
                _inCryptor.CryptKey = _outCryptor.CryptKey = key.ToByteArray();
            }

            answer.SetResult(message.Rsp);
        }
    }
}
