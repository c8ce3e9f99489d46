using System.Collections.Concurrent;
using System.Net;
using Google.Protobuf;

namespace Vexmoor.ServerTesting;

/// <summary>A line without a socket: a request is answered before the call returns.</summary>
public sealed class DirectLine : Line
{
    private readonly TestServer _server;
    private readonly ConcurrentQueue<CSTcpMsg> _arrived = [];
    private readonly List<CSTcpMsg> _notices = [];
    private CSRspBody? _answer;

    internal DirectLine(TestServer server, LineKind kind)
        : base(kind, IPAddress.Loopback) => _server = server;

    /// <summary>Those not yet taken, in the order of their arrival. The stream of a match is left out.</summary>
    public List<CSTcpMsg> Notices
    {
        get
        {
            while (_arrived.TryDequeue(out CSTcpMsg? notice))
            {
                _notices.Add(notice);
            }

            return _notices;
        }
    }

    /// <summary>The whole answer, whatever its code.</summary>
    public CSRspBody Request(CSTcpMsg request)
    {
        _answer = null;
        _server.Call(game => game.Receive(this, Copy(request)));
        return _answer ?? throw new ScriptException($"{request.Head.MsgId} got no answer{(IsClosed ? ": the line is closed" : "")}.");
    }

    public CSRspBody Request(IMessage body) => Request(Requests.Of(body));

    public CSRspBody Request(CSMsgID withoutBody) => Request(new CSTcpMsg(withoutBody));

    /// <summary>The client's side ends the line.</summary>
    public void HangUp() => _server.Call(_ => Close());

    public override void Send(CSTcpMsg message)
    {
        if (IsClosed || message.Head.MsgId == CSMsgID.NTF_PVP_SEQ)
        {
            return;
        }

        if (message.MessageType == CSTcpMsgType.Response)
        {
            _answer = Copy(message).Rsp;
        }
        else
        {
            _arrived.Enqueue(Copy(message));
        }
    }

    public override void UseKey(byte[] key)
    {
    }

    public override void Close() => IsClosed = true;

    // Neither side may see what the other does to a message later.
    private static CSTcpMsg Copy(CSTcpMsg message)
    {
        var copy = new CSTcpMsg(message.Head.MsgId);
        copy.MessageBody.MergeFrom(message.MessageBody.ToByteArray());
        return copy;
    }
}
