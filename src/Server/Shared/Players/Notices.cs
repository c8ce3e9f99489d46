/*
 * Wraps a bare notice in the message that carries it, finding the message id and the field to fill
 * by the notice's CLR type, in a map built once from the registry.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.Server;

public static class Notices
{
    /// <summary>
    /// Repeated fields are left out because their accessor cannot set a value. Where ids share a
    /// body type the first wins, since ToDictionary would throw on the duplicate.
    /// </summary>
    private static readonly Dictionary<Type, (CSMsgID Id, FieldDescriptor Field)> ByType = MessageRegistry.Ids
        .Where(id => MessageRegistry.TypeOf(id) == CSTcpMsgType.Notify)
        .Select(id => (Id: id, Field: MessageRegistry.FieldOf(id)!))
        .Where(notice => notice.Field is { IsRepeated: false })
        .DistinctBy(notice => notice.Field.MessageType)
        .ToDictionary(notice => notice.Field.MessageType.ClrType);

    /// <summary>The message that carries this notice. Mails are a list and have none: fill their container by hand.</summary>
    public static CSTcpMsg Of(IMessage notice)
    {
        if (!ByType.TryGetValue(notice.GetType(), out (CSMsgID Id, FieldDescriptor Field) place))
        {
            throw new ArgumentException($"{notice.GetType().Name} is no notice.", nameof(notice));
        }

        var message = new CSTcpMsg(place.Id);
        place.Field.Accessor.SetValue(message.Ntf, notice);
        return message;
    }
}
