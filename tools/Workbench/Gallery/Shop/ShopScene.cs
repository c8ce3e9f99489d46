/*
 * Opens the shop's pages and popups over a hall with made-up stock. Open enters the hall with
 * wheel counts added to the login data, then Stock feeds the bag manager its wheels and gift
 * packs, so that the pages have something to show. Tabs of the shop go through ShowPage; the rest
 * open windows of their own.
 */
namespace Vexmoor.Workbench;

/// <summary>The shop with its wheels and gift packs, their popups, and the top-up screen.</summary>
public sealed class ShopScene : HallScene
{
    private const uint FairWheel = 1, Owl = 10003;

    private static EggData Wheel => CfgDataMgr.Instance.GetEggDataByID(FairWheel)!;

    public void Wheels() => UIHallShop.OpenUI();

    public void Packs() => ShowPage(AttachTab.SpecialGiftShop);

    public void Pack() => UIHallSpecialGift.OpenUI(CfgDataMgr.Instance.GetGoodsDetailById(6));

    public void Prizes() => UIHallShopPreview.OpenUI(FairWheel);

    public void Tickets() => UIHallLotteryConfirm.OpenUI(Wheel, 10);

    public void Reel()
    {
        UIHallShop.OpenUI();
        UIHallShop.Instance.UpdateCanvasGroup(isOn: true);
        // The reel calls back with isOut, which is passed on to the shop's canvas group; the reel
        // is then destroyed, whichever value came.
        UIHallEggShop.OpenUI([new AppendAward(new Award { Id = Owl, Count = 1 }, 0)], FairWheel, isOut =>
        {
            UIHallShop.Instance.UpdateCanvasGroup(isOut);
            UIHallEggShop.DestroyInstance();
        });
    }

    public void TopUp() => UIHallCharge.OpenUI();

    public void EventWheel() => ShowPage(AttachTab.EggActivity);

    public void SpecialWheel() => ShowPage(AttachTab.EggSpeclal);

    public void Exchange() => ShowPage(AttachTab.ExchangeTimeGoodsShop);

    public void ExchangePreview() => UIHallExchangeTimeGoodsPreview.OpenUI();

    public void PackPreview() => UIHallSpecialGiftPreview.OpenUI();

    private static void ShowPage(uint tab)
    {
        // The shop has to be opened before its instance can be told to switch tabs.
        UIHallShop.OpenUI();
        UIHallShop.Instance.ShowAttachBtn(tab);
    }

    /// <summary>Fills the bag's offers as the server would.</summary>
    private static void Stock()
    {
        // Offers the fair wheel, 1, and forty more with ids 101 to 140, the same range that Open
        // gives counts for.
        BagDataMgr.Instance.SetEggsOnOffer(new CSRspGetEggs { Eggs = { FairWheel, Enumerable.Range(101, 40).Select(id => (uint)id) } });
        var offer = new CSDTGoodsInfo
        {
            Type = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT,
            RefreshTime = Util.GetSvrUtcTime() - 100_000,
            GoodsInfo = { new uint[] { 1, 4, 6, 7 }.Select(id => new CSDTGoods { Id = id, Count = 1 }) },
        };
        BagDataMgr.Instance.OnOnNtfNewStoreItem(
            new CSTcpMsg(CSMsgID.NTF_REFRESH_GOODS) { Ntf = { RefreshGoods = new() { Goods = { offer } } } });
    }

    protected internal override void Open()
    {
        // Ids 101 to 140 each get a count of 6 in the login data.
        EnterHall(login => login.Extra.EggLowQualityCounts.Add(Enumerable.Range(101, 40).ToDictionary(id => (uint)id, _ => 6u)));
        Stock();
    }
}
