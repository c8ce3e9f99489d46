/*
 * Wraps one datagram socket behind the calls that BaseSocket asks for. Connect fixes the peer, and
 * Write and ReadDgram then work only in the Connected state. Their socket errors go to Fail and
 * come back as false or 0. The other reads are built on a datagram read, so none of them joins two
 * datagrams.
 */
using System.Net.Sockets;

namespace Vexmoor.Client;

/// <summary>Datagrams to and from one IPv4 peer. Each write sends one, and each read takes one.</summary>
public sealed class UdpSocket : BaseSocket
{
    private const int LongestDatagram = ushort.MaxValue;

    public override void Connect(UrlPort address)
    {
        // An invalid address is turned away before Close, so a socket already in use stays as it
        // was.
        if (!address.IsValid)
        {
            return;
        }

        Close(0);
        try
        {
            Socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            // For UDP this only sets the peer and sends it nothing, so Connected does not show
            // that anyone listens.
            Socket.Connect(address.Url, address.Port);
            ChangeState(SocketState.Connected, 0);
        }
        catch (Exception error) when (error is SocketException or ArgumentException or NotSupportedException)
        {
            Fail(error);
        }
    }

    public override bool Write(ReadOnlySpan<byte> bytes)
    {
        try
        {
            return State == SocketState.Connected && Socket!.Send(bytes) == bytes.Length;
        }
        catch (SocketException error)
        {
            Fail(error);
            return false;
        }
    }

    public override int ReadDgram(Span<byte> buffer)
    {
        try
        {
            return State == SocketState.Connected ? Socket!.Receive(buffer) : 0;
        }
        catch (SocketException error)
        {
            Fail(error);
            return 0;
        }
    }

    public override bool Read(Span<byte> buffer) => ReadDgram(buffer) > 0;

    public override int TryRead(Span<byte> buffer) => TryReadDgram(buffer);

    public override void AsyncReadDgram(ReadDgramCallback callback)
    {
        byte[] buffer = new byte[LongestDatagram];
        // The slice copies the received bytes into an array of their own length. An empty datagram
        // gives null, since its count is 0.
        Begin(socket => socket.ReceiveAsync(buffer.AsMemory()), count => callback(count > 0 ? buffer[..count] : null));
    }

    /// <summary>A datagram that does not fit is dropped, and counts as 0 bytes.</summary>
    public override void AsyncRead(Memory<byte> buffer, OperationCallback callback) =>
        AsyncReadDgram(datagram => callback(datagram != null && datagram.AsMemory().TryCopyTo(buffer) ? datagram.Length : 0));
}
