/*
 * Serves the exchanges that keep a connection going, and gives a hall line a random key of its own
 * in place of the one it began with.
 */
using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>What a connection exchanges beneath every feature.</summary>
internal sealed class LineHandlers(World world, Calendar calendar)
{
    [Handles(CSMsgID.REQ_HEART, BeforeLogin = true)]
    private CSRspHeart Beat(CSReqHeart request) => new() { Time = request.Time, NowServerTime = (ulong)calendar.Seconds };

    [Handles(CSMsgID.REQ_APPLY_HALL_SERVER, BeforeLogin = true)]
    private CSRspApplyHallServer Apply(Line line)
    {
        Refuse.Unless(line.Kind == LineKind.Hall);
        byte[] key = RandomNumberGenerator.GetBytes(CsMsgCryptor.KeyLength);
        // The answer carries the new key and must still go out under the old one, so the change
        // waits for the commit, behind the answer that Dispatcher queued first.
        world.AfterCommit(() => line.UseKey(key));
        return new() { Key = ByteString.CopyFrom(key), ServerId = 1 };
    }

    [Handles(CSMsgID.REQ_PROBE_NET_DELAY)]
    private static CSRspProbeNetDelay AcknowledgeProbe() => new();
}
