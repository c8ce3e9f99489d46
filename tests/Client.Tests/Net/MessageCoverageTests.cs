/*
 * Compares the ids in MessageRegistry with the methods marked to take them: requests against
 * HandlesAttribute and a hand-kept list for the relay, notices against the CsTcpMsgCallback marks
 * found by reflection. What is left over must equal the list of unsent ids, so a new id that
 * nothing takes fails here.
 */
using System.Reflection;
using static Vexmoor.Protocol.CSMsgID;

namespace Vexmoor.Client.Tests;

/// <summary>Every id of the protocol is taken by the side that it goes to, or is listed here as never sent.</summary>
public sealed class MessageCoverageTests
{
    [Fact]
    public void EveryRequestHasAHandlerInTheServer()
    {
        CSMsgID[] servedByTheRelay =
        [
            REQ_PVP_LOGIN, REQ_LOADING_PROGRESS, REQ_PVP_PLAYER_READY, REQ_PVP_CLIENT_READY, REQ_REP_PVP_ACTION, REQ_PVP_SEQS,
            REQ_ROUND_REPORT, REQ_PLAYER_FINISH, REQ_PVP_END, REQ_PVP_CHAT,
        ];
        CSMsgID[] neverSent =
        [
            REQ_USERNAME_RANDOM, REQ_DRESS_CHESS_PLAYER, REQ_DRESS_SCENE, REQ_PLAYER_QUIT, REQ_SET_CHESS_PLAYER, REQ_UNSET_CHESS_PLAYER,
            REQ_GET_ACTIVITY_DATA, REQ_QUERY_DIAMOND_BALANCE, REQ_USE_ITEM, REQ_RAND_TARGET_ITEM,
        ];
        IEnumerable<CSMsgID> handled = Features.With<HandlesAttribute>().Select(handler => handler.Attribute.Id);

        // The check works both ways and in order: an id that gains a handler has to leave
        // neverSent, and the entries must stand in the order in which MessageRegistry.Ids yields
        // them.
        Assert.Equal(neverSent, IdsOf(CSTcpMsgType.Request).Except(handled).Except(servedByTheRelay));
    }

    [Fact]
    public void EveryNoticeHasAListenerInTheClient()
    {
        CSMsgID[] neverSent = [NTF_PLAYER_WAIT, NTF_PASS_MONTH, NTF_HEAD_PIC, NTF_SWITCH_SYS_SET, NTF_SWITCH_PLAYER_SET];
        // Static methods are not searched, so a mark on one would not count as a listener.
        IEnumerable<CSMsgID> heard = typeof(TcpNetwork).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            .SelectMany(method => method.GetCustomAttributes<CsTcpMsgCallback>())
            .Select(mark => mark.MsgId);

        Assert.Equal(neverSent, IdsOf(CSTcpMsgType.Notify).Except(heard));
    }

    private static IEnumerable<CSMsgID> IdsOf(CSTcpMsgType type) => MessageRegistry.Ids.Where(id => MessageRegistry.TypeOf(id) == type);
}
