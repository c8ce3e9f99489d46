using Google.Protobuf;

namespace Vexmoor.ServerTesting;

public static class Requests
{
    private static readonly Dictionary<Type, CSMsgID> IdByType = MessageRegistry.Ids
        .Where(id => MessageRegistry.TypeOf(id) == CSTcpMsgType.Request && MessageRegistry.FieldOf(id) != null)
        .ToDictionary(id => MessageRegistry.FieldOf(id)!.MessageType.ClrType);

    /// <summary>The message that carries this request.</summary>
    public static CSTcpMsg Of(IMessage body)
    {
        var message = new CSTcpMsg(IdByType[body.GetType()]);
        MessageRegistry.FieldOf(message.Head.MsgId)!.Accessor.SetValue(message.Req, body);
        return message;
    }

    /// <summary>The request, answer or notice inside a message; null when it has none.</summary>
    public static object? BodyOf(CSMsgID id, IMessage container) => MessageRegistry.FieldOf(id)?.Accessor.GetValue(container);
}
