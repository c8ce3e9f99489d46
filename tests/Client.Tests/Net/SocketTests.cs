/*
 * Runs the TCP and UDP sockets against a real loopback peer, without the network layer above them.
 * The TCP test follows one heartbeat there and back and then closes under a pending read; the UDP
 * test checks that datagrams are neither joined nor split. UpdateUntil drives a socket by hand,
 * since no loop task does it here.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vexmoor.Client.Tests;

public sealed class SocketTests : PeerTest
{
    [Fact]
    public void AStreamIsWrittenAndReadInTheBackground()
    {
        var socket = new TcpSocket();
        var frames = new CSTcpMsgProcessor(socket) { Cryptor = { CryptKey = Encoding.ASCII.GetBytes(ScriptedPeer.FirstKey) } };
        socket.Connect(Peer.Address);
        UpdateUntil(socket, () => socket.State == SocketState.Connected);

        bool isWritten = false;
        frames.Write(new CSTcpMsg(CSMsgID.REQ_HEART), isWhole => isWritten = isWhole);
        UpdateUntil(socket, () => isWritten);
        byte[] sent = Peer.Pack(ScriptedPeer.AnswerTo(Expect(CSMsgID.REQ_HEART), answer => answer.Heart = new() { Time = 7 }));
        Peer.Send(sent);

        byte[] received = new byte[sent.Length];
        FramesUntil(() => socket.Read(received));
        var message = new CSTcpMsg();
        // A frame that lacks its last byte must be refused, and the same bytes in full accepted.
        Assert.False(message.Unpack(received.AsSpan(..^1), frames.Cryptor));
        Assert.True(message.Unpack(received, frames.Cryptor));
        Assert.Equal(7ul, message.Rsp.Heart.Time);

        int? count = null;
        socket.AsyncRead(received, read => count = read);
        // Closing must end the pending read with a count of 0 and not leave its callback waiting.
        socket.Close(0);
        UpdateUntil(socket, () => count == 0);
    }

    [Fact]
    public void DatagramsStayApart()
    {
        using var peer = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var socket = new UdpSocket();
        socket.Connect($"{peer.Client.LocalEndPoint}");
        // This first datagram also tells the peer the address to which it can send.
        Assert.True(socket.Write([1, 2]));
        IPEndPoint? sender = null;
        Assert.Equal([1, 2], peer.Receive(ref sender));

        byte[] buffer = new byte[4];
        Assert.Equal(0, socket.TryReadDgram(buffer));
        peer.Send([3], sender);
        peer.Send([4, 5, 6, 7, 8], sender);
        // One byte comes back though five more are waiting: the two datagrams are not merged.
        Assert.Equal((1, 3), (socket.ReadDgram(buffer), buffer[0]));

        int? count = null;
        socket.AsyncRead(buffer, read => count = read);
        UpdateUntil(socket, () => count != null);
        // The second datagram has 5 bytes and the buffer 4. That counts as nothing read, and the
        // socket stays connected.
        Assert.Equal((0, SocketState.Connected), (count, socket.State));
        socket.Close(0);
    }

    private static void UpdateUntil(BaseSocket socket, Func<bool> condition) => FramesUntil(() =>
    {
        socket.Update();
        return condition();
    });
}
