using System.Collections;
using Google.Protobuf;

namespace Vexmoor.Client;

/// <summary>
/// An answer that comes after its time-out is applied by nobody, although the server has booked it. When it changed the bag, a new
/// login fetches the bag as it really is.
/// </summary>
internal static class LateAnswers
{
    public static void Recover(CSTcpMsg answer)
    {
        if (answer.Rsp.ErrCode == RESULT.SUCCESS && HallRequest.IsOnline && (ChangesBag(answer.Head.MsgId) || MovesItems(answer)))
        {
            Log.Warning($"{answer.Head.MsgId} came too late to be applied. Logging in again to refill the bag.");
            HallConnector.Instance.Disconnect();
            HallConnector.Instance.Login(isLogin_Reconnect: true);
        }
    }

    // These answers name no items.
    private static bool ChangesBag(CSMsgID id) => id is CSMsgID.RSP_SET_ITEM or CSMsgID.RSP_UNSET_ITEM or CSMsgID.RSP_RANDOM_ITEM
        or CSMsgID.RSP_HEADPIC_SET or CSMsgID.RSP_USE_CHESS_PLAYER or CSMsgID.RSP_REMOVE_EXPIRE_ITEM
        or CSMsgID.RSP_EXCHANGE_PASSPORT_GOODS;

    private static bool MovesItems(CSTcpMsg answer) =>
        MovesItems(MessageRegistry.FieldOf(answer.Head.MsgId)?.Accessor.GetValue(answer.Rsp));

    private static bool MovesItems(object? value) => value switch
    {
        Award or Consume => true,
        IMessage message => message.Descriptor.Fields.InDeclarationOrder().Any(field => MovesItems(field.Accessor.GetValue(message))),
        IList list => list.Cast<object>().Any(MovesItems),
        _ => false,
    };
}
