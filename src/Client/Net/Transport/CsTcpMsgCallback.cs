namespace Vexmoor.Client;

/// <summary>
/// Marks a method <c>void Handle(CSTcpMsg msg)</c>. It gets every message of that id from the connections on which its object is
/// registered with <see cref="TcpNetwork.RegisterMsgCallback"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CsTcpMsgCallback(CSMsgID msgId) : Attribute
{
    public CSMsgID MsgId { get; } = msgId;
}
