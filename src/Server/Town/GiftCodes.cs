/*
 * Finds the code in the table, checks its channel and end, and then records it twice: in the
 * player's own set and in a count shared by the whole world. The awards are granted only after
 * every check has passed.
 */
namespace Vexmoor.Server;

/// <summary>The codes of giftcodeinfo.yaml. Each pays an account once; letter case and surrounding spaces do not count.</summary>
internal sealed class GiftCodes(World world, Tables tables, Calendar calendar)
{
    [Handles(CSMsgID.REQ_GET_CODE_AWARD)]
    private CSRspGetCodeAward Redeem(Player player, CSReqGetCodeAward request)
    {
        GiftCodeData gift = Refuse.IfMissing(
            tables.Get<GiftCodeInfo>().Datas.FirstOrDefault(row =>
                row.Code.Equals(request.Code.Trim(), StringComparison.OrdinalIgnoreCase)),
            RESULT.CDKEY_NOT_EXIST);
        // The stored key is built from the table's spelling, so differently typed forms share one
        // entry.
        string code = gift.Code.ToUpperInvariant();
        Refuse.If(gift.Channel != "" && gift.Channel != player.Session?.Login.ChannelId, RESULT.CDKEY_CHANNEL_MISMATCH);
        Refuse.If(gift.EndTime != "" && calendar.Seconds > Calendar.SecondsOf(gift.EndTime), RESULT.CDKEY_OUT_OF_DATE);
        Refuse.Unless(player.Get<Redeemed>().Codes.Add(code), RESULT.CDKEY_GIFT_ALREADY_GET);

        Dictionary<string, uint> uses = world.Get<Uses>().ByCode;
        uses[code] = uses.GetValueOrDefault(code) + 1;
        // The use is already counted here: with MaxUses 100, the 100th passes and the 101st is
        // refused. That refusal undoes the transaction, including both records.
        Refuse.If(gift.MaxUses != 0 && uses[code] > gift.MaxUses, RESULT.CDKEY_IS_USED);
        return new() { Awards = { player.Grant(gift.Awards) } };
    }

    [Stored("gift-codes")]
    private sealed class Redeemed
    {
        public HashSet<string> Codes { get; set; } = [];
    }

    [Stored("gift-code-uses")]
    private sealed class Uses
    {
        public Dictionary<string, uint> ByCode { get; set; } = [];
    }
}
