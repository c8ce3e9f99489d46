using Google.Protobuf.Reflection;

namespace Vexmoor.Protocol;

/// <summary>What is known of a message id: its container, its field there, and the id that answers it.</summary>
public static class MessageRegistry
{
    private const int IdsPerContainer = 1000;

    /// <summary>Every id that a frame can carry, without the markers of the three ranges.</summary>
    public static IEnumerable<CSMsgID> Ids => Enum.GetValues<CSMsgID>().Where(id => (int)id % IdsPerContainer != 0);

    /// <summary>Every message of the three schemas. The first use builds their descriptors, which takes a moment.</summary>
    public static IEnumerable<MessageDescriptor> Messages =>
        new[] { CommonReflection.Descriptor, CsprotocolReflection.Descriptor, ResReflection.Descriptor }.SelectMany(f => f.MessageTypes);

    public static CSTcpMsgType TypeOf(CSMsgID id) => (int)id switch
    {
        < 0 => CSTcpMsgType.Invalid,
        < IdsPerContainer => CSTcpMsgType.Request,
        < 2 * IdsPerContainer => CSTcpMsgType.Response,
        < 3 * IdsPerContainer => CSTcpMsgType.Notify,
        _ => CSTcpMsgType.Invalid,
    };

    public static CSMsgID ResponseTo(CSMsgID request) => TypeOf(request) == CSTcpMsgType.Request
        ? request + IdsPerContainer
        : throw new ArgumentOutOfRangeException(nameof(request), request, "Only a request has a response.");

    public static MessageDescriptor? ContainerOf(CSMsgID id) => new CSTcpMsg(id).MessageBody?.Descriptor;

    /// <summary>The container's field for the id's message; null for an id that travels without one.</summary>
    public static FieldDescriptor? FieldOf(CSMsgID id) => ContainerOf(id)?.FindFieldByNumber(BodyFields.NumberOf(id));
}
