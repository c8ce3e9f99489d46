/*
 * Measures copying, encoding, decoding, packing and unpacking for a big login answer and a long
 * command sequence. Rows does the work for one message, and Run prints both sets as one table. The
 * messages are made by fixed formulas, so their content is the same on each run.
 */
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>What the two largest everyday messages cost, beside the heap bytes of a copy of the message itself.</summary>
public sealed class ProtocolBench : IBench
{
    public string Name => "protocol";

    public string Summary => "packing and reading the two largest everyday messages";

    public void Run() => Table.Print(
    [
        ["message", "step", "bytes", "microseconds", "heap bytes"],
        .. Rows("login, 500 items", RichLogin()),
        .. Rows("1,000 commands", LongSequence()),
    ]);

    private static IEnumerable<string[]> Rows(string title, CSTcpMsg message)
    {
        using var cryptor = new CsMsgCryptor { CryptKey = new byte[CsMsgCryptor.KeyLength] };
        IMessage body = message.MessageBody!;
        MessageParser parser = body.Descriptor.Parser;
        byte[] encoded = body.ToByteArray();
        byte[] frame = new byte[CSTcpMsg.SendBufferSize];
        // Packs once before measuring, because the rows below need the length, and Unpack needs a
        // filled frame.
        int length = message.Pack(frame, cryptor);

        string[] Row(string step, int bytes, Action work)
        {
            // Measures at once, so the rows run in the order in which they are listed.
            Cost cost = Measure.Run(work);
            return [title, step, $"{bytes}", $"{cost.Microseconds:F1}", $"{cost.Bytes:F0}"];
        }

        // The first byte of a frame tells the length of its head. With 12 there, the head is bytes
        // 1 to 12 and the body runs from 13 to the end.
        void Unpack()
        {
            var received = new CSTcpMsg();
            received.UnpackHead(frame.AsSpan(1, frame[0]));
            received.UnpackBody(frame.AsSpan((1 + frame[0])..length), cryptor);
        }

        // Copying is the yardstick for the heap bytes of the rest. Encoding reuses the array of
        // the right size, since WriteTo wants a span that fits exactly. All rows are measured
        // before the cryptor is disposed.
        return
        [
            Row("copy", encoded.Length, () => _ = body is CSRspBody answer ? answer.Clone() : (IMessage)message.Ntf.Clone()),
            Row("encode", encoded.Length, () => body.WriteTo(encoded.AsSpan())),
            Row("decode", encoded.Length, () => parser.ParseFrom(encoded.AsSpan())),
            Row("pack frame", length, () => message.Pack(frame, cryptor)),
            Row("unpack frame", length, Unpack),
        ];
    }

    private static CSTcpMsg RichLogin()
    {
        var login = new CSRspLogin { Id = "V1000042", UsrName = "Marsh Warden", ServerTime = 1_800_000_000 };
        for (uint i = 0; i < 500; i++)
        {
            // Ids are spread out and counts vary: item 10 gets Id 10070, Count 2 and InstanceId
            // 900001310.
            login.Items.Add(new CSDTItem { Id = 10_000 + i * 7, Count = 1 + i % 9, InstanceId = 900_000_000 + i * 131, Para = { i } });
        }

        return new CSTcpMsg(CSMsgID.RSP_LOGIN) { Rsp = { Seq = 1, Login = login } };
    }

    private static CSTcpMsg LongSequence()
    {
        var player = new PlayerSeq { Index = 1 };
        for (uint i = 0; i < 1000; i++)
        {
            // Goes round 40 ids and nine move types: for i = 41 the Id is 102100, the MoveType 6,
            // and the move goes from column 1 to 6, 1.
            var move = new SeqMoveChessman { Id = 101_100 + i % 40 * 1000, MoveType = 1 + i % 9, SrcX = i % 8, DstX = i % 7, DstY = i % 4 };
            player.SeqData.Add(new SeqData { Seq = i + 1, Type = SEQTYPE.SEQTYPE_MOVE_CHESSMAN, PlayerID = 1, MoveChessman = move });
        }

        var sequence = new CSNtfPvpSeq { Seq = 1, PvpSeq = new CSDTPvpSeq { Ts = 500, PlayerSeq = { player } } };
        return new CSTcpMsg(CSMsgID.NTF_PVP_SEQ) { Ntf = { PvpSeq = sequence } };
    }
}
