/*
 * Sells tickets for the wheels and turns them for prizes. Both requests find their wheel through
 * Wheel, which refuses one that is closed or of another type. A turn pays first, then draws each
 * prize from the common pool, or from the guarantee pool after enough misses, and stores the
 * counters in Turns. Since all this happens in one transaction, a refusal at any point also undoes
 * the payment and the prizes before it.
 */
namespace Vexmoor.Server;

/// <summary>The wheels of the shop: which are open, buying their tickets, and turning them.</summary>
internal sealed class WheelHandlers(Tables tables, Calendar calendar, Random random)
{
    private const int MostPurchasesAtOnce = 99;

    private IEnumerable<EggData> OpenWheels => tables.Get<EggInfo>().Datas
        .Where(wheel => Calendar.SecondsOf(wheel.BeginTime) <= calendar.Seconds && calendar.Seconds <= Calendar.SecondsOf(wheel.EndTime));

    // Also those that open later: the game looks at their times itself, and asks too seldom to notice a new season.
    [Handles(CSMsgID.REQ_GET_EGGS)]
    private CSRspGetEggs List(Player player) => new()
    {
        Eggs = { tables.Get<EggInfo>().Datas.Where(wheel => calendar.Seconds <= Calendar.SecondsOf(wheel.EndTime)).Select(wheel => wheel.Id) },
    };

    /// <summary>
    /// The price is counted in bundles, the awards in tickets. With an option of 10, a request for
    /// 30 pays 3 times and grants with a count of 30, while 25 is refused.
    /// </summary>
    [Handles(CSMsgID.REQ_BUY_EGG)]
    private CSRspBuyEgg BuyTickets(Player player, CSReqBuyEgg request)
    {
        EggData wheel = Wheel(request.EggId);
        // Checked before the cast, so the index below is always within the list.
        Refuse.Unless(request.Index < wheel.BuyHeadPicConsume.Count);
        EggConsume option = wheel.BuyHeadPicConsume[(int)request.Index];
        // The option's count is tested first, because the remainder and the division below fail on
        // zero.
        Refuse.Unless(option is { Count: > 0, Consumes.Count: > 0 } && request.Count % option.Count == 0);
        uint times = request.Count / option.Count;
        Refuse.Unless(times is > 0 and <= MostPurchasesAtOnce);
        var price = new Consume { Id = option.Consumes[0].Id, Count = option.Consumes[0].Count };
        return new()
        {
            Consumes = { player.Pay(wheel, [price], times, CandyRule.DonutsInFull) },
            Awards = { player.Grant(wheel.BuyHeadPicAwards.Concat(wheel.BuyHeadPicGiveAwards), request.Count) },
        };
    }

    [Handles(CSMsgID.REQ_EGG_LOTTERY)]
    private CSRspEggLottery Turn(Player player, CSReqEggLottery request)
    {
        EggData wheel = Wheel(request.EggId);
        // Only the sizes in which tickets are sold can be turned at once.
        Refuse.Unless(request.Count > 0 && wheel.BuyHeadPicConsume.Any(option => option.Count == request.Count));
        Turns turns = player.Get<Turns>();
        uint requests = turns.Requests.GetValueOrDefault(wheel.Id);
        Refuse.If(wheel.MaxCount > 0 && requests > wheel.MaxCount);

        var result = new CSRspEggLottery { Consumes = { player.Pay(wheel, wheel.EggLotteryConsumes, request.Count) } };
        uint misses = turns.Misses.GetValueOrDefault(wheel.Id);
        for (int i = 0; i < request.Count; i++)
        {
            // The misses are carried from turn to turn, so the guarantee can fall due within one
            // request. With a GuaranteeCount of 10 and 8 misses stored, two more misses make the
            // third turn a sure one.
            Award prize = Draw(wheel, isSure: wheel.GuaranteeCount > 0 && misses >= wheel.GuaranteeCount);
            // An item that is not in the tables has no quality; the comparison is then false and
            // the turn counts as a miss. A sure prize resets the count only if its quality is high
            // enough.
            misses = tables.Item(prize.Id)?.Quality >= tables.Common.EggMinimumQuality ? 0 : misses + 1;
            result.Awards.Add(player.Grant([prize]));
        }

        turns.Requests[wheel.Id] = requests + 1;
        turns.Misses[wheel.Id] = result.LowQualityCount = misses;
        player.Raise(new WheelTurned(request.Count));
        return result;
    }

    /// <summary>
    /// Sends the counters of all wheels the player has turned, closed ones included.
    /// </summary>
    [Hears]
    private static void Fill(Player player, LoggingIn login)
    {
        login.Answer.Extra.EggCount.Add(player.Get<Turns>().Requests);
        login.Answer.Extra.EggLowQualityCounts.Add(player.Get<Turns>().Misses);
    }

    private EggData Wheel(uint id) =>
        Refuse.IfMissing(OpenWheels.FirstOrDefault(wheel => wheel.Id == id && wheel.Type == EGGTYPE.EGG_COMMON));

    /// <summary>
    /// A sure turn falls back to the common pool when the guarantee pool has no rows. If that is
    /// empty too, the request is refused.
    /// </summary>
    private Award Draw(EggData wheel, bool isSure)
    {
        List<EggAward> pool =
            isSure && Pool(wheel, EGGPOOLTYPE.POOL_MIN_GUARANTEE) is [_, ..] sure ? sure : Pool(wheel, EGGPOOLTYPE.POOL_COMMON);
        Refuse.If(pool is []);
        return random.PickByWeight(pool, prize => prize.Weight).AwardItem;
    }

    /// <summary>
    /// Rows without weight are dropped, so a pool that is not empty has the positive sum that
    /// PickByWeight needs.
    /// </summary>
    private List<EggAward> Pool(EggData wheel, EGGPOOLTYPE type) =>
        [.. tables.Get<EggAwardInfo>().Datas.Where(prize => prize.EggId == wheel.Id && prize.PoolType == type && prize.Weight > 0)];

    [Stored("wheel-turns")]
    private sealed class Turns
    {
        /// <summary>By wheel. Ten turns at once are one request.</summary>
        public Dictionary<uint, uint> Requests { get; } = [];

        /// <summary>By wheel: the turns since the last grand prize.</summary>
        public Dictionary<uint, uint> Misses { get; } = [];
    }
}
