/*
 * Plays the server on a free loopback port, and does nothing until the test calls it. Read takes
 * in a waiting connection, which replaces the older one, and then gives out its requests one at a
 * time; Send and Answer write to that same line. Reading and packing share one cryptor, so a
 * change of Key affects both directions at once, and a new connection starts again from FirstKey.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vexmoor.Client.Tests;

/// <summary>The far end of a connection, worked by the test: for what the real server never does.</summary>
internal sealed class ScriptedPeer : IDisposable
{
    public const string FirstKey = "0123456789abcdef";
    public const string SecondKey = "fedcba9876543210";

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly CsMsgCryptor _cryptor = new();
    private Socket? _line;
    private FrameReader? _reader;
    private long _received;

    public ScriptedPeer() => _listener.Start();

    public string Address => $"{_listener.LocalEndpoint}";

    public int Connections { get; private set; }

    public string Key
    {
        set => _cryptor.CryptKey = Encoding.ASCII.GetBytes(value);
    }

    public static CSTcpMsg AnswerTo(CSTcpMsg request, Action<CSRspBody>? fill = null)
    {
        var answer = new CSTcpMsg(MessageRegistry.ResponseTo(request.Head.MsgId)) { Rsp = { Seq = request.Req.Seq } };
        fill?.Invoke(answer.Rsp);
        return answer;
    }

    /// <summary>The next request of the newest connection, if one has come.</summary>
    public CSTcpMsg? Read()
    {
        if (_listener.Pending())
        {
            Hangup();
            Socket line = _line = _listener.AcceptSocket();
            line.NoDelay = true;
            _received = 0;
            _reader = new FrameReader(buffer =>
            {
                // Receive would block on an idle line, so Available is asked first and 0 tells the
                // reader that nothing has come.
                int count = line.Available > 0 ? line.Receive(buffer) : 0;
                // Counts raw bytes, those of unfinished frames too, because HasAll compares the
                // sum with what the client has written.
                _received += count;
                return count;
            }, _cryptor);
            _reader.FrameDropped += head => Assert.Fail($"{head.MsgId} came under the wrong key.");
            Key = FirstKey;
            Connections++;
        }

        return _reader?.Read();
    }

    /// <summary>Whether all that was written on this connection, the newest, has been read.</summary>
    public bool HasAll(SocketTraffic connection) =>
        (_line?.RemoteEndPoint as IPEndPoint)?.Port == connection.LocalPort && _received == connection.Written;

    public byte[] Pack(CSTcpMsg msg)
    {
        byte[] frame = new byte[1 << 16];
        return frame[..msg.Pack(frame, _cryptor)];
    }

    public void Send(CSTcpMsg msg) => Send(Pack(msg));

    /// <summary>
    /// Needs a connection that Read has already accepted; before that, and after Hangup, there is
    /// no line.
    /// </summary>
    public void Send(byte[] bytes) => _line!.Send(bytes);

    public void Answer(CSTcpMsg request, Action<CSRspBody>? fill = null) => Send(AnswerTo(request, fill));

    public void Hangup()
    {
        _line?.Dispose();
        _line = null;
        _reader = null;
    }

    public void Dispose()
    {
        Hangup();
        _listener.Dispose();
        _cryptor.Dispose();
    }
}
