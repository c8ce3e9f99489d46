/*
 * Collects the items that accounts get free of charge and compares them with the goods, charge
 * products, pass shop, egg prizes and paid pass awards. The local Check reads the set of gifts at
 * the time of its call. The free pass awards join the set just before the last call, so they count
 * against the paid pass awards alone; moving that line up would apply them to all offers.
 */
using Google.Protobuf;

namespace Vexmoor.ContentBuilder;

/// <summary>Nothing is sold that every account gets for nothing: at its start, in its first days or by its levels.</summary>
internal sealed class GiftChecks(TableSet tables)
{
    public void Run()
    {
        IList<PassportLevelAwardData> levels = tables.Get<PassportLevelAwardInfo>().Datas;
        HashSet<uint> gifts = [.. Gifts().Where(IsHadOnce)];
        Check(tables.Get<GoodsInfo>().Datas, pack => pack.Awards);
        Check(tables.Get<ChargeInfo>().Datas, product => product.Awards);
        Check(tables.Get<PassportShopInfo>().Datas, goods => goods.Awards);
        Check(tables.Get<EggAwardInfo>().Datas.Where(prize => prize.AwardItem != null), prize => [prize.AwardItem]);

        // Who buys the Golden Pass plays the free one too, in this season and the next.
        gifts.UnionWith(levels.SelectMany(level => level.Awards).Select(award => award.Id).Where(IsHadOnce));
        Check(levels, level => level.ChargeAwards);

        void Check<TRow>(IEnumerable<TRow> offers, Func<TRow, IEnumerable<Award>> goodsOf) where TRow : IMessage
        {
            foreach (TRow offer in offers)
            {
                // FirstOrDefault gives 0 when nothing sold is a gift, which is why 0 passes. An
                // offer with several gifts is reported for the first one.
                uint gift = goodsOf(offer).Select(sold => sold.Id).FirstOrDefault(gifts.Contains);
                tables.Require(gift == 0, offer,
                    $"Nobody should pay for {tables.Items.GetValueOrDefault(gift)?.Name}, which everybody gets for nothing: "
                    + "see common, newaccountinfo, activityinfo, accountlevelinfo and the Awards of passportlvlawardinfo.");
            }
        }
    }

    /// <summary>
    /// An item of which an account can have several may be both given and sold. An id without an
    /// item fails the pattern as well and is left out.
    /// </summary>
    private bool IsHadOnce(uint item) => tables.Items.GetValueOrDefault(item) is { CanMultiply: false };

    private IEnumerable<uint> Gifts()
    {
        NewAccountInfo start = tables.Get<NewAccountInfo>();
        IEnumerable<Award> later = tables.Get<ActivityInfo>().Datas.SelectMany(task => task.Awards)
            .Concat(tables.Get<AccountLevelInfo>().Datas.SelectMany(level => level.Awards));
        // An entry that is no number becomes 0, which IsHadOnce then drops unless the tables have
        // an item 0.
        return tables.Get<CommonInfo>().DefaultHeadPics.Split(',').Select(id => uint.TryParse(id, out uint portrait) ? portrait : 0)
            .Concat(start.Worn)
            .Concat(start.Goods.Concat(start.WelcomeGifts).Concat(later).Select(gift => gift.Id));
    }
}
