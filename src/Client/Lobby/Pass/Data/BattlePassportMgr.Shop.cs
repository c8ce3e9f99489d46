/*
 * Keeps the goods of the pass shop together with how many the player has bought. InitShopData
 * rebuilds the list from the config and the server's counts whenever a pass record is taken over.
 * An exchange goes out as a request, and OnExchanged books its price and awards before the views
 * hear of it through NtfPassportShopDlg.
 */
namespace Vexmoor.Client;

// The pass shop.
public sealed partial class BattlePassportMgr
{
    public const uint CandyId = 1000;
    public const uint DonutsId = 1001;

    private List<BPShopData> _passportShopDatas = [];

    public event Action? NtfPassportShopDlg;

    public int PassportCoin => Bag.GetGoodsCountByType(ITEMTYPE.PASSPORT_COIN);

    /// <summary>In the order of showing; nothing for donuts while payment is closed.</summary>
    public List<BPShopData> GetShopDatas() =>
        [.. _passportShopDatas.Where(goods => PayManager.PayOpened || goods.Consume.Id != DonutsId).OrderBy(goods => goods.SortId)];

    public BPShopData? GetShopDataById(int id) => _passportShopDatas.Find(goods => goods.Id == id);

    public void ReqPasportShopExchange(int id, uint count) => HallRequest.Send(
        new(CSMsgID.REQ_EXCHANGE_PASSPORT_GOODS) { Req = { ExchangePassportGoods = new() { Id = (uint)id, Count = count } } },
        answer => OnExchanged(answer.ExchangePassportGoods?.BuyData.FirstOrDefault()), options: HallRequestOptions.Lock);

    // The answer names no goods. Each copy of a thing that does not stack takes the first free instance, as it does on the server.
    private static List<AppendAward> Book(Award award)
    {
        // An item unknown to the config also takes this way and is booked in one piece.
        if (Config.GetItemBaseData(award.Id) is not { CanMultiply: false })
        {
            return [AwardConsumeHandler.AddAward(award)];
        }

        List<AppendAward> copies = [];
        for (uint instance = 0; copies.Count < award.Count; instance++)
        {
            // An instance with an expiry time counts as free. With Count 2 and a permanent copy at
            // instance 0, the copies go to 1 and 2.
            if (Bag.GetGoodsData(award.Id, instance) is not { ExpireTime: 0 })
            {
                copies.Add(AwardConsumeHandler.AddAward(new Award(award) { InstanceId = instance, Count = 1 }));
            }
        }

        return copies;
    }

    /// <summary>
    /// Reads Period, so that must be set first.
    /// </summary>
    private void InitShopData(IList<CSDTExchangePassportGoodsData> datas) =>
        _passportShopDatas = Period == 0 ? [] : Config.GetBattlePassportShopDatas().ConvertAll(row =>
            new BPShopData(row) { BuyNumber = (int)(datas.FirstOrDefault(bought => bought.Id == row.Id)?.Count ?? 0) });

    private void OnExchanged(CSDTExchangePassportGoodsData? bought)
    {
        if (bought == null)
        {
            return;
        }

        if (GetShopDataById((int)bought.Id) is { } goods)
        {
            // Replaces the number, as the server's count does in InitShopData; nothing is added up
            // here.
            goods.BuyNumber = (int)bought.Count;
            AwardConsumeHandler.Consume(goods.Consume);
            UIPopupAward.Show(goods.Data.Awards.SelectMany(Book).ToList());
        }

        Guarded.Call(NtfPassportShopDlg);
    }
}
