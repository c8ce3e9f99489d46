/*
 * Sells gift packs from a stock kept for each player and drawn only when it is looked at. StockOf
 * compares the stored DrawnFor with LastRestock and draws again when they differ; login, purchase
 * and tick all go through it, so somebody who was offline during a restock gets the new packs at
 * the next login. LastRestock is computed from the clock and the tables alone, which gives all
 * players the same moments without a stored schedule. The tick only brings the news to those who
 * are online.
 */
using System.Globalization;

namespace Vexmoor.Server;

/// <summary>The gift packs. Every player has a stock of their own, and all stocks are drawn anew at the same moments.</summary>
internal sealed class GiftShop(World world, Tables tables, Calendar calendar, Random random)
{
    private const SHOPTYPE Shop = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT;

    /// <summary>
    /// At least one day, as LastRestock divides by it.
    /// </summary>
    private readonly long _interval = Math.Max(1, tables.Common.SpecialGiftRefreshInterval) * TimeSpan.SecondsPerDay;
    private readonly long _firstRestock = Calendar.SecondsOf(tables.Global.BaseWeekDate)
        + (long)TimeSpan.Parse(tables.Common.SpecialGiftRefreshTime, CultureInfo.InvariantCulture).TotalSeconds;
    private long _announcedRestock;

    /// <summary>
    /// Floor rounds down below zero too, where integer division would round towards zero. With an
    /// interval of 86400, a clock 100 seconds before the first restock gives -1, so the last
    /// restock lies one day before the first, not in the future.
    /// </summary>
    private long LastRestock => _firstRestock + (long)Math.Floor((double)(calendar.Seconds - _firstRestock) / _interval) * _interval;

    [Handles(CSMsgID.REQ_BUY_GOODS)]
    private CSRspBuyGoods Buy(Player player, CSReqBuyGoods request)
    {
        Refuse.Unless(request.Type == Shop && request.Count > 0);
        Stock stock = StockOf(player);
        CSDTGoods offer = Refuse.IfMissing(stock.Packs.Find(pack => pack.Id == request.GiftId && pack.Count >= request.Count));
        GoodsDetail row = Refuse.IfMissing(tables.Get<GoodsInfo>().Datas.FirstOrDefault(pack => pack.Id == offer.Id));
        // Taken off before the payment. If Pay or Grant throws, the handler's transaction fails
        // and the old count stays.
        offer.Count -= request.Count;
        Tell(player, stock);

        // The cost's count is only the price that is shown struck out. A pack without another is free, where Pay would charge the count.
        IEnumerable<Consume> price =
            row.Consumes.Take(1).Select(cost => new Consume { Id = cost.Id, Count = (uint)cost.Para.FirstOrDefault() });
        return new()
        {
            Consumes = { player.Pay(row, price, request.Count, CandyRule.DonutsInFull) },
            Awards = { player.Grant(row.Awards, request.Count) },
        };
    }

    [Hears]
    private void TellAtLogin(Player player, LoggedIn login) => Tell(player, StockOf(player));

    [Hears]
    private void RestockWhenDue(Tick tick)
    {
        long due = LastRestock;
        if (due == _announcedRestock)
        {
            return;
        }

        // Set only after the commit, so a tick that fails tries again. It starts at 0 with the
        // server, and the DrawnFor filter below then passes over players who already have this
        // stock.
        world.AfterCommit(() => _announcedRestock = due);
        foreach (Player player in world.Online.Where(player => player.Get<Stock>().DrawnFor != due))
        {
            Tell(player, StockOf(player));
        }
    }

    private static void Tell(Player player, Stock stock) => player.Notify(new CSNtfRefreshGoods
    {
        Goods =
            { new CSDTGoodsInfo { Type = Shop, RefreshTime = stock.DrawnFor, GoodsInfo = { stock.Packs.Select(pack => pack.Clone()) } } },
    });

    private Stock StockOf(Player player)
    {
        Stock stock = player.Get<Stock>();
        if (stock.DrawnFor != LastRestock)
        {
            stock.DrawnFor = LastRestock;
            stock.Packs.Clear();
            stock.Packs.AddRange(tables.Get<GoodsRandInfo>().Datas.Where(shelf => shelf.Type == Shop && !shelf.Forbid).SelectMany(Draw));
        }

        return stock;
    }

    /// <summary>
    /// Draws without putting back, so no row of a shelf comes twice: a DropCount of 5 with 3
    /// weighted packs yields 3. Rows without weight are left out first, as PickByWeight needs a sum
    /// above 0 even for the last ones.
    /// </summary>
    private IEnumerable<CSDTGoods> Draw(GoodsRandData shelf)
    {
        List<RandLib> left = [.. shelf.RandLibs.Where(pack => pack.Weight > 0)];
        for (int i = 0; i < shelf.DropCount && left.Count > 0; i++)
        {
            RandLib drawn = random.PickByWeight(left, pack => pack.Weight);
            left.Remove(drawn);
            yield return new CSDTGoods { Id = drawn.Id, Count = drawn.Count, Uid = shelf.Uid };
        }
    }

    [Stored("gift-stock")]
    private sealed class Stock
    {
        /// <summary>The moment of the restock, in seconds since 1970.</summary>
        public long DrawnFor { get; set; }

        public List<CSDTGoods> Packs { get; } = [];
    }
}
