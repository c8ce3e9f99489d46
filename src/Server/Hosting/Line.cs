using System.Net;

namespace Vexmoor.Server;

/// <summary>In the order of their ports.</summary>
public enum LineKind
{
    Content,
    Battle,
    Chat,
    Hall,
}

/// <summary>One client's connection. Only the loop calls it.</summary>
/// <param name="localAddress">The server's own address that the line came in on.</param>
public abstract class Line(LineKind kind, IPAddress localAddress) : IRelayLink
{
    public LineKind Kind => kind;

    public IPAddress LocalAddress => localAddress;

    /// <summary>Null until the line has logged in, and again once it is thrown out.</summary>
    public string? AccountId { get; internal set; }

    /// <summary>Nothing more is sent or taken.</summary>
    public bool IsClosed { get; protected internal set; }

    public abstract void Send(CSTcpMsg message);

    public abstract void UseKey(byte[] key);

    /// <summary>Ends the line after what was sent. Its carrier reports that to <see cref="GameServer.Disconnected"/> later.</summary>
    public abstract void Close();

    public void Kick(REASON reason)
    {
        Send(Notices.Of(new CSNtfKickOff { Reason = reason }));
        Close();
    }
}
