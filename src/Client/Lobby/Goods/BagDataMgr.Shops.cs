/*
 * Holds what the server has on offer, lottery machines by id and gift packs by shop, and books
 * what the player buys. Machines arrive as the answer to OnReqGetEggs, packs through the refresh
 * notice, and the listing methods filter both on reading. A purchase answer goes through
 * AwardConsumeHandler, costs before awards, and ends in NotifyDataChange. Buying tickets takes a
 * longer path: a coroutine waits until the award popup closes and then requests the draw.
 */
using System.Collections;

namespace Vexmoor.Client;

// What the bag is spent on: the lottery machines ("eggs") and the shop's gift packs.
public sealed partial class BagDataMgr
{
    private const float EggListCooldownMs = 20000;

    /// <summary>
    /// Bare ids in the server's order; GetEggData looks up the details on each read.
    /// </summary>
    private readonly List<uint> _eggIds = [];
    /// <summary>
    /// One offer for each shop, replaced as a whole by a later notice.
    /// </summary>
    private readonly Dictionary<SHOPTYPE, CSDTGoodsInfo> _shopOffers = [];

    /// <summary>With the prizes of a draw, which are in the bag already.</summary>
    public event Action<List<AppendAward>>? DataEggStoreChangeDlg;

    /// <summary>Asks which machines are on offer, at most every 20 seconds.</summary>
    public void OnReqGetEggs()
    {
        // The method's name is the key of the wait, and ForgetShops lifts it by the same key.
        if (Util.OperateCD.IsOperate(nameof(OnReqGetEggs), EggListCooldownMs))
        {
            HallRequest.Send(new(CSMsgID.REQ_GET_EGGS) { Req = { GetEggs = new() } }, answer => SetEggsOnOffer(answer.GetEggs));
        }
    }

    public void SetEggsOnOffer(CSRspGetEggs? offer)
    {
        // A missing answer keeps the old list; an empty one clears it.
        if (offer != null)
        {
            _eggIds.Clear();
            _eggIds.AddRange(offer.Eggs);
        }
    }

    /// <summary>The machines that can be played now, in the shop's order.</summary>
    public bool GetEggData(out List<EggData> listTempData)
    {
        DateTime now = Util.GetSvrDateTime();
        // OfType drops ids that have no configuration, and a machine counts as open at both its
        // begin and its end time.
        listTempData = [.. _eggIds.Select(CfgDataMgr.Instance.GetEggDataByID).OfType<EggData>()
            .Where(egg => CanBePaid(egg.OriginalPrice) && now >= Utility.ToDate(egg.BeginTime) && now <= Utility.ToDate(egg.EndTime))
            .OrderBy(egg => egg.Order)];
        return listTempData.Count > 0;
    }

    /// <summary>
    /// Widening to long keeps the product from wrapping at 32 bits. Ten draws at 2 tickets need 20,
    /// and each kind of ticket has to suffice.
    /// </summary>
    public bool CheckBuyEggTicketConsume(EggData eggData, uint lotteryCount) =>
        eggData.EggLotteryConsumes.All(ticket => GetGoodsCount(ticket.Id) >= (long)lotteryCount * ticket.Count);

    /// <summary>Splits a candy price into the candy and donuts to pay; false when the player cannot afford it.</summary>
    public bool CheckBuyEggConsume(int needMoenyCount, out int diamondCount, out int moenyCount)
    {
        int candy = GetGoodsCountByType(ITEMTYPE.MONEY);
        float candyPerDonut = SelfPlayerInfo.Instance.DiamondCoefficient;
        var split = CandySplit.Of(Math.Max(0, needMoenyCount), candy, candyPerDonut, CandyRule.DonutsInFull);
        diamondCount = (int)split.Donuts;
        moenyCount = (int)split.Candy;
        // A price of zero or less is refused as well, and the out amounts are filled even when the
        // result is false.
        return needMoenyCount > 0 && moenyCount <= candy && diamondCount <= GetGoodsCountByType(ITEMTYPE.DIAMOND);
    }

    /// <summary>Buys tickets, and draws once the player has seen them.</summary>
    public void SendEggStoreCostCandy(uint eggId, uint index, uint buyCount, uint lotteyCount) => HallRequest.Send(
        new(CSMsgID.REQ_BUY_EGG) { Req = { BuyEgg = new() { EggId = eggId, Index = index, Count = buyCount } } },
        answer => OnTicketsBought(answer.BuyEgg, eggId, lotteyCount), options: HallRequestOptions.Lock);

    public void SendEggLotteryCost(uint eggId, uint lotteyCount) => HallRequest.Send(
        new(CSMsgID.REQ_EGG_LOTTERY) { Req = { EggLottery = new() { EggId = eggId, Count = lotteyCount } } },
        answer => OnEggDrawn(answer.EggLottery, eggId), options: HallRequestOptions.Lock);

    [CsTcpMsgCallback(CSMsgID.NTF_REFRESH_GOODS)]
    public void OnOnNtfNewStoreItem(CSTcpMsg msg)
    {
        if (msg.Ntf.RefreshGoods is not { } refresh)
        {
            return;
        }

        foreach (CSDTGoodsInfo offer in refresh.Goods)
        {
            _shopOffers[offer.Type] = offer;
        }

        NotifyDataChange();
    }

    /// <summary>A shop's packs, each as often as it is in stock.</summary>
    public bool GalcGoodsInfoByType(SHOPTYPE shopType, out List<GoodsDetail> listGoodsDetails)
    {
        listGoodsDetails = [];
        foreach (CSDTGoods stock in _shopOffers.GetValueOrDefault(shopType)?.GoodsInfo ?? [])
        {
            if (CfgDataMgr.Instance.GetGoodsDetailById(stock.Id) is { } pack && CanBePaid(pack.Consumes))
            {
                // Stock of 3 lists the same pack object three times, stock of 0 not at all.
                listGoodsDetails.AddRange(Enumerable.Repeat(pack, (int)stock.Count));
            }
        }

        return listGoodsDetails.Count > 0;
    }

    /// <summary>The time until a shop restocks, as text; empty for a shop without an offer.</summary>
    public string GetNextUpdateTimeByType(SHOPTYPE shopType)
    {
        if (!_shopOffers.TryGetValue(shopType, out CSDTGoodsInfo? offer))
        {
            return "";
        }

        // An interval of 2 days adds 172800 seconds: refreshed at 1000 and read at 100000, that
        // leaves 73800.
        long restock = offer.RefreshTime + CfgDataMgr.Instance.CommonCfgInfo.SpecialGiftRefreshInterval * TimeSpan.SecondsPerDay;
        // Past the restock time the difference is negative, and without the clamp the cast to uint
        // would turn -1 into 4294967295.
        return Utility.GetCountDownDayStr((uint)Math.Max(0, restock - Util.GetSvrUtcTime()));
    }

    public void OnBuyGoods(SHOPTYPE type, uint giftId, uint count) => HallRequest.Send(
        new(CSMsgID.REQ_BUY_GOODS) { Req = { BuyGoods = new() { Type = type, GiftId = giftId, Count = count } } },
        answer => OnPackBought(answer.BuyGoods),
        static answer =>
        {
            // The shop may restock while the player is being asked.
            if (answer?.Rsp.ErrCode == RESULT.FAIL)
            {
                UIPopupTips.ShowLocalized("Shop_PackGone");
            }
            else
            {
                HallRequest.TellRefusal(answer);
            }
        },
        HallRequestOptions.Lock);

    // Donuts cannot be had while payment is closed.
    private static bool CanBePaid(IEnumerable<Consume> price) =>
        PayManager.PayOpened || price.All(cost => CfgDataMgr.Instance.GetItemType(cost.Id) != ITEMTYPE.DIAMOND);

    private void OnTicketsBought(CSRspBuyEgg? purchase, uint eggId, uint draws)
    {
        if (purchase == null)
        {
            return;
        }

        AwardConsumeHandler.Consume(purchase.Consumes);
        if (purchase.Awards.Count > 0)
        {
            // AddMerged runs before the coroutine starts, so its work is done when listeners hear
            // of the change. _tipsRoutine lets ForgetAccount stop the wait, and with it a draw for
            // an account that has gone.
            Scheduler.Instance.StartCoroutine(ShowEggStoreAwardTips(AddMerged(purchase.Awards), eggId, draws), ref _tipsRoutine);
        }

        NotifyDataChange();
    }

    private IEnumerator ShowEggStoreAwardTips(List<AppendAward> tickets, uint eggId, uint draws)
    {
        UIPopupAward.Show(tickets);
        while (UIPopupAward.HasInstance)
        {
            yield return null;
        }

        // A player who has left the shop keeps the tickets.
        if (HallShopState.IsInstanceActive)
        {
            SendEggLotteryCost(eggId, draws);
        }
    }

    private void OnEggDrawn(CSRspEggLottery? draw, uint eggId)
    {
        if (draw == null)
        {
            return;
        }

        AwardConsumeHandler.Consume(draw.Consumes);
        if (draw.Awards.Count > 0)
        {
            // AddAward runs while the arguments are built, so it happens without a listener too.
            Guarded.Call(DataEggStoreChangeDlg, AwardConsumeHandler.AddAward(draw.Awards));
        }

        // Set after the prize event and before NotifyDataChange, so listeners to DataChangeDlg
        // find the new counters.
        SelfPlayerInfo.Instance.SetEggCountById(eggId);
        SelfPlayerInfo.Instance.SetEggLowQualityCount(eggId, draw.LowQualityCount);
        NotifyDataChange();
    }

    /// <summary>
    /// Leaves _shopOffers as it is; the stock listed changes with the server's next refresh notice.
    /// </summary>
    private void OnPackBought(CSRspBuyGoods? purchase)
    {
        if (purchase == null)
        {
            return;
        }

        AwardConsumeHandler.Consume(purchase.Consumes);
        if (purchase.Awards.Count > 0)
        {
            UIPopupAward.Show(AwardConsumeHandler.AddAward(purchase.Awards));
        }

        NotifyDataChange();
    }

    private void ForgetShops()
    {
        _eggIds.Clear();
        _shopOffers.Clear();
        // Otherwise a quick login would find the list empty and still have to wait out the 20
        // seconds.
        Util.OperateCD.RemoveOperate(nameof(OnReqGetEggs));
    }
}
