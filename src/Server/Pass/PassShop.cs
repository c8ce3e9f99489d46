/*
 * Sells pass goods within a limit per row and renews those limits. A purchase checks level and
 * limit, counts itself in the pass's Bought, then pays and grants. When a day or week begins,
 * Restock drops the counts of the goods with that refresh type, so their limit starts from zero
 * again.
 */
namespace Vexmoor.Server;

/// <summary>The pass shop. Its answer names neither price nor goods: the client books the row once, so exactly that is done here.</summary>
internal sealed class PassShop(Tables tables)
{
    private IList<PassportShopData> Rows => tables.Get<PassportShopInfo>().Datas;

    [Handles(CSMsgID.REQ_EXCHANGE_PASSPORT_GOODS)]
    private CSRspExchangePassportGoods Buy(Player player, CSReqExchangePassportGoods request)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        PassportShopData goods = Refuse.IfMissing(Rows.FirstOrDefault(row => row.Id == request.Id));
        uint total = pass.Bought.GetValueOrDefault(goods.Id) + 1;
        // The total includes this purchase: with a BuyLimit of 2 and one bought, 2 passes and the
        // next, 3, is refused. A limit of 0 means none.
        Refuse.Unless(request.Count == 1 && pass.Level >= goods.PassportLevel && (goods.BuyLimit == 0 || total <= goods.BuyLimit));
        pass.Bought[goods.Id] = total;
        player.Raise(new OfferTaken(goods));
        player.Pay(goods.Consumes[0].Id, goods.Consumes[0].Count);
        player.Grant(goods.Awards);
        return new() { BuyData = { new CSDTExchangePassportGoodsData { Id = goods.Id, Count = total } } };
    }

    [Hears]
    private void RestockDay(Player player, DayBegan day) => Restock(player, REFRESHTYPE.REFRESHTYPE_DAY);

    [Hears]
    private void RestockWeek(Player player, WeekBegan week) => Restock(player, REFRESHTYPE.REFRESHTYPE_WEEK);

    private void Restock(Player player, REFRESHTYPE type)
    {
        foreach (PassportShopData goods in Rows.Where(row => row.RefreshType == type))
        {
            player.Get<SeasonPass>().Bought.Remove(goods.Id);
        }
    }
}
