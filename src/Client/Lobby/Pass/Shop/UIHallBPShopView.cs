/*
 * Lists the pass shop, previews the selected entry on Stage and sells it. Enter selects the first
 * entry and subscribes to two notices, which Leave takes off again. Each notice or click on a row
 * runs RefreshView, which redraws balance, list and button for CurSelectId. OnClickBuyBtn checks
 * lock, limit and balance in that order, and sends the exchange from the callback of the question.
 */
namespace Vexmoor.Client;

/// <summary>The tab in which pass coins are spent.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIHallBPShopView", true)]
[NeedsRect]
public sealed class UIHallBPShopView : PrefabInstance<UIHallBPShopView>, IBattlePassportView
{
    public CurrencyView PassportCoin = null!;
    public ButtonView BuyBtn = null!;
    public ScrollViewFiller SVF = null!;
    public UIAwardShow Stage = null!;

    /// <summary>
    /// It is -1 before the first Enter and when the shop is empty on entering.
    /// </summary>
    public int CurSelectId { get; private set; } = -1;

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    public static Sprite? CoinOf(BPShopData entry) => PriceOf(entry) is { } price ? ShopPayment.CoinOf(price) : null;

    public void Enter()
    {
        Pass.NtfPassportShopDlg += RefreshView;
        Pass.AnyChgDlg += RefreshView;
        CurSelectId = Pass.GetShopDatas().FirstOrDefault()?.Id ?? -1;
        PassportCoin.Amount.SetAtOnce(Pass.PassportCoin);
        RefreshView();
    }

    public void Leave()
    {
        Pass.NtfPassportShopDlg -= RefreshView;
        Pass.AnyChgDlg -= RefreshView;
    }

    public void UpdateCurSelectItem(int id)
    {
        CurSelectId = id;
        RefreshView();
    }

    public void OnClickBuyBtn()
    {
        // The entry is looked up by id at the click, not kept from the last refresh; if it or its
        // currency is not found, nothing happens.
        if (Pass.GetShopDataById(CurSelectId) is not { } entry || PriceOf(entry) is not { } price)
        {
            return;
        }

        if (!entry.IsUnlock || entry.IsBuyLimit(0))
        {
            // The lock is reported before the limit: an entry both locked and used up gives
            // BattlePassport_Shop_2.
            UIPopupTips.ShowLocalized(entry.IsUnlock ? "BattlePassport_Shop_3" : "BattlePassport_Shop_2");
        }
        else if (AwardConsumeHandler.CheckCanConsume(entry.Consume))
        {
            ShopPayment.Ask(Localization.GetText("BattlePassport_25"),
                ShopPayment.QuestionFor(entry.Data.Awards, Localization.GetText("BattlePassport_26", entry.GoodsData?.Name)),
                () => Pass.ReqPasportShopExchange(entry.Id, 1));
        }
        else if (price.Type == ITEMTYPE.DIAMOND)
        {
            // Only a price in DIAMOND can lead to the top-up; for other currencies a tip says what
            // is missing.
            ShopPayment.OfferTopUp();
        }
        else
        {
            UIPopupTips.ShowLocalized(price.Type == ITEMTYPE.MONEY ? "BattlePassport_Shop_5" : "BattlePassport_Shop_1");
        }
    }

    private static GoodsData? PriceOf(BPShopData entry) => GoodsData.GetGoodsData(entry.Consume.Id);

    private void RefreshView()
    {
        PassportCoin.Amount.Value = Pass.PassportCoin;
        SVF.ItemsParams = Pass.GetShopDatas();
        SVF.RefreshItems();
        BPShopData? entry = Pass.GetShopDataById(CurSelectId);
        BuyBtn.SceneObject.SetActive(entry != null);
        if (entry?.GoodsData is not { } goods)
        {
            return;
        }

        Stage.InitUI(goods);
        // Too small a balance does not disable the button, so that a click can still reach the
        // top-up or the tip in OnClickBuyBtn.
        BuyBtn.Interactable = entry.IsUnlock && !entry.IsBuyLimit(0);
        if (BuyBtn.Interactable)
        {
            BuyBtn.Label.Key = "Pass_Buy";
            BuyBtn.ShowPrice(entry.Consume.Count, CoinOf(entry), AwardConsumeHandler.CheckCanConsume(entry.Consume));
        }
        else
        {
            // An unlocked entry gets here only by having reached its limit.
            BuyBtn.Label.Key = entry.IsUnlock ? "BattlePassport_24" : "BattlePassport_27";
            BuyBtn.HidePrice();
        }
    }
}
